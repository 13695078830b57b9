#include "controls/util/md5.h"

#include <fstream>

namespace controls {

void MD5::update(std::ifstream& file) {
  if (!file) return;
  char piece[1024];
  while (file.read(piece, sizeof piece), file.gcount() > 0) update(piece, static_cast<size_t>(file.gcount()));
  file.close();
}

const uint8_t* MD5::digest() {
  bytes_ = digest_.GetBytes();
  return reinterpret_cast<const uint8_t*>(bytes_.data());
}

}  // namespace controls
