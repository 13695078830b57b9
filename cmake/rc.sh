#!/bin/sh
# rc.sh IN.rc OUT.res DEPENDENCIES [-Idir…]
# Compiles a resource script in UTF-8. Pictures are named from the script's folder, where this runs, with "/".
set -eu
in=$1 out=$2 dependencies=$3
shift 3

# The compiler reads a script in another encoding as empty texts, without a word.
iconv -f UTF-8 -t UTF-8 "$in" >/dev/null || { echo "$in: not UTF-8" >&2; exit 1; }

gcc -E -w -nostdinc -xc -DRC_INVOKED "$@" -MD -MF "$dependencies" -MQ "$out" "$in" -o "$out.rc"
# Without "--" a path such as /data would be read as an option.
llvm-rc-14 /no-preprocess /C 65001 /FO "$out" -- "$out.rc" || { rm -f "$out"; exit 1; }

# The pictures belong to the dependencies, too, where a blank in a name has a "\" before it.
escape() {
  printf %s "$1" | sed 's/ /\\ /g'
}
sed -nE 's/^[[:space:]]*[[:alnum:]_]+[[:space:]]+[[:alnum:]_]+[[:space:]]+([A-Z]+[[:space:]]+)*"([^"]+)"[[:space:]]*$/\2/p' "$out.rc" |
  while read -r picture; do
    case $picture in /*) ;; *) picture=$PWD/$picture ;; esac
    [ ! -f "$picture" ] || printf '%s: %s\n' "$(escape "$out")" "$(escape "$picture")"
  done >>"$dependencies"
