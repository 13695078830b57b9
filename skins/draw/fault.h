#pragma once

#include <QString>
#include <stdexcept>

namespace draw {

// An error in our own tables or drawings, which stops the build. The text names the file, the line and the error.
class Fault : public std::runtime_error {
 public:
  explicit Fault(const QString& text) : std::runtime_error(text.toStdString()) {}
};

}  // namespace draw
