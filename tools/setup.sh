# Sourced by ./play and ./test: sees to what a fresh machine may lack.

export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_SKIP_FIRST_TIME_EXPERIENCE=1
# Else .NET asks for one more library.
export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1
# Build servers that outlive the run would keep its output open.
export MSBUILDDISABLENODEREUSE=1 UseSharedCompilation=false

say() { printf '%s\n' "$*" >&2; }

# Where the system has no .NET SDK, need_sdk brings one here.
own_sdk=$PWD/artifacts/dotnet
if [ -x "$own_sdk/dotnet" ]; then
  export DOTNET_ROOT=$own_sdk PATH=$own_sdk:$PATH
fi

has_library() { [[ $(PATH=$PATH:/sbin:/usr/sbin ldconfig -p 2>/dev/null) == *"$1"* ]]; }
has_driver() { compgen -G '/usr/lib*/dri/*_dri.so' >/dev/null || compgen -G '/usr/lib/*/dri/*_dri.so' >/dev/null; }
has_fontconfig() { command -v fc-list >/dev/null; }
has_font() { [ -n "$(fc-list "$font:variable=false" family 2>/dev/null)" ]; }
# Under Wayland many desktops leave title bars to the programs.
has_title_bars() { [ -z "${WAYLAND_DISPLAY:-}" ] || has_library libdecor-0.so.0; }
has_screen() { command -v xvfb-run >/dev/null && command -v xauth >/dev/null; }

# The fonts that will do, the one that the content asks for first, and what that is called as a package.
font_source=content/xor/all/font/paperlight.font.xml
fonts=$(sed -n 's/.*families="\([^"]*\).*/\1/p' $font_source)
font=${fonts%%;*}
font_package=$(sed -n 's/.*packages="\([^ "]*\).*/\1/p' $font_source)

# need CHECK PACKAGE...: remembers the Debian packages when the check fails.
missing=()
need() {
  local check=$1
  shift
  $check >/dev/null || missing+=("$@")
}

need_drawing() {
  need "has_library libGL.so.1" libgl1
  need "has_library libEGL.so.1" libegl1
  need has_driver libgl1-mesa-dri
  need "has_library libfontconfig.so.1" libfontconfig1
  need has_fontconfig fontconfig
  need has_title_bars libdecor-0-0 libdecor-0-plugin-1-cairo
  need has_font "$font_package"
}

# Prints what a command needs before it to change the system; fails when that is not allowed.
as_root() {
  [ "$(id -u)" != 0 ] || return 0
  sudo -n true 2>/dev/null && echo "sudo -n"
}

install_packages() {
  local root
  root=$(as_root) || return 1
  if command -v apt-get >/dev/null; then
    say "Installing $*"
    $root apt-get update -qq >&2
    $root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "$@" >&2
  elif command -v dnf >/dev/null && [ "$*" = $sdk_package ]; then
    say "Installing $*"
    $root dnf install -y -q "$@" >&2
  else
    return 1
  fi
}

# Installs what is missing when that is allowed, and names it otherwise.
install_missing() {
  [ ${#missing[@]} -gt 0 ] || return 0
  install_packages "${missing[@]}" || say "Please install these packages, or what your system calls them: ${missing[*]}"
  missing=()
}

# The content is packed with its font, at the end of the build: says at once when there will be none.
check_font() {
  local font
  while read -r -d ';' font; do
    ! has_font || return 0
  done <<<"$fonts;"
  say "Nothing can be built before the font is there"
  exit 1
}

# Debian, Ubuntu and Fedora call it so, as far as they have it.
sdk_package=dotnet-sdk-10.0

has_sdk() { [[ $'\n'$(dotnet --list-sdks 2>/dev/null) == *$'\n'[1-9][0-9].* ]]; }

# Brings the .NET SDK: the system's own, or else what its maker's installer puts into a folder of this project.
need_sdk() {
  ! has_sdk || return 0
  say "The .NET 10 SDK is missing"
  install_packages $sdk_package && has_sdk && return
  say "The system has no package of it that can be installed here. Fetching it from its maker into artifacts/dotnet; this takes a few minutes"
  if [ "$(uname)" = Linux ]; then
    need "command -v curl" curl ca-certificates
    need "has_library libssl.so" openssl
    need "has_library libstdc++.so.6" libstdc++6
    install_missing
  fi
  local installer
  installer=$(mktemp)
  if curl -fsSL --proto =https --proto-redir =https https://dot.net/v1/dotnet-install.sh -o "$installer" &&
    bash "$installer" --channel 10.0 --install-dir "$own_sdk" --no-path >&2; then
    export DOTNET_ROOT=$own_sdk PATH=$own_sdk:$PATH
  fi
  rm -f "$installer"
  has_sdk && return
  say "That has failed, too. Please install the .NET 10 SDK: https://dotnet.microsoft.com/download"
  exit 1
}
