#pragma once

#include "platform/picture/pixels.h"

namespace morvane {

// Turns a designer's ".9.png", with its marks in the frame, into the file that a phone reads: the inner picture, and
// the marks in a chunk of their own.
class CNinePatchCompiler {
 public:
  // False when the source is no such picture or compiled already, or when the target cannot be written. The target is
  // then as it was.
  static bool Compile(const CString& source, const CString& target);

  // The finished file; empty when the source is no such picture or compiled already.
  static std::string CompileToBuffer(const CString& source);
  static std::string CompileToBuffer(const Pixels& framed);
};

}  // namespace morvane
