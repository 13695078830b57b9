// Threads, events and locks. Every wait on a thread with windows goes on serving the messages that others send to them.
#pragma once

#include <functional>
#include <mutex>

#include "platform/base/types.h"

constexpr DWORD INFINITE = 0xFFFFFFFF;
constexpr DWORD WAIT_OBJECT_0 = 0;
constexpr DWORD WAIT_TIMEOUT = 258;
constexpr DWORD WAIT_FAILED = 0xFFFFFFFF;
constexpr DWORD CREATE_SUSPENDED = 4;
constexpr DWORD STILL_ACTIVE = 259;

using ThreadProc = DWORD (*)(void* parameter);

// The handle becomes signalled when the thread ends. Closing it does not end the thread.
HANDLE CreateThread(ThreadProc proc, void* parameter, DWORD flags = 0);
HANDLE CreateThread(std::function<void()> work);
DWORD ResumeThread(HANDLE thread);  // starts one that was created suspended
BOOL GetExitCodeThread(HANDLE thread, DWORD* code);

HANDLE CreateEvent(BOOL manualReset, BOOL signalled);
BOOL SetEvent(HANDLE event);
BOOL ResetEvent(HANDLE event);

DWORD WaitForSingleObject(HANDLE object, DWORD milliseconds);
DWORD WaitForMultipleObjects(DWORD count, const HANDLE* objects, BOOL all, DWORD milliseconds);
BOOL CloseHandle(HANDLE object);
void Sleep(DWORD milliseconds);

// May be entered again by its holder. For short stretches only: waiting for it serves no messages.
struct CRITICAL_SECTION {
  std::recursive_mutex mutex;
};
inline void InitializeCriticalSection(CRITICAL_SECTION*) {}
inline void DeleteCriticalSection(CRITICAL_SECTION*) {}
inline void EnterCriticalSection(CRITICAL_SECTION* section) {
  section->mutex.lock();
}
inline void LeaveCriticalSection(CRITICAL_SECTION* section) {
  section->mutex.unlock();
}
