# Functions that ./play, ./test and ./bench share. Sourced from the root of the project.

stop() { echo "$*" >&2; exit 1; }

need_dotnet() {
  command -v dotnet >/dev/null || stop "The .NET SDK 10 is missing: install it and try again."
  dotnet --list-sdks | grep '^1[0-9]\.' >/dev/null || stop "The .NET SDK here is too old: version 10 is needed."
}

# Installs the Debian packages that are missing; each argument is package:what-tells-that-it-is-there.
need_packages() {
  local missing=() it package probe
  for it in "$@"; do
    package=${it%%:*} probe=${it#*:}
    case $probe in
      # A grep that leaves at the first find would break the pipe, which counts as missing.
      font=*) fc-list 2>/dev/null | grep -i "${probe#font=}" >/dev/null || missing+=("$package") ;;
      # Debian keeps it from the path of ordinary users.
      lib*) PATH=$PATH:/sbin ldconfig -p 2>/dev/null | grep "$probe" >/dev/null || missing+=("$package") ;;
      *) command -v "$probe" >/dev/null || missing+=("$package") ;;
    esac
  done
  [ ${#missing[@]} -gt 0 ] || return 0
  command -v apt-get >/dev/null || stop "Please install: ${missing[*]}"
  local sudo=
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null && sudo -n true 2>/dev/null && sudo="sudo -n" \
      || stop "No right to install: ${missing[*]} (install them and try again)."
  fi
  echo "Installing ${missing[*]}"
  $sudo apt-get update -qq >/dev/null && $sudo env DEBIAN_FRONTEND=noninteractive \
    apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null \
    || stop "These packages can't be installed: ${missing[*]}"
}

# OpenGL and the font finder: desktops have them, servers and containers often don't.
drawing=(libegl1:libEGL.so.1 libgl1:libGL.so.1 libfontconfig1:libfontconfig.so.1 fontconfig:fc-list)
