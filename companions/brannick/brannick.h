// Checks whether there is a newer suite, and which packages it consists of. manifest.xml on the server lists them:
//
//   <Suite version="1.1.0">
//     <notes>…</notes>
//     <package url="…/suite.zip#sha256=…"/>
//     <module model="morvane" version="1.1.0" url="…/morvane.zip#sha256=…"/>
//     <module model="*" url="…/empty.zip#sha256=…"/>
//   </Suite>
//
// "*" stands for every model without an entry of its own.
#pragma once

#include "platform/base/text.h"
#include "platform/net/control.h"

enum BrannickResult {
  kNoConnection = 4097,  // no reply with status 200, or the check was stopped by the caller
  kBadManifest,          // the document cannot be used
  kIsNewest,
  kNewVersion,
};

constexpr size_t kVersionSize = 64, kNotesSize = 4096;  // with the zero at their end

// Sets the proxy for all later checks.
void Brannick_SetProxyInfo(const CString& proxy, const CString& credentials);

// Reads the manifest at `address`. If its suite is newer than `version`, sets `newVersion`, `notes` and `packages`:
// the address of the suite's package, then one for each phone model in `models`, with a tab after each. The names in
// `models` have a tab after them, too. An empty version is older than all others.
// Blocks: call it on a worker thread. `control` can stop it at once.
BrannickResult Brannick_Check(const CString& version, const CString& address, wchar_t (&newVersion)[kVersionSize],
                              wchar_t (&notes)[kNotesSize], const CString& models, CString* packages,
                              const TransferControl& control = {});

// The version of a phone model in its package, according to the last check that has found a newer suite. Empty if the
// package does not change the model.
CString Brannick_GetModelVersion(const CString& model);
