/*
 * Opens libcurl at run time and fills a table with the functions that the sources here call
 * through. GetCurl hands out that one table, or null if the library, one of the functions or its
 * global start fails.
 */
#include "platform/net/curl.h"

#include <dlfcn.h>

#include <cstdlib>
#include <type_traits>

#include "platform/net/transfer.h"

namespace {

const Curl* Load() {
  void* const library = dlopen("libcurl.so.4", RTLD_NOW);
  if (!library) return nullptr;
  static Curl curl;
  bool complete = true;
  // `complete` stays false after the first name that dlsym does not find, so a partly filled table
  // is never handed out.
  const auto find = [&](auto& function, const char* name) {
    function = reinterpret_cast<std::decay_t<decltype(function)>>(dlsym(library, name));
    complete = complete && function;
  };
  find(curl.globalInit, "curl_global_init");
  find(curl.easyInit, "curl_easy_init");
  find(curl.easyCleanup, "curl_easy_cleanup");
  find(curl.setOption, "curl_easy_setopt");
  find(curl.getInfo, "curl_easy_getinfo");
  find(curl.append, "curl_slist_append");
  find(curl.freeList, "curl_slist_free_all");
  find(curl.multiInit, "curl_multi_init");
  find(curl.multiCleanup, "curl_multi_cleanup");
  find(curl.add, "curl_multi_add_handle");
  find(curl.remove, "curl_multi_remove_handle");
  find(curl.perform, "curl_multi_perform");
  find(curl.poll, "curl_multi_poll");
  find(curl.wakeUp, "curl_multi_wakeup");
  find(curl.readInfo, "curl_multi_info_read");
  if (!complete || curl.globalInit(CURL_GLOBAL_DEFAULT) != CURLE_OK) return nullptr;
  // After libcurl has begun, so that this comes first at the end of the program: what it stands on is taken apart then.
  std::atexit(EndTransfers);
  return &curl;
}

}  // namespace

const Curl* GetCurl() {
  // The static runs Load once, even if several threads ask together; a null is kept as well, so a
  // failed load is not tried again.
  static const Curl* const curl = Load();
  return curl;
}
