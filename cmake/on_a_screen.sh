#!/bin/sh
# on_a_screen.sh SIZE COMMAND…: runs a command on a virtual screen of this size, such as 1440x900.
# xvfb-run fails when TMPDIR has a blank, so it gets /tmp; the command keeps its own.
size=$1
shift
exec env TMPDIR=/tmp xvfb-run -a -s "-screen 0 ${size}x24 -noreset" env TMPDIR="${TMPDIR:-/tmp}" "$@"
