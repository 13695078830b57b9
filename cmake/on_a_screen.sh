#!/bin/sh
# on_a_screen.sh SCREEN COMMAND…: runs a command on a virtual screen of this size, as 1440x900.
# xvfb-run finds no blank in the name of its temporary folder; the command keeps the one of its user.
screen=$1
shift
exec env TMPDIR=/tmp xvfb-run -a -s "-screen 0 ${screen}x24 -noreset" env TMPDIR="${TMPDIR:-/tmp}" "$@"
