# Sourced by run and test: installs what is missing, then configures and builds.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

missing_packages() {
  local wanted
  wanted=$(grep -v '^#' scripts/packages.txt)
  # One call for all names: asking dpkg for each would take a second at every start.
  comm -23 <(sort -u <<<"$wanted") \
    <(dpkg-query -W -f '${db:Status-Abbrev}${Package}\n' $wanted 2>/dev/null | sed -n 's/^ii *//p' | sort -u)
}

install_missing_packages() {
  if ! command -v dpkg-query >/dev/null || ! command -v apt-get >/dev/null; then
    command -v cmake >/dev/null && command -v ninja >/dev/null && return
    echo "Orvane sets itself up on Debian 12 only. Please install what these Debian packages hold:" >&2
    grep -v '^#' scripts/packages.txt | sed 's/^/  /' >&2
    exit 1
  fi
  local missing
  missing=$(missing_packages)
  [ -z "$missing" ] && return
  echo "Missing packages:" $missing
  local apt=(env DEBIAN_FRONTEND=noninteractive apt-get)
  if [ "$(id -u)" -ne 0 ]; then
    if ! command -v sudo >/dev/null; then
      echo "They can only be installed as root. Please run: apt-get install" $missing >&2
      exit 1
    fi
    echo "They are installed with sudo apt-get, which may ask for your password."
    apt=(sudo "${apt[@]}")
  fi
  # The package list may be old or absent; without network an up-to-date one still serves.
  "${apt[@]}" -qq update || echo "The package lists could not be refreshed; trying with those at hand." >&2
  if ! "${apt[@]}" -qq install -y --no-install-recommends $missing >"${TMPDIR:-/tmp}/orvane-packages.$$" 2>&1; then
    tail -n 20 "${TMPDIR:-/tmp}/orvane-packages.$$" >&2
    rm -f "${TMPDIR:-/tmp}/orvane-packages.$$"
    echo "These packages could not be installed:" $missing >&2
    echo "Orvane sets itself up on Debian 12; on another distribution install what these packages hold." >&2
    exit 1
  fi
  rm -f "${TMPDIR:-/tmp}/orvane-packages.$$"
}

# build TARGET...
build() {
  install_missing_packages
  local preset=${ORVANE_PRESET:-default} log
  build_folder=build/$preset
  log=$build_folder/build.log
  mkdir -p "$build_folder"
  # Quiet when all goes well, so that a second start shows the program and nothing else.
  if [ ! -f "$build_folder/build.ninja" ]; then
    echo "Preparing the first build, which takes about six minutes on 8 cores …"
    cmake --preset "$preset" >"$log" 2>&1 || { cat "$log" >&2; exit 1; }
  fi
  # Only a real run looks for new files, so its first step tells whether there is anything to build.
  if ! ninja -C "$build_folder" "$@" 2>&1 | tee -p "$log" | sed -n '/^\[[1-9]/{s/.*/Building …/p;q}'; then
    grep -v '^\[' "$log" | tail -n 80 >&2
    exit 1
  fi
}
