#!/usr/bin/env bash
# The game's window as a player treats it: moved, minimised, closed, over the whole screen, and found again as it was.
# It has a screen of its own, since a window manager would move the windows of other tests.
unset DISPLAY WAYLAND_DISPLAY
SCREEN_SIZE=1920x1080
source "$(dirname "$0")/../tools/common.sh"
need_test_packages
need_screen
build
data=$(mktemp -d)
at_exit "rm -rf '$data'"
openbox >/dev/null 2>&1 &
# Only what still runs: the number of a game that has ended may belong to another program by now.
at_exit 'kill $(jobs -p) 2>/dev/null || true'

fail() { echo "$*"; exit 1; }

# until_so SECONDS COMMAND...: waits until it succeeds.
until_so() {
  for ((left = $1 * 10; left > 0; left--)); do
    "${@:2}" >/dev/null 2>&1 && return
    sleep 0.1
  done
  fail "not within $1 s: ${*:2}, but $(xwininfo -id "$window" | sed -nE 's/^ +(Absolute upper-left [XY]|Width|Height): +//p' | xargs)"
}

# start [COMMAND...]: within that command, if one is given.
start() {
  "$@" dotnet $out/Quarry.App.dll --data "$data" &
  game=$!
  until_so 90 xdotool search --onlyvisible --name '^Quarry$'
  window=$(xdotool search --onlyvisible --name '^Quarry$')
}
stands_at() { [ "$(xwininfo -id "$window" | sed -nE 's/^ +(Absolute upper-left [XY]|Width|Height): +//p' | xargs)" = "$*" ]; }
# The game has to see each place in a frame of its own, before the next thing happens.
comes_to() {
  until_so 30 stands_at "$@"
  sleep 2
}
# The window manager may still be busy with the window's first place, and then forgets what it was asked for.
moves_to() {
  xdotool windowsize "$window" "$3" "$4" windowmove "$window" "$1" "$2"
  sleep 0.5
  stands_at "$@"
}
is_hidden() { ! xdotool search --onlyvisible --name '^Quarry$'; }
hides() {
  xdotool windowminimize "$window"
  sleep 0.5
  is_hidden
}
has_ended() { ! kill -0 $game; }
ends_well() {
  until_so 30 has_ended
  wait $game || fail "it ended with code $?"
}

start
comes_to 240 135 1440 810
until_so 30 moves_to 100 150 1000 600
comes_to 100 150 1000 600
until_so 30 hides
wmctrl -c Quarry
ends_well

start
comes_to 100 150 1000 600
xdotool key F11
comes_to 0 0 1920 1080
xdotool key alt+Return
comes_to 100 150 1000 600
xdotool key F11
comes_to 0 0 1920 1080
kill -TERM $game
ends_well

# One that was closed still holds its folder for a moment, and the next one waits for that.
flock "$data/running" sleep 3 &
sleep 0.5
start
comes_to 0 0 1920 1080
xdotool key F11
comes_to 100 150 1000 600
until_so 30 hides
# Started once more, it comes back instead.
dotnet $out/Quarry.App.dll --data "$data" && fail "a second game began"
until_so 30 xdotool search --onlyvisible --name '^Quarry$'
until_so 30 hides
kill -TERM $game
ends_well

# A folder where nothing can be written is none that another game holds.
start unshare -m sh -c 'mount -t tmpfs -o ro none "$0" && exec "$@"' "$data"
kill -TERM $game
ends_well

# Whoever minimises the game while it starts finds it ready.
export QUARRY_LOG=all
start
xdotool windowminimize "$window"
until_so 90 grep -q "Standing in a place" "$data/log.txt"
kill -TERM $game
ends_well

# Where there is no display or nothing that can draw, a message tells the player.
cat >"$data/zenity" <<END
#!/bin/sh
echo "\$*" >"$data/said"
END
chmod +x "$data/zenity"
for broken in DISPLAY=:9999 MESA_GL_VERSION_OVERRIDE=2.1; do
  rm -f "$data/said"
  env "$broken" PATH="$data:$PATH" dotnet $out/Quarry.App.dll --data "$data" >/dev/null 2>&1 && fail "a game began with $broken"
  grep -q "There is no display" "$data/said" || fail "nobody was told why no game begins with $broken"
done
