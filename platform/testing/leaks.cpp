// What the system's libraries keep until the end is no leak of ours.
extern "C" {
const char* __lsan_default_suppressions() {
  return "leak:libfontconfig\nleak:libdbus\n";
}
const char* __lsan_default_options() {
  return "print_suppressions=0";
}
}
