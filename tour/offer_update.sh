#!/bin/sh
# offer_update.sh [VERSION]: serves phone models, the web services, and the suite that ./run has built as a newer version,
# by default 1.1.0. Prints the lines to put at the beginning of the suite's Ostrele.ini. Enter ends the server.
set -eu
cd "$(dirname "$0")/.."
version=${1:-1.1.0} build=$PWD/build/release
program=$build/program
[ -x "$program/Tavrix" ] || { echo "First type: ./run" >&2; exit 1; }
cmake --build --preset release --target model_server

folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT
place=d/files/skineditor/VQTM_SMART_PHONE
mkdir -p "$folder/$place"
(cd "$program" && find . -maxdepth 1 -type f ! -name Ostrele.ini ! -name phoneList.db ! -name account.key \
  ! -name suite.lock | zip -q -0 "$folder/$place/suite.zip" -@)
{ printf 'PK\005\006' && head -c 18 /dev/zero; } >"$folder/$place/empty.zip"
cat >"$folder/$place/manifest.xml" <<END
<Suite version="$version">
  <notes>这一版由 offer_update.sh 提供。</notes>
  <package url="{address}/$place/suite.zip#sha256={sha256:$place/suite.zip}"/>
  <module model="*" url="{address}/$place/empty.zip#sha256={sha256:$place/empty.zip}"/>
</Suite>
END
"$build/tour/model_server" "$folder"
