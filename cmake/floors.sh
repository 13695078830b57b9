#!/bin/sh
# Lists includes that break the house rules, and fails if there are any:
# a floor uses only the floors below it, and only the platform's sources and platform/qt/ know Qt,
# beside the programs that run during the build, in folders called maker, and the references of measures, in bench.
cd "$(dirname "$0")/.."
find platform companions controls model launcher updater -name '*.h' -o -name '*.cpp' | xargs awk '
BEGIN {
  floor["platform"] = 0; floor["companions"] = 1; floor["controls"] = 2; floor["model"] = 3
  floor["launcher"] = floor["updater"] = 4
}
/^[ \t]*#[ \t]*include[ \t]*["<]/ {
  split($0, part, /["<>]/); header = part[2]
  split(header, to, "/"); split(FILENAME, from, "/")
  if (to[1] in floor && to[1] != from[1] && floor[to[1]] >= floor[from[1]]) tell("points up or sideways")
  qt = header ~ /^(Q[A-Zt]|qpa\/|q[a-z]+\.h|platform\/qt\/)/
  if (qt && FILENAME !~ /^platform\/(qt\/|.*\.cpp$)|\/(maker|bench)\//) tell("brings Qt in")
}
function tell(fault) { print FILENAME ":" FNR ": " header " " fault; faults++ }
END { exit faults > 0 }'
