#!/bin/sh
# phoneList.sh PROGRAM_FOLDER VERSION: makes the list of installed models, unless there is one.
set -eu
list=$1/phoneList.db
if [ ! -f "$list" ]; then
  size=$(du -sb "$1/model/morvane" | awk '{printf "%.1fM", $1 / 1048576}')
  rm -f "$list.new"
  sed "s/@VERSION@/$2/g; s/@SIZE@/$size/" "$(dirname "$0")/phoneList.sql" | sqlite3 "$list.new"
  mv "$list.new" "$list"
fi
touch "$list"
