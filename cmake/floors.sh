#!/bin/sh
# Lists includes that break these rules, and fails if there are any:
# - A floor includes only floors below it, and a folder only the folders that stand before it in the list below.
# - Only the platform's sources and platform/qt/ include Qt; also programs that run during the build, in folders called
#   maker, and references of benchmarks, in bench.
cd "$(dirname "$0")/.."
find platform companions controls model launcher updater -name '*.h' -o -name '*.cpp' | xargs awk '
BEGIN {  # Folders with a "+" between them may include each other.
  Floor(0, "platform", "base thread files xml archive net process resource gdi picture window+qt controls classes " \
                       "database sound web")
  Floor(1, "companions", "quorle skarda brannick sollenby")
  Floor(2, "controls", "util base widgets dialogs ninepatch imageedit online")
  Floor(3, "model/morvane", "themedata ninepatch pictures emulator package import shell pages converters download")
  Floor(4, "launcher", "base splash module catalogue popups install manager views account update frame")
  Floor(4, "updater", "install")
}
/^[ \t]*#[ \t]*include[ \t]*["<]/ {
  split($0, part, /["<>]/); header = part[2]
  split(header, to, "/"); split(FILENAME, from, "/")
  if (to[1] != from[1]) {
    if (to[1] in floor && floor[to[1]] >= floor[from[1]]) report("points up or sideways")
  } else if (FILENAME !~ /_test\.cpp$|\/(testing|bench|maker)\// && header !~ /\/testing\//) {
    here = FolderOf(FILENAME); there = FolderOf(header)
    if (here && !(here in place)) report("is included by a folder that is missing in cmake/floors.sh")
    else if (here && place[there] > place[here]) report("points up")
  }
  qt = header ~ /^(Q[A-Zt]|qpa\/|q[a-z]+\.h|platform\/qt\/)/
  if (qt && FILENAME !~ /^platform\/(qt\/|.*\.cpp$)|\/(maker|bench)\//) report("brings Qt in")
}
function Floor(level, folder, folders,   names, together, i, n) {
  floor[substr(folder, 1, match(folder "/", "/") - 1)] = level
  for (i = split(folders, names, " "); i > 0; i--)
    for (n = split(names[i], together, "+"); n > 0; n--) place[folder "/" together[n]] = i
}
# The folder of a file, as "controls/base"; empty for a file directly in a floor, which may include all its folders.
function FolderOf(path,   part, n) {
  n = split(path, part, "/")
  if (part[1] == "model") return n > 3 ? part[1] "/" part[2] "/" part[3] : ""
  return n > 2 ? part[1] "/" part[2] : ""
}
function report(fault) { print FILENAME ":" FNR ": " header " " fault; faults++ }
END { exit faults > 0 }'
