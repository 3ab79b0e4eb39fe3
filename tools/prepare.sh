# Shared by ./play and ./test: what has to be there before the game can run.
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

command -v dotnet >/dev/null || { echo "MORV needs the .NET 10 SDK: 'dotnet' was not found." >&2; exit 1; }

GAME_PACKAGES=(fontconfig fonts-vollkorn fonts-lato libgl1 libgl1-mesa-dri libx11-6 libxcursor1 libxi6 libxinerama1 libxrandr2)
SCREEN_PACKAGES=(xvfb xauth xdotool)

# install PACKAGE...: on Debian and its relatives, those that are missing.
install() {
    command -v dpkg-query >/dev/null || return 0
    local missing=() as_root=()
    for package in "$@"; do
        dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing+=("$package")
    done
    [ ${#missing[@]} -gt 0 ] || return 0
    [ "$(id -u)" = 0 ] || as_root=(sudo)
    echo "Installing ${missing[*]}"
    "${as_root[@]}" apt-get update -qq
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
}

# build PROJECT [CONFIGURATION]: says nothing but the faults.
build() {
    dotnet build "$1" -c "${2:-Debug}" -v q -m:2 -clp:NoSummary -tl:off --nologo | { grep -vE "^(Build succeeded|Time Elapsed|$)|^ +0 (Warning|Error)" || true; }
}

# Draws the pictures and makes the sounds whose descriptions have changed.
make_art() {
    build src/Art Release
    artifacts/bin/Art/release/Art content artifacts/art
}
