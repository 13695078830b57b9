#pragma once

#include <QString>
#include <stdexcept>

namespace draw {

// Something in our own files is wrong. The text says which file, which line and what; it stops the build.
class Fault : public std::runtime_error {
 public:
  explicit Fault(const QString& text) : std::runtime_error(text.toStdString()) {}
};

}  // namespace draw
