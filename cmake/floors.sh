#!/bin/sh
# Lists includes that break the house rules, and fails if there are any:
# a floor uses only the floors below it, and a room only the rooms that stand before it in its floor's order here;
# only the platform's sources and platform/qt/ know Qt, beside the programs that run during the build, in folders called
# maker, and the references of measures, in bench.
cd "$(dirname "$0")/.."
find platform companions controls model launcher updater -name '*.h' -o -name '*.cpp' | xargs awk '
BEGIN {  # Rooms with a "+" between them belong together.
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
    if (to[1] in floor && floor[to[1]] >= floor[from[1]]) tell("points up or sideways")
  } else if (FILENAME !~ /_test\.cpp$|\/(testing|bench|maker)\// && header !~ /\/testing\//) {
    here = RoomOf(FILENAME); there = RoomOf(header)
    if (here && !(here in place)) tell("is used in a room without a place in the order of cmake/floors.sh")
    else if (here && place[there] > place[here]) tell("points up")
  }
  qt = header ~ /^(Q[A-Zt]|qpa\/|q[a-z]+\.h|platform\/qt\/)/
  if (qt && FILENAME !~ /^platform\/(qt\/|.*\.cpp$)|\/(maker|bench)\//) tell("brings Qt in")
}
function Floor(level, folder, rooms,   room, together, i, n) {
  floor[substr(folder, 1, match(folder "/", "/") - 1)] = level
  for (i = split(rooms, room, " "); i > 0; i--)
    for (n = split(room[i], together, "+"); n > 0; n--) place[folder "/" together[n]] = i
}
# "controls/base". Nothing for what lies directly in a floor: it has no place in the order.
function RoomOf(path,   part, n) {
  n = split(path, part, "/")
  if (part[1] == "model") return n > 3 ? part[1] "/" part[2] "/" part[3] : ""
  return n > 2 ? part[1] "/" part[2] : ""
}
function tell(fault) { print FILENAME ":" FNR ": " header " " fault; faults++ }
END { exit faults > 0 }'
