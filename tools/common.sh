# Shared by ./play, ./test, ./drive and ./bench: finds or installs what the machine lacks, and builds when needed.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."
root=$PWD
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1
out=artifacts/bin/App/release

if ! command -v dotnet >/dev/null; then
  echo "Quarry needs the .NET SDK 10 (dotnet)." >&2
  exit 1
fi

# need_packages NAME...: Debian packages; installed where we may, named where we may not.
need_packages() {
  command -v dpkg-query >/dev/null || return 0
  local name missing=() installed
  installed=$(dpkg-query -W -f ' ${Package} ${db:Status-Status} ' "$@" 2>/dev/null) || true
  for name in "$@"; do
    [[ $installed = *" $name installed "* ]] || missing+=("$name")
  done
  [ ${#missing[@]} = 0 ] && return
  if command -v apt-get >/dev/null && [ "$(id -u)" = 0 ]; then
    echo "Installing ${missing[*]}" >&2
    { apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq "${missing[@]}"; } >/dev/null
  else
    echo "Please install: ${missing[*]}" >&2
    exit 1
  fi
}

window_packages="libgl1 libgl1-mesa-dri libx11-6 libxrandr2 libxinerama1 libxcursor1 libxi6"

# need_test_packages: all that the tests use, together, so that nobody hears of them one after another. They have a screen of their own
# even where there is a display, and the advertisements that are web pages need a browser, which the game does without.
need_test_packages() {
  local name browser=chromium-headless-shell
  for name in "${QUARRY_BROWSER:-$browser}" chromium google-chrome microsoft-edge; do
    if command -v "$name" >/dev/null; then browser=; fi
  done
  need_packages $window_packages xvfb openbox wmctrl x11-utils xdotool $browser
}

# need_screen: libraries for a window, and a virtual screen where there is no display.
need_screen() {
  [ "$(uname -s)" = Linux ] || return 0
  command -v dpkg >/dev/null || return 0
  local display=${DISPLAY:-}${WAYLAND_DISPLAY:-}
  need_packages $window_packages $([ -n "$display" ] || echo xvfb)
  [ -z "$display" ] || return 0
  local number
  number=$(mktemp)
  Xvfb -displayfd 3 -screen 0 "${SCREEN_SIZE:-2560x1440}x24" -nolisten tcp 3>"$number" >/dev/null 2>&1 &
  at_exit "kill $!"
  while [ ! -s "$number" ]; do
    kill -0 $! || { echo "There is no screen, and Xvfb doesn't start." >&2; exit 1; }
    sleep 0.05
  done
  DISPLAY=:$(cat "$number")
  export DISPLAY
  rm "$number"
}

# at_exit COMMAND: done however the script ends, after what was said before.
at_exit() {
  at_exit_commands+="$1; "
  trap "$at_exit_commands" EXIT
}
at_exit_commands=

# compile PROJECT: always the same configuration, so that nothing is built twice.
compile() {
  local started
  started=$(mktemp)
  [ -e "$out/.built" ] || echo "Building the game. The first time takes some minutes." >&2
  dotnet build "$1" -c Release -v q -clp:ErrorsOnly -nologo >&2
  touch -r "$started" "$out/.built"
  rm "$started"
}

# alone COMMAND...: waits for whoever builds here already, since both would write the same files. What a build leaves running must not keep
# the lock.
alone() {
  mkdir -p artifacts
  {
    ! command -v flock >/dev/null || flock 9
    "$@" 9>&-
  } 9>artifacts/.building
}

# build: the game, only when a source is newer than the last build. A folder is newer when something in it was deleted.
build() { alone build_changed; }
build_changed() {
  local stamp=$out/.built
  if [ ! -e "$stamp" ] || [ -n "$(find . \( -name artifacts -o -name .git \) -prune -o -newer "$stamp" -print -quit)" ]; then
    compile app/App.csproj
  fi
}
