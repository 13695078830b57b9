// How a step of an install, upgrade or removal ended.
#pragma once

#include "platform/net/request.h"

namespace tavrix {

// The value of a failure is the number of its message in launcher.rc.
enum Outcome : unsigned {
  kComplete,
  kCancelled,
  kUpToDate = 104,
  kNoConnection = 105,
  kDatabaseFailed = 109,
  kPackageDamaged = 132,
  kUnpackFailed,
  kConnectionLost = 150,
  kDownloadFailed = 61210,
  kFolderFailed = 65006,
};

inline Outcome OutcomeOf(NetResult result) {
  switch (result) {
    case NetResult::kComplete:
      return kComplete;
    case NetResult::kStopped:
      return kCancelled;
    case NetResult::kDisconnected:
      return kConnectionLost;
    case NetResult::kRefused:
      break;
  }
  return kDownloadFailed;
}

}  // namespace tavrix
