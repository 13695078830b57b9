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

// Blocks: call it on a worker thread. `control` can stop it at once, from any thread. `models` has a tab after each
// name. `packages` gets the address of the suite's package, then one for each model, with a tab after each. An empty
// version is older than all others.
BrannickResult Brannick_Check(const CString& version, const CString& address, wchar_t (&newVersion)[kVersionSize],
                              wchar_t (&notes)[kNotesSize], const CString& models, CString* packages,
                              const TransferControl& control = {});

// The version that the package of a model contains, according to the last check. Empty if the package does not change
// the model.
CString Brannick_GetModelVersion(const CString& model);
