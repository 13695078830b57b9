// No leaks of ours: memory that system libraries keep until the end, and programs that are still open for the user.
extern "C" {
const char* __lsan_default_suppressions() {
  return "leak:libfontconfig\nleak:libdbus\nleak:libcrypto\nleak:libQt6WebEngineCore\nleak:QProcess::QProcess\n";
}
// Without intercept_tls_get_addr=0 the check for leaks fails after a library with thread-local variables was unloaded.
const char* __lsan_default_options() {
  return "print_suppressions=0:intercept_tls_get_addr=0";
}
// The web engine frees objects with another type than it created them with.
const char* __asan_default_options() {
  return "new_delete_type_mismatch=0";
}
}
