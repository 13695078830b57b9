#pragma once

#include "platform/picture/pixels.h"

namespace morvane {

// Turns a designer's ".9.png", with its marks in the frame, into the file that a phone reads: the inner picture, and
// the marks in a chunk of their own.
class CNinePatchCompiler {
 public:
  // False if the source is no nine-patch or already compiled, or if the target cannot be written. The target then stays
  // unchanged.
  static bool Compile(const CString& source, const CString& target);

  // Returns the compiled file; empty if the source is no nine-patch or already compiled.
  static std::string CompileToBuffer(const CString& source);
  static std::string CompileToBuffer(const Pixels& framed);
};

}  // namespace morvane
