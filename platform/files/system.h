// For sources of the platform that read and write files by system calls.
#pragma once

#include <unistd.h>

#include <cstddef>
#include <string>

#include "platform/base/types.h"

DWORD ErrorOfMachine(int code);  // converts an `errno` to a value for SetLastError

// Returns `success`; if that is false, GetLastError gives the error of the system call.
BOOL SetErrorUnless(bool success);

// Call it for each new file and folder. If root has created it in another user's folder, it gets that user as its
// owner, who could neither change nor delete it otherwise. Takes opened files, not paths, and only empty ones: that user
// could put one of root's own files in its place.
void GiveToOwnerOf(int folder, int file);

// Opens a file for reading; -1 on failure. Refuses pipes and devices, which could block their reader for ever.
int OpenRegularFile(const std::string& path);

// Writes all bytes, or returns false. Every write goes through this function, so that tests can simulate a full disk.
bool WriteBytes(int file, const void* bytes, size_t size);
bool IsFullDiskSimulated();

// Closes a file descriptor at the end of its scope. -1: none.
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
