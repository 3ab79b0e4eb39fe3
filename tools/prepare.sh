# Shared by ./play and ./test: what has to be there before the game can run.
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_CLI_UI_LANGUAGE=en

command -v dotnet >/dev/null || { echo "MORV needs the .NET 10 SDK: 'dotnet' was not found." >&2; exit 1; }

# The programs that are built look for .NET only where packages put it, unless they are told.
export DOTNET_ROOT=$(dotnet --list-sdks | sed -nE '1s/.*\[(.*)\/sdk\]$/\1/p')

GAME_PACKAGES=(fontconfig fonts-vollkorn fonts-lato libgl1 libgl1-mesa-dri libx11-6 libxcursor1 libxext6 libxfixes3 libxi6 libxrandr2)
SCREEN_PACKAGES=(xvfb xauth xdotool)

# alone STEP...: runs the step once no other ./play or ./test builds in this folder. The lock is the open file 9: what a killed start
# has left at work holds it until it is done.
alone() {
    mkdir -p artifacts
    {
        if command -v flock >/dev/null && ! flock -n 9; then
            echo "Another start is building: waiting for it"
            flock 9
        fi
        "$@"
    } 9>artifacts/building
}

# install PACKAGE...: on Debian and its relatives, those that are missing.
install() {
    type apt-get dpkg-query &>/dev/null || return 0
    local missing=() as_root=() known
    known=$(dpkg-query -W -f='<${Package} ${db:Status-Status}>' "$@" 2>/dev/null || true)
    for package in "$@"; do
        [[ $known == *"<$package installed>"* ]] || missing+=("$package")
    done
    [ ${#missing[@]} -gt 0 ] || return 0
    [ "$(id -u)" = 0 ] || as_root=(sudo)
    echo "Installing ${missing[*]}"
    # Lists that can't all be renewed, as where a source has gone, may still do.
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive sh -c \
        'apt-get update -qq; apt-get install -y -qq --no-install-recommends "$@" >/dev/null' install "${missing[@]}" && return
    echo "These packages are missing. Install them as root: apt-get install ${missing[*]}" >&2
    return 1
}

# Further arguments of each build. ./play has one.
BUILD_ARGUMENTS=()

# quietly ARGUMENT...: dotnet, saying nothing but the faults, each once. It doesn't get the lock, which its build servers would keep.
# What it has only warned of is compiled again by ./test, to which that is an error.
quietly() {
    dotnet "$@" "${BUILD_ARGUMENTS[@]}" -v q -m:2 -clp:NoSummary -tl:off --nologo 9>&- | sed -E '/^Build (succeeded|FAILED)/,$d; /^$/d' \
        | tee artifacts/warnings || return
    ! grep -q ': warning ' artifacts/warnings || rm -f artifacts/obj/*/release/*.dll
}

# build PROJECT: as the game is released, so that tests run the player's code, which is also quicker.
build() {
    quietly build "$1" -c Release
}

# publish PROJECT: a release build in artifacts/publish, compiled to machine code ahead, so that nothing is slow the first time.
publish() {
    quietly publish "$1" -c Release -p:PublishReadyToRun=true
}

# Draws the pictures and makes the sounds whose descriptions have changed, and writes the manifests of the content.
make_art() {
    build src/Art
    draw_art
}

draw_art() {
    artifacts/bin/Art/release/Art content artifacts/art
}

# Builds the whole solution, and makes the art meanwhile: in a fresh clone each of the two takes long.
make_all() {
    local failed=0
    build src/Art
    draw_art &
    build MORV.slnx || failed=1
    wait $! || failed=1
    return $failed
}

make_game() {
    publish src/Service
    publish src/Game
    write_notices Service
    write_notices Game
}

# write_notices PROGRAM: NOTICES.txt beside the published program, with what the licences of its libraries and fonts ask for.
write_notices() {
    local folder="artifacts/publish/$1/release" packages package texts licence standard=() font
    packages=$(dotnet nuget locals global-packages --list | sed 's/^[^:]*: *//')
    while read -r package; do
        printf '\n======== %s\n' "$package"
        package="$packages/$package"
        sed -nE 's/^ *<(authors|copyright)>(.*)<.*/\2/p' "$package"/*.nuspec
        texts=$(find "$package" -maxdepth 1 \( -iname 'licen[cs]e*' -o -iname '*notices*' \) | sort)
        licence=$(sed -nE 's/^ *<license type="expression">(.*)<.*/\1/p' "$package"/*.nuspec)
        if [ -n "$texts" ]; then
            xargs -d '\n' cat <<<"$texts"
        elif [ -f "tools/licences/$licence.txt" ]; then
            echo "$licence, as below"
            standard+=("$licence")
        else
            echo "$package brings no text of its licence ($licence): put one into tools/licences." >&2
            return 1
        fi
    done < <(sed -nE 's/^ *"path": "(.*)",?$/\1/p' "$folder/$1.deps.json") >"$folder/NOTICES.txt"
    for font in "${GAME_PACKAGES[@]}"; do
        [[ $font == fonts-* && -f /usr/share/doc/$font/copyright ]] || continue
        printf '\n======== %s\n' "$font"
        cat "/usr/share/doc/$font/copyright"
    done >>"$folder/NOTICES.txt"
    for licence in $(printf '%s\n' "${standard[@]}" | sort -u); do
        printf '\n======== %s\n' "$licence"
        cat "tools/licences/$licence.txt"
    done >>"$folder/NOTICES.txt"
}

# if_changed STEP PRODUCT SOURCE...: runs the step, unless its product is there and no source has changed since it last went well.
if_changed() {
    local stamp="artifacts/stamps/$1"
    # A file that is deleted changes its folder; -cnewer also sees one that was put back with an old date.
    [ -e "$2" ] && [ -e "$stamp" ] && [ -z "$(find "${@:3}" -cnewer "$stamp" -print -quit)" ] && return
    mkdir -p artifacts/stamps
    rm -f "$stamp"
    # Dated before the step: what is edited while it runs counts as changed.
    touch "$stamp.begun"
    "$1"
    mv "$stamp.begun" "$stamp"
}
