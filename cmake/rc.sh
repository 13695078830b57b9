#!/bin/sh
# rc.sh IN.rc OUT.res DEPENDENCIES [-Idir…]
# Compiles a resource script in UTF-8. Run it in the script's folder: paths of pictures are relative to it, with "/".
set -eu
in=$1 out=$2 dependencies=$3
shift 3

# llvm-rc turns texts in another encoding into empty ones, without an error.
iconv -f UTF-8 -t UTF-8 "$in" >/dev/null || { echo "$in: not UTF-8" >&2; exit 1; }

gcc -E -w -nostdinc -xc -DRC_INVOKED "$@" -MD -MF "$dependencies" -MQ "$out" "$in" -o "$out.rc"
# Without "--" a path such as /data would be read as an option.
llvm-rc /no-preprocess /C 65001 /FO "$out" -- "$out.rc" || { rm -f "$out"; exit 1; }

# Adds the pictures to the dependencies, in which a blank in a name needs a "\".
escape() {
  printf %s "$1" | sed 's/ /\\ /g'
}
sed -nE 's/^[[:space:]]*[[:alnum:]_]+[[:space:]]+[[:alnum:]_]+[[:space:]]+([A-Z]+[[:space:]]+)*"([^"]+)"[[:space:]]*$/\2/p' "$out.rc" |
  while read -r picture; do
    case $picture in /*) ;; *) picture=$PWD/$picture ;; esac
    [ ! -f "$picture" ] || printf '%s: %s\n' "$(escape "$out")" "$(escape "$picture")"
  done >>"$dependencies"
