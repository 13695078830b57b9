#!/bin/sh
# A module with a unique symbol must stop the build.
set -eu
file=$(mktemp)
trap 'rm -f "$file"' EXIT
printf 'inline int& Count() { static int count; return ++count; }\nint Next() { return Count(); }\n' |
  c++ -shared -fPIC -fgnu-unique -x c++ - -o "$file"
! "$(dirname "$0")/no_unique_symbols.sh" "$file"
