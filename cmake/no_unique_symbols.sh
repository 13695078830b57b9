#!/bin/sh
# Fails when a library has unique symbols: the system's loader would never let it go.
! readelf -W --dyn-syms "$1" | grep ' UNIQUE '
