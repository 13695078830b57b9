// Threads and events. A thread with windows still handles the messages that others send to them while it waits.
#pragma once

#include <functional>

#include "platform/base/types.h"

constexpr DWORD INFINITE = 0xFFFFFFFF;
constexpr DWORD WAIT_OBJECT_0 = 0;
constexpr DWORD WAIT_TIMEOUT = 258;
constexpr DWORD WAIT_FAILED = 0xFFFFFFFF;
constexpr DWORD CREATE_SUSPENDED = 4;
constexpr DWORD STILL_ACTIVE = 259;

using ThreadProc = DWORD (*)(void* parameter);

// The handle is signalled when the thread ends. Closing it does not end the thread.
HANDLE CreateThread(ThreadProc proc, void* parameter, DWORD flags = 0);
HANDLE CreateThread(std::function<void()> work);
DWORD ResumeThread(HANDLE thread);  // starts one that was created suspended
BOOL GetExitCodeThread(HANDLE thread, DWORD* code);

HANDLE CreateEvent(BOOL manualReset, BOOL signalled);
BOOL SetEvent(HANDLE event);

DWORD WaitForSingleObject(HANDLE object, DWORD milliseconds);
DWORD WaitForMultipleObjects(DWORD count, const HANDLE* objects, BOOL all, DWORD milliseconds);
BOOL CloseHandle(HANDLE object);
void Sleep(DWORD milliseconds);
