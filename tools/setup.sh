# Sourced by ./play and ./test: sees to the system packages that a fresh machine may lack.

export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_SKIP_FIRST_TIME_EXPERIENCE=1
# Build servers that outlive the run would keep its output open.
export MSBUILDDISABLENODEREUSE=1 UseSharedCompilation=false

say() { printf '%s\n' "$*" >&2; }

if ! command -v dotnet >/dev/null; then
  say "The .NET 10 SDK is missing: https://dotnet.microsoft.com/download"
  exit 1
fi

has_library() { [[ $(PATH=$PATH:/sbin:/usr/sbin ldconfig -p 2>/dev/null) == *"$1"* ]]; }
has_driver() { compgen -G '/usr/lib*/dri/*_dri.so' >/dev/null || compgen -G '/usr/lib/*/dri/*_dri.so' >/dev/null; }
has_fontconfig() { command -v fc-list >/dev/null; }
has_font() { [ -n "$(fc-list "$font:variable=false" family 2>/dev/null)" ]; }
# Under Wayland many desktops leave title bars to the programs.
has_title_bars() { [ -z "${WAYLAND_DISPLAY:-}" ] || has_library libdecor-0.so.0; }
has_screen() { command -v xvfb-run >/dev/null && command -v xauth >/dev/null; }

# The font that the content asks for first, and what it is called as a package.
font_source=content/xor/all/font/paperlight.font.xml
font=$(sed -n 's/.*families="\([^;"]*\).*/\1/p' $font_source)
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

# Installs what is missing when that is allowed, and names it otherwise.
install_missing() {
  [ ${#missing[@]} -gt 0 ] || return 0
  local as_root=
  [ "$(id -u)" = 0 ] || as_root="sudo -n"
  if command -v apt-get >/dev/null && $as_root true 2>/dev/null; then
    say "Installing ${missing[*]}"
    $as_root apt-get update -qq >&2
    $as_root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >&2 && return 0
  fi
  say "Please install these packages, or what your system calls them: ${missing[*]}"
}
