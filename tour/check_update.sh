#!/bin/sh
# check_update.sh PROGRAM_FOLDER FORMER PACKAGES: checks with ordinary tools that the program folder has all files of an
# update, and the user's files as in FORMER. PACKAGES: a folder with the packed files, in their places.
set -eu
program=$1 former=$2 packages=$3

fail() {
  echo "$1" >&2
  exit 1
}
versionless() { # FOLDER: the settings without what an update changes
  grep -vE '^(CurrentVersion|HaveNewVersion|LastVersion|AutoUpdate)=' "$1/Ostrele.ini"
}
models() { # FOLDER COLUMNS
  sqlite3 "$1/phoneList.db" "SELECT $2 FROM modelList"
}

(cd "$packages" && find . -type f) | while read -r file; do
  cmp "$packages/$file" "$program/$file"
  case $file in *.so | */Tavrix | */Pellor) test -x "$program/$file" || fail "$file cannot be executed" ;; esac
done
cmp "$former/Tavrix" "$program/update_backup/v1.0.0/Tavrix"
test ! -e "$program/update" || fail "something is left in update"

grep -q '^CurrentVersion=1.1.0' "$program/Ostrele.ini" || fail "the settings name another version"
[ "$(versionless "$program")" = "$(versionless "$former")" ] || fail "other settings have changed"
columns='model, installTime, lcdSize, size, support, isCommon, firmwareRequirements, style'
[ "$(models "$program" "$columns")" = "$(models "$former" "$columns")" ] || fail "the list of models has changed"
[ "$(models "$program" 'version, productVersion')" = '1.1.0|1.1.0' ] || fail "the model has another version"
cmp "$former/notes.txt" "$program/notes.txt"
