#include "controls/util/md5.h"

#include <algorithm>
#include <fstream>

namespace controls {

void MD5::update(std::ifstream& file) {
  if (!file) return;
  char piece[1024];
  while (file.read(piece, sizeof piece), file.gcount() > 0) update(piece, static_cast<size_t>(file.gcount()));
  file.close();
}

const uint8_t* MD5::digest() {
  std::ranges::copy(digest_.GetBytes(), bytes_);
  return bytes_;
}

}  // namespace controls
