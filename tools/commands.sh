# What ./play, ./test, ./tour and ./bench share. It is sourced by them, not run.
set -euo pipefail

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_CLI_UI_LANGUAGE=en

# The game never uses ICU, which some machines lack. Without it the SDK would end itself.
export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1

# Without a graphics card textures live in main memory, which Linux hands out far faster in large pages. It gets those of a quarter
# megabyte or more back as soon as they are freed. Smaller ones leave gaps that stay, and each thread would keep some for itself.
malloc=glibc.malloc.hugetlb=1:glibc.malloc.mmap_threshold=262144:glibc.malloc.arena_max=2
export GLIBC_TUNABLES=$malloc${GLIBC_TUNABLES:+:$GLIBC_TUNABLES}

# Each need is a library or program, and the package that brings it. The sound library's own package isn't called the same
# everywhere; the one for developers is, and brings it along.
window_needs=(libGL.so.1=libgl1 libXext.so.6=libxext6 libasound.so.2=libasound2-dev libssl.so.3=libssl3)

# Some desktops leave the frame to the window, by which the player moves and closes it.
[[ -z ${WAYLAND_DISPLAY:-} ]] || window_needs+=(libdecor-0.so.0=libdecor-0-plugin-1-cairo)
virtual_screen_needs=(Xvfb=xvfb)

# Programs that were started beside this script, and end with it.
helpers=()
trap 'kill "${helpers[@]}" 2>/dev/null || true' EXIT

die() {
  echo "$*" >&2
  exit 1
}

# Installs the packages that this machine lacks; names them when it may not.
need() {
  [[ $OSTYPE == linux* ]] || return 0
  local libraries wanted missing=()
  libraries=$(PATH=$PATH:/sbin:/usr/sbin ldconfig -p 2>/dev/null || true)
  for wanted in "$@"; do
    [[ $libraries == *"${wanted%=*} "* ]] || command -v "${wanted%=*}" >/dev/null || missing+=("${wanted#*=}")
  done
  if ((EUID == 0)) && command -v apt-get >/dev/null; then
    # Without it the first build fetches nothing.
    [[ -e /etc/ssl/certs/ca-certificates.crt ]] || missing+=(ca-certificates)
    ((${#missing[@]})) || return 0
    echo "Installing ${missing[*]}"
    apt-get -qq update
    DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=300 \
      install --no-install-recommends "${missing[@]}" >/dev/null
  elif ((${#missing[@]})); then
    echo "This machine seems to lack some packages. On Debian: sudo apt-get install ${missing[*]}" >&2
  fi
}

program() {
  echo "$root/build/bin/$1/current/$1.dll"
}

# Runs one of our built programs: run Tideward.Tools ARGUMENTS
run() {
  dotnet "$(program "$1")" "${@:2}"
}

# Builds a project or the solution. Asking the SDK whether anything changed takes seconds, so we look first.
build_code() {
  command -v dotnet >/dev/null || die "Tideward needs the .NET 10 SDK: https://dotnet.microsoft.com/download"
  local stamp="$root/build/stamps/${1##*/}" sources output
  sources=$(cd "$root" && find Directory.*.props Tideward.slnx engine game server tools desktop tests content/art/palette.json -type f \
    ! -name '*.tour' ! -name '*.md' -exec cksum {} + | sort | cksum)
  [[ -f $stamp && $(<"$stamp") == "$sources" ]] && return 0

  echo "Building $1"
  rm -f "$stamp"
  output=$(dotnet build "$root/$1" --verbosity quiet -nodeReuse:false -consoleLoggerParameters:NoSummary 2>&1) || {
    [[ $output != *NU1301*certificate* ]] ||
      die "The first build fetches packages from NuGet, and this machine trusts nobody. On Debian: apt-get install ca-certificates"
    [[ $output != *NU1301* ]] || die "The first build fetches packages from NuGet, and can't reach it. It needs the internet."
    die "$(awk '!seen[$0]++' <<<"$output")"
  }
  mkdir -p "${stamp%/*}"
  echo "$sources" >"$stamp"
}

build_everything() {
  build_code Tideward.slnx
  [[ -e $root/build/content/state.json ]] || echo "Building the content, which takes some minutes the first time"
  (cd "$root" && run Tideward.Tools) || exit 1
}

has_display() {
  [[ $OSTYPE != linux* || -n ${DISPLAY:-}${WAYLAND_DISPLAY:-} ]]
}

# Starts a screen and a sound device that nobody sees or hears, until this script ends.
use_virtual_screen() {
  need "${virtual_screen_needs[@]}"
  command -v Xvfb >/dev/null || die "There is no display, and no Xvfb to make one."
  local number
  # The server picks a free display itself, so any number of checkouts can run at once.
  exec 3< <(exec Xvfb -displayfd 1 -screen 0 2560x1440x24 -nolisten tcp -noreset 2>/dev/null)
  helpers+=($!)
  read -r -t 60 -u 3 number || die "The virtual screen did not start."
  export DISPLAY=":$number" SDL_AUDIO_DRIVER=dummy
}

# Starts a sound service like that of most players, whose device nobody hears. Without one the sound library has its own.
use_silent_sound() {
  export SDL_AUDIO_DRIVER=dummy
  command -v pulseaudio >/dev/null || return 0
  local folder=$root/build/sound
  rm -rf "$folder"
  mkdir -p "$folder"
  PULSE_RUNTIME_PATH=$folder PULSE_STATE_PATH=$folder pulseaudio -n --daemonize=no --exit-idle-time=-1 \
    -L "module-native-protocol-unix socket=$folder/service auth-anonymous=1" -L module-null-sink 2>/dev/null &
  helpers+=($!)
  export SDL_AUDIO_DRIVER=pulseaudio PULSE_SERVER="unix:$folder/service"
}
