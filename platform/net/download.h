// Fetches a file that will be installed. It must come over https, or its address must end in its digest,
// "#sha256=<64 digits>", which is never sent. Blocks until all is there: for workers.
#pragma once

#include "platform/net/request.h"

using DownloadProgress = std::function<void(ULONGLONG received, ULONGLONG length)>;

// The file appears at `path` when it is whole and its digest is right; otherwise what lay there stays. `progress` is
// told on the calling thread. Gives up after a minute without a byte, in which pauses do not count.
NetResult DownloadFile(const CString& address, const wchar_t* path, const DownloadProgress& progress = {},
                       const TransferControl& control = {}, const NetProxy& proxy = {});
