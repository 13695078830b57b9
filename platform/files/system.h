// What the sources of this folder share: the machine's errors and its writes.
#pragma once

#include <unistd.h>

#include <cstddef>
#include <string>

#include "platform/base/types.h"

DWORD ErrorOfMachine(int code);  // of an errno

// Hands on the outcome of a system call, and keeps its error for GetLastError.
BOOL Report(bool success);

// Called for each new file and folder: what root has made in a user's folder goes to that user, who could neither
// change nor delete it otherwise. Other users keep what they make.
void GiveToOwnerOf(const std::string& folder, const std::string& path);

// For reading. A pipe or a device is refused: its reader could wait for ever. -1 when it fails.
int OpenRegularFile(const std::string& path);

// All bytes or false. Every write of a file goes through here, so that a test can fill the disk.
bool WriteBytes(int file, const void* bytes, size_t size);
bool IsDiskFull();  // because a test wants it

// Closes a file of the machine at the end of its block. -1 is none.
struct OpenedFile {
  int file;
  explicit OpenedFile(int opened) : file(opened) {}
  OpenedFile(const OpenedFile&) = delete;
  OpenedFile& operator=(const OpenedFile&) = delete;
  ~OpenedFile() {
    if (file >= 0) close(file);
  }
  operator int() const { return file; }
};
