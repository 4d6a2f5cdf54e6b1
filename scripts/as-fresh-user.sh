#!/usr/bin/env bash
# as-fresh-user.sh FOLDER PROGRAM...: runs a program whose settings, data and cache start empty in FOLDER
rm -rf "$1"
mkdir -p "$1"
export HOME=$1 XDG_CONFIG_HOME=$1/config XDG_DATA_HOME=$1/data XDG_CACHE_HOME=$1/cache
# Tests look whether a temporary file stays behind; those of others are not their matter. Not in FOLDER, which is
# often too deep for the sockets: their paths may have only about a hundred characters.
export TMPDIR=/tmp/orvane-test-$(cksum <<<"$1" | cut -d ' ' -f 1)
export XDG_RUNTIME_DIR=$TMPDIR/run
rm -rf "$TMPDIR"
mkdir "$TMPDIR"
mkdir -m 700 "$XDG_RUNTIME_DIR"
export LC_ALL=C.UTF-8
unset LANGUAGE
# Nobody answers there: tests ask no server outside for updates.
export ORVANE_UPDATE_MANIFEST_URL=http://127.0.0.1:9/latest.json
export LSAN_OPTIONS=suppressions=$(realpath "$(dirname "$0")")/leaks.supp
# Takes sound at the usual pace and plays none of it.
export SDL_AUDIODRIVER=dummy
export QT_QPA_PLATFORM=${QT_QPA_PLATFORM:-offscreen}
# Nor do programs that a test starts open anything on the desktop that it runs on.
[ "$QT_QPA_PLATFORM" != offscreen ] || unset DISPLAY WAYLAND_DISPLAY
shift
exec "$@"
