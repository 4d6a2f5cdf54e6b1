#!/usr/bin/env bash
# on-x11.sh PROGRAM...: runs a program on an X server of its own, where windows change their size when the server has
# answered, as on a desktop, and not at once
# The program takes this script's place, and the server ends with it, also when it is killed.
read -r number < <(exec setpriv --pdeathsig TERM Xvfb -displayfd 1 -screen 0 1600x1200x24 -nolisten tcp 2>/dev/null) ||
  { echo "no X server" >&2; exit 1; }
DISPLAY=:$number QT_QPA_PLATFORM=xcb exec "$@"
