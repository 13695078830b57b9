/*
 * Tells from the ELF header whether a library file is complete, without loading it.
 */
#include "platform/resource/library_file.h"

#include <link.h>

#include <cstring>
#include <filesystem>
#include <fstream>

bool IsWholeLibrary(const std::string& path) {
  ElfW(Ehdr) header;
  std::ifstream file(path, std::ios::binary);
  if (!file.read(reinterpret_cast<char*>(&header), sizeof header)) return false;
  std::error_code error;
  const uintmax_t size = std::filesystem::file_size(path, error);
  // The offset is compared first, because the unsigned subtraction after it would wrap round.
  return std::memcmp(header.e_ident, ELFMAG, SELFMAG) == 0 && header.e_shoff <= size &&
         size - header.e_shoff >= uintmax_t{header.e_shnum} * header.e_shentsize;
}
