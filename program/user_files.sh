#!/bin/sh
# user_files.sh PROGRAM_FOLDER VERSION SETTINGS
# Updates the user's settings and list of installed models: adds what they lack, sets the version of this build, and keeps
# all else. SETTINGS: the program that does so for the settings.
set -eu
program=$1 version=$2
"$3" "$(dirname "$0")/Ostrele.ini" "$program/Ostrele.ini" "$version"

size=$(du -sb "$program/model/morvane" | awk '{printf "%.1fM", $1 / 1048576}')
sed "s/@VERSION@/$version/g; s/@SIZE@/$size/" "$(dirname "$0")/phoneList.sql" |
  sqlite3 -bail -cmd '.timeout 5000' "$program/phoneList.db" || echo "$program/phoneList.db stays as it is." >&2
