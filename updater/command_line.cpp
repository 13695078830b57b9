/*
 * Turns the argument list into fields: a flag is remembered in m_nPending, and the next argument
 * becomes its value. The table kOptions serves both the parsing and the final check, while -dll is
 * handled apart because it may come several times.
 */
#include "updater/command_line.h"

#include "companions/quorle/log.h"

namespace pellor {
namespace {

const struct {
  const wchar_t* option;
  // Points to the member that takes the value, so a further simple option needs only a row here
  // and its field.
  CString CUpdateCmdLine::*value;
  bool isRequired, isLogged;
} kOptions[] = {
    {L"app", &CUpdateCmdLine::m_strApp, true, true},          {L"ver", &CUpdateCmdLine::m_strVer, true, true},
    {L"url", &CUpdateCmdLine::m_strUrl, true, false},         {L"d", &CUpdateCmdLine::m_strDir, true, true},
    {L"lang", &CUpdateCmdLine::m_strLang, false, false},      {L"x", &CUpdateCmdLine::m_strProxy, false, false},
    {L"U", &CUpdateCmdLine::m_strProxyUserPwd, false, false},
};

}  // namespace

CUpdateCmdLine::CUpdateCmdLine(const std::vector<CString>& arguments) {
  for (const CString& argument : arguments) {
    const bool isFlag = argument.Left(1) == L"-";
    ParseParam(isFlag ? argument.Mid(1) : argument, isFlag);
  }
}

void CUpdateCmdLine::ParseParam(const CString& text, bool isFlag) {
  // Read before it is replaced. After "-d", "-x", "g" the pending option is x, so g goes to the
  // proxy and the folder keeps its value.
  const CString option = m_nPending;
  m_nPending = isFlag ? text : CString();
  if (isFlag && (text == L"lang" || text == L"dll")) LOG_Info(L"-%s", text);
  if (isFlag) return;
  if (option == L"dll") return AddModel(text);
  for (const auto& o : kOptions)
    if (option == o.option) this->*o.value = text;
}

void CUpdateCmdLine::AddModel(const CString& text) {
  LOG_Info(L"csDllInfo:%s;end", text);
  const int tab = text.Find(L'\t');
  LOG_Info(L"pos:%d;", tab);
  // Without a tab both name and version stay empty, yet the entry is added, so the list and the
  // names keep the same number of models.
  const ModelVersion model = tab < 0 ? ModelVersion() : ModelVersion{text.Left(tab), text.Mid(tab + 1)};
  LOG_Info(L"div.csName:%s;", model.name);
  LOG_Info(L"div.csDllVer:%s;", model.version);
  g_modelVersions.push_back(model);
  m_strDllNames += model.name + L"\t";
}

bool CUpdateCmdLine::IsComplete() const {
  for (const auto& o : kOptions) {
    const CString& value = this->*o.value;
    if (o.isRequired && value.IsEmpty()) {
      LOG_Error(L"[%s] argument not supplied.", o.option);
      return false;
    }
    if (o.isLogged) LOG_Info(L"[%s]=%s", o.option, value);
  }
  if (!m_strDllNames.IsEmpty()) LOG_Info(L"[dll]=%s", m_strDllNames);
  return true;
}

}  // namespace pellor
