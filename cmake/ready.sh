# Included by ./run, ./test and ./bench: installs missing packages, and builds.
set -eu
jobs=$(nproc)
export CMAKE_BUILD_PARALLEL_LEVEL="${CMAKE_BUILD_PARALLEL_LEVEL:-$jobs}"
export CTEST_PARALLEL_LEVEL="${CTEST_PARALLEL_LEVEL:-$jobs}"

install_packages() {
  missing=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p' |
    grep -vxFf - packages.txt | tr '\n' ' ')
  [ -n "$missing" ] || return 0
  if [ "$(id -u)" = 0 ]; then
    as_root=
  elif command -v sudo >/dev/null; then
    as_root=sudo
  else
    echo "These packages are missing. As root, type: apt-get install $missing" >&2
    exit 1
  fi
  echo "Installing $missing"
  $as_root apt-get update
  # shellcheck disable=SC2086
  $as_root env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends $missing
}

# build PRESET [TARGET]
build() {
  install_packages
  # ccache fails when it cannot write its cache: then build without it.
  { cache=$(ccache --get-config cache_dir) && mkdir -p "$cache" && [ -w "$cache" ]; } 2>/dev/null ||
    export CCACHE_DISABLE=1
  # A build folder that was copied or renamed still has the old path of the sources.
  sources=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "build/$1/CMakeCache.txt" 2>/dev/null) || true
  if [ -n "$sources" ] && ! [ "$sources" -ef . ]; then
    cmake --fresh --preset "$1"
  elif [ ! -f "build/$1/build.ninja" ]; then
    cmake --preset "$1"
  fi
  # An update of the suite has replaced files of this build: build everything anew.
  mark=build/$1/program/update_backup/updated
  [ -f "$mark" ] && clean=--clean-first || clean=
  cmake --build --preset "$1" $clean ${2:+--target "$2"}
  rm -f "$mark"
}
