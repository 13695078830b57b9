// What the system's libraries keep until the end is no leak of ours, nor is what the desktop still opens for the user.
extern "C" {
const char* __lsan_default_suppressions() {
  return "leak:libfontconfig\nleak:libdbus\nleak:libcrypto\nleak:libQt6WebEngineCore\nleak:QProcess::QProcess\n";
}
// The search for leaks stumbles over what it has noted of a library's variables for each thread, when that is unloaded.
const char* __lsan_default_options() {
  return "print_suppressions=0:intercept_tls_get_addr=0";
}
// The web engine frees objects as others than it made them.
const char* __asan_default_options() {
  return "new_delete_type_mismatch=0";
}
}
