#!/bin/sh
# user_files_test.sh SETTINGS: an existing program folder gets what is new, and keeps what belongs to the user.
set -eu
program=$(mktemp -d)
trap 'rm -rf "$program"' EXIT
mkdir -p "$program/model/morvane"

build() {
  "$(dirname "$0")/user_files.sh" "$program" "$1" "$2"
}
expect() {
  [ "$2" = "$3" ] || { echo "$1: $2, not $3" >&2; exit 1; }
}
models() {
  sqlite3 "$program/phoneList.db" 'SELECT model, version, usedtimes, isCurrent FROM modelList ORDER BY model' | tr '\n' ' '
}

build 1.0.0 "$1"
expect "a new list" "$(models)" "morvane|1.0.0|0|2 "
expect "the version in new settings" "$(grep -c '^CurrentVersion=1.0.0$' "$program/Ostrele.ini")" 1

sqlite3 "$program/phoneList.db" "UPDATE modelList SET usedtimes = 7, isCurrent = 1;
  INSERT INTO modelList (model, version, usedtimes, isCurrent) VALUES ('norvane', '0.9', 3, 2)"
printf '[mine]\nLast=/home\n[config]\nSkinToShow=a\n[URL]\nDownloadHost=here\n' >"$program/Ostrele.ini"
build 1.1.0 "$1"
expect "a list with changes" "$(models)" "morvane|1.1.0|7|1 norvane|0.9|3|2 "
expect "settings with changes" "$(head -n 7 "$program/Ostrele.ini" | tr '\n' ' ')" \
  "[mine] Last=/home [config] SkinToShow=a CurrentVersion=1.1.0 [URL] DownloadHost=here "
expect "the number of new keys" "$(grep -c '^InternetCheck=$' "$program/Ostrele.ini")" 1

before=$(ls -l --time-style=full-iso "$program")
build 1.1.0 "$1"
expect "the files after a build without news" "$(ls -l --time-style=full-iso "$program")" "$before"

echo "no database" >"$program/phoneList.db"
build 1.1.0 "$1"
expect "a damaged list" "$(cat "$program/phoneList.db")" "no database"
