#!/bin/sh
# Fails when a library has unique symbols: the system would never unload it.
! readelf -W --dyn-syms "$1" | grep ' UNIQUE '
