// Downloads a file that will be installed. It must come over https, or its address must end with its digest,
// "#sha256=<64 digits>", which is never sent. Blocks: call it on a worker thread.
#pragma once

#include "platform/net/request.h"

using DownloadProgress = std::function<void(ULONGLONG received, ULONGLONG length)>;

// Replaces the file at `path` only if the download is complete and its digest is right. `progress` is called on the
// calling thread. Gives up after a minute without a byte; pauses do not count.
NetResult DownloadFile(const CString& address, const wchar_t* path, const DownloadProgress& progress = {},
                       const TransferControl& control = {}, const NetProxy& proxy = {});
