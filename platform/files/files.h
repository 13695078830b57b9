// Files and folders by path. FALSE on failure; GetLastError returns the reason.
#pragma once

#include <vector>

#include "platform/base/clock.h"
#include "platform/files/path.h"

constexpr DWORD FILE_ATTRIBUTE_READONLY = 0x01;  // the owner may not write
constexpr DWORD FILE_ATTRIBUTE_DIRECTORY = 0x10;
constexpr DWORD FILE_ATTRIBUTE_ARCHIVE = 0x20;         // every file
constexpr DWORD FILE_ATTRIBUTE_REPARSE_POINT = 0x400;  // a symbolic link
constexpr DWORD INVALID_FILE_ATTRIBUTES = 0xFFFFFFFF;

struct FileInfo {
  CString name;
  DWORD attributes = 0;
  ULONGLONG size = 0;
  CTime written;

  bool IsFolder() const { return attributes & FILE_ATTRIBUTE_DIRECTORY; }
  bool IsLink() const { return attributes & FILE_ATTRIBUTE_REPARSE_POINT; }  // all other values are those of its target
};

BOOL GetFileInfo(const wchar_t* path, FileInfo& info);
// The files and folders in a folder, sorted by name, ignoring case. Includes hidden ones.
std::vector<FileInfo> ListFolder(const wchar_t* folder);

BOOL PathFileExists(const wchar_t* path);
DWORD GetFileAttributes(const wchar_t* path);
BOOL SetFileAttributes(const wchar_t* path, DWORD attributes);  // only sets or removes FILE_ATTRIBUTE_READONLY

BOOL CopyFile(const wchar_t* from, const wchar_t* to, BOOL failIfExists);  // the copy is writable
BOOL CreateHardLink(const wchar_t* name, const wchar_t* file);  // gives the file a second name; some disks cannot do it
BOOL MoveFile(const wchar_t* from, const wchar_t* to);          // moves a file or folder; replaces nothing
BOOL DeleteFile(const wchar_t* path);                           // removes links themselves; refuses read-only files
BOOL CreateDirectory(const wchar_t* path, void* security = nullptr);
BOOL RemoveDirectory(const wchar_t* path);  // removes an empty folder, or a link to a folder
// The whole path of `name` in `folder`; empty if there is nothing of that name.
CString SearchPath(const wchar_t* folder, const wchar_t* name);
// The free space for this user. For a folder that does not exist, that of the nearest existing one above it.
BOOL GetDiskFreeSpaceEx(const wchar_t* folder, ULONGLONG* freeBytes);

// Reads the whole content; false and empty on failure.
bool ReadWholeFile(const wchar_t* path, std::string& bytes);
// The first bytes; fewer if the file is shorter, none if it cannot be read.
std::string ReadFileHead(const wchar_t* path, size_t length);
