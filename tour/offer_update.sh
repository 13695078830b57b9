#!/bin/sh
# offer_update.sh [VERSION]: offers the suite that ./run has built as a newer version, 1.1.0, and prints the lines that
# belong into its Ostrele.ini. Ends with Ctrl+D.
set -eu
cd "$(dirname "$0")/.."
version=${1:-1.1.0} program=$PWD/build/release/program
server=$PWD/build/check/platform/stand_in_server
[ -x "$server" ] || { echo "First type: ./test" >&2; exit 1; }

folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT
place=d/files/skineditor/VQTM_SMART_PHONE
mkdir -p "$folder/$place"
(cd "$program" && find . -maxdepth 1 -type f ! -name Ostrele.ini ! -name phoneList.db ! -name suite.lock |
  zip -q -0 "$folder/$place/suite.zip" -@)
{ printf 'PK\005\006' && head -c 18 /dev/zero; } >"$folder/$place/empty.zip"
cat >"$folder/$place/manifest.xml" <<END
<Suite version="$version">
  <notes>这一版由 offer_update.sh 提供。</notes>
  <package url="{address}/$place/suite.zip#sha256={sha256:$place/suite.zip}"/>
  <module model="*" url="{address}/$place/empty.zip#sha256={sha256:$place/empty.zip}"/>
</Suite>
END
"$server" "$folder"
