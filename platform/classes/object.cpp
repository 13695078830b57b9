/*
 * Checks classes at run time by following the chain of bases up to CObject; addresses are
 * compared, not names.
 */
#include "platform/classes/object.h"

bool CRuntimeClass::IsDerivedFrom(const CRuntimeClass* base) const {
  // Starts at the class itself, which therefore counts as derived from itself.
  for (const CRuntimeClass* at = this; at; at = at->m_pfnGetBaseClass ? at->m_pfnGetBaseClass() : nullptr)
    if (at == base) return true;
  return false;
}

CObject::~CObject() = default;

const CRuntimeClass* CObject::GetThisClass() {
  static const CRuntimeClass self = {"CObject", nullptr, nullptr};
  return &self;
}
const CRuntimeClass* CObject::GetRuntimeClass() const {
  return GetThisClass();
}
