// The root of the class library: objects whose class can be checked at run time, also across libraries.
#pragma once

#include "platform/base/types.h"

class CObject;

struct CRuntimeClass {
  const char* m_lpszClassName;
  const CRuntimeClass* (*m_pfnGetBaseClass)();  // null for CObject
  CObject* (*m_pfnCreateObject)();              // null unless DECLARE_DYNCREATE

  CObject* CreateObject() const { return m_pfnCreateObject ? m_pfnCreateObject() : nullptr; }
  bool IsDerivedFrom(const CRuntimeClass* base) const;
};

class CObject {
 public:
  CObject() = default;
  CObject(const CObject&) = delete;
  CObject& operator=(const CObject&) = delete;
  virtual ~CObject();

  static const CRuntimeClass* GetThisClass();
  virtual const CRuntimeClass* GetRuntimeClass() const;
  bool IsKindOf(const CRuntimeClass* base) const { return GetRuntimeClass()->IsDerivedFrom(base); }
};

#define RUNTIME_CLASS(name) (name::GetThisClass())

// In the class, and in its source file:
//   class CPage : public CWnd { DECLARE_DYNAMIC(CPage) …          IMPLEMENT_DYNAMIC(CPage, CWnd)
// With DYNCREATE in place of DYNAMIC, CRuntimeClass::CreateObject creates new objects.
#define DECLARE_DYNAMIC(name)                 \
 public:                                      \
  static const CRuntimeClass* GetThisClass(); \
  const CRuntimeClass* GetRuntimeClass() const override;
#define DECLARE_DYNCREATE(name) DECLARE_DYNAMIC(name)

#define IMPLEMENT_RUNTIME_CLASS(name, base, create)                         \
  const CRuntimeClass* name::GetThisClass() {                               \
    static const CRuntimeClass self = {#name, &base::GetThisClass, create}; \
    return &self;                                                           \
  }                                                                         \
  const CRuntimeClass* name::GetRuntimeClass() const {                      \
    return GetThisClass();                                                  \
  }
#define IMPLEMENT_DYNAMIC(name, base) IMPLEMENT_RUNTIME_CLASS(name, base, nullptr)
#define IMPLEMENT_DYNCREATE(name, base) IMPLEMENT_RUNTIME_CLASS(name, base, []() -> CObject* { return new name; })

// The object itself if it is of class T, else null.
template <class T>
T* DynamicDownCast(CObject* object) {
  return object && object->IsKindOf(T::GetThisClass()) ? static_cast<T*>(object) : nullptr;
}
#define DYNAMIC_DOWNCAST(name, object) (DynamicDownCast<name>(object))
