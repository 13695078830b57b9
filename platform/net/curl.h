// libcurl, loaded at the first request: it brings some 30 libraries, which would slow down the start of every program.
// Only the sources of this folder know it.
#pragma once

#include <curl/curl.h>

struct Curl {
  decltype(&::curl_global_init) globalInit;
  decltype(&::curl_easy_init) easyInit;
  decltype(&::curl_easy_cleanup) easyCleanup;
  decltype(&::curl_easy_setopt) setOption;
  decltype(&::curl_easy_getinfo) getInfo;
  decltype(&::curl_slist_append) append;
  decltype(&::curl_slist_free_all) freeList;
  decltype(&::curl_multi_init) multiInit;
  decltype(&::curl_multi_cleanup) multiCleanup;
  decltype(&::curl_multi_add_handle) add;
  decltype(&::curl_multi_remove_handle) remove;
  decltype(&::curl_multi_perform) perform;
  decltype(&::curl_multi_poll) poll;
  decltype(&::curl_multi_wakeup) wakeUp;
  decltype(&::curl_multi_info_read) readInfo;
};

// Null when this machine has none. It stays loaded until the program ends.
const Curl* GetCurl();
