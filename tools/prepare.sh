# Shared by ./play and ./test: installs and builds whatever the game needs before it can run.
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_CLI_UI_LANGUAGE=en

command -v dotnet >/dev/null || { echo "MORV needs the .NET 10 SDK: 'dotnet' was not found." >&2; exit 1; }

# Without this, the built programs look for .NET only where packages install it.
export DOTNET_ROOT=$(dotnet --list-sdks | sed -nE '1s/.*\[(.*)\/sdk\]$/\1/p')

GAME_PACKAGES=(fontconfig fonts-vollkorn fonts-lato libgl1 libgl1-mesa-dri libx11-6 libxcursor1 libxext6 libxfixes3 libxi6 libxrandr2)
SCREEN_PACKAGES=(xvfb xauth xdotool)

# alone STEP...: waits until no other ./play or ./test is building in this folder, then runs the step. The lock is the open file 9. If a start is
# killed, the processes that it has left running hold the lock until they are done. A step may call this function again.
alone() {
    [ -z "${IS_ALONE:-}" ] || { "$@"; return; }
    local IS_ALONE=1
    if ! mkdir -p artifacts 2>/dev/null || [ ! -w artifacts ]; then
        echo "MORV has to be built first, but you can't write to $PWD/artifacts. Ask $(stat -c %U .) to start ./play once." >&2
        exit 1
    fi
    {
        # Whoever can open this file can hold the lock.
        chmod o-r artifacts/building 2>/dev/null || true
        if command -v flock >/dev/null && ! flock -n 9; then
            echo "Another ./play or ./test is building in this folder; waiting for it"
            flock 9
        fi
        "$@"
    } 9>artifacts/building
}

# install PACKAGE...: installs the packages that are missing. Works only on Debian-based systems; on others it does nothing.
install() {
    type apt-get dpkg-query &>/dev/null || return 0
    local missing=() known
    known=$(dpkg-query -W -f='<${Package} ${db:Status-Status}>' "$@" 2>/dev/null || true)
    for package in "$@"; do
        [[ $known == *"<$package installed>"* ]] || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] || alone install_missing "${missing[@]}"
}

install_missing() {
    local as_root=()
    [ "$(id -u)" = 0 ] || as_root=(sudo)
    echo "Installing $*"
    # Install even if the package lists can't all be updated, for example because a source is gone: the old lists may be good enough.
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive sh -c \
        'apt-get update -qq; apt-get install -y -qq --no-install-recommends "$@" >/dev/null' install "$@" && return
    echo "These packages are missing. Install them as root: apt-get install $*" >&2
    return 1
}

# More arguments for every build. ./play sets one.
BUILD_ARGUMENTS=()

# quietly ARGUMENT...: runs dotnet, and prints only errors and warnings, each once. dotnet doesn't inherit the lock, because its build servers
# would keep it. After a warning the compiled files are deleted, so that ./test, which treats warnings as errors, compiles them again.
quietly() {
    dotnet "$@" "${BUILD_ARGUMENTS[@]}" -v q -m:2 -clp:NoSummary -tl:off --nologo 9>&- | sed -E '/^Build (succeeded|FAILED)/,$d; /^$/d' \
        | tee artifacts/warnings || return
    ! grep -q ': warning ' artifacts/warnings || rm -f artifacts/obj/*/release/*.dll
}

# build PROJECT: makes a release build, so that tests run the same code as players do. It is also faster.
build() {
    quietly build "$1" -c Release
}

# publish PROJECT: makes a release build in artifacts/publish, compiled to machine code in advance, so that nothing is slow the first time.
publish() {
    quietly publish "$1" -c Release -p:PublishReadyToRun=true
}

# Makes the pictures and sounds whose descriptions have changed, and writes the manifests of the content.
make_art() {
    build src/Art
    draw_art
}

draw_art() {
    artifacts/bin/Art/release/Art content artifacts/art
}

# Builds the whole solution and makes the art at the same time, because both take long in a fresh clone.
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

# write_notices PROGRAM: writes NOTICES.txt beside the published program, with the texts that the licences of its libraries and fonts require.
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
            echo "$package doesn't include the text of its licence ($licence): add it to tools/licences." >&2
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

# if_changed STEP PRODUCT SOURCE...: runs the step alone, unless its product exists and no source has changed since the step last succeeded.
if_changed() {
    is_current "$@" || alone make_current "$@"
}

is_current() {
    local stamp="artifacts/stamps/$1"
    # A deleted file changes its folder. Unlike -newer, -cnewer also finds a file that was put back with an old date.
    [ -e "$2" ] && [ -e "$stamp" ] && [ -z "$(find "${@:3}" -cnewer "$stamp" -print -quit)" ]
}

make_current() {
    # Another start may have run the step while this one was waiting.
    ! is_current "$@" || return 0
    local stamp="artifacts/stamps/$1"
    mkdir -p artifacts/stamps
    rm -f "$stamp"
    # The stamp is dated before the step, so that a file edited while the step runs counts as changed.
    touch "$stamp.begun"
    "$1"
    mv "$stamp.begun" "$stamp"
}
