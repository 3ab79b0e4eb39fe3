# For ./test: runs tests in several processes side by side.
# A job is one line, "NAME PART SHARE [WHICH]": the tests of a built part, all or some, as tests/TestRun.cs says. Its log is artifacts/logs/NAME.log.
# With the share 2/4 it opens only the second of every four samples.
export MORV_JOBS=${MORV_JOBS:-$(getconf _NPROCESSORS_ONLN)}
[[ $MORV_JOBS =~ ^[1-9][0-9]*$ ]] || { echo "MORV_JOBS must be a number from 1 up." >&2; exit 2; }

# job PART [WORD]: all tests of a part, or those with the word in their name or in their case.
job() {
    echo "$1 $1 1/1${2:+ with $2}"
}

# Test classes of the client that take minutes: bots that play for days or press everything.
LONG_CLASSES='Campaign|Calendar|Walk|Monkey'

# A new process spends its first ten seconds on compiling the game's code, so the many short classes share a few.
SHORT_JOBS=8

# There are hundreds of samples, and each opens a game of its own.
SAMPLE_JOBS=5

# A process holds one app at a time, so the client's tests are shared out: a job for each long class, some for the samples, and
# some for all others.
client_jobs() {
    local class long short share some named=ShotTests
    rm -rf artifacts/reached
    long=$(test_classes tests/Client | grep -E "$LONG_CLASSES")
    short=$(test_classes tests/Client | grep -vE "$LONG_CLASSES|^$named$")
    for class in $long; do
        echo "Client.$class Client 1/1 of $class"
        named+=" $class"
    done
    for share in $(seq 2 "$SHORT_JOBS"); do
        some=$(sed -n "$share~${SHORT_JOBS}p" <<<"$short" | paste -sd ' ')
        echo "Client$share Client 1/1 of $some"
        named+=" $some"
    done
    # The first of them takes whatever no other job names, so no test is left out.
    echo "Client1 Client 1/1 but $named"
    # Equally long and not very, they fill the last gaps.
    for share in $(seq "$SAMPLE_JOBS"); do
        echo "Client.Samples$share Client $share/$SAMPLE_JOBS of ShotTests"
    done
}

# test_classes FOLDER...
test_classes() {
    find "$@" -name '*.cs' -exec sed -nE 's/^public (sealed |partial )*class ([A-Za-z0-9_]+Tests)([^A-Za-z0-9_].*)?$/\2/p' {} + | sort -u
}

# Where the tests' saves go: the service waits for the disk at each call, so into memory, if that has a gigabyte to spare.
make_scratch() {
    local free
    free=$(df --output=avail /dev/shm 2>/dev/null | tail -n 1)
    if [ "${free:-0}" -gt 1000000 ]; then mktemp -d -p /dev/shm morv-XXXXXX; else mktemp -d; fi
}

# run_jobs [CHECK]: runs the jobs on standard input, and fails if a test does or a job has none. The check comes last, and counts as one more test.
run_jobs() {
    local jobs name passed=0 failed=0 good bad
    jobs=$(cat)
    mkdir -p artifacts/logs
    TMPDIR=$(make_scratch)
    export TMPDIR
    trap 'rm -rf "$TMPDIR"' EXIT
    export -f run_job
    xargs -P "$MORV_JOBS" -L 1 bash -c 'run_job "$@"' run_job <<<"$jobs"
    while read -r name _; do
        read -r good bad <"artifacts/logs/$name.tally"
        [ "$bad" = 0 ] || cat "artifacts/logs/$name.log"
        passed=$((passed + good)) failed=$((failed + bad))
    done <<<"$jobs"
    if [ -n "${1:-}" ]; then
        if "$1"; then passed=$((passed + 1)); else failed=$((failed + 1)); fi
    fi
    echo "$passed passed, $failed failed"
    [ $failed = 0 ]
}

# run_job NAME PART SHARE [WHICH]
run_job() {
    local log="artifacts/logs/$1.log" status=0 good bad yields=5
    # The journey takes the longest, and waits for one frame after the other: all others let it go first.
    [ "$2" != Journey ] || yields=0
    # Without the guard on compiled code a process of tests, which mostly compiles, is done in seven eighths of the time.
    # Its garbage is collected after 64 MB instead of 8, and by no thread beside it: that saves up to a tenth more.
    # As much again is saved by not watching which code runs often: no process lives long enough to gain by that.
    # A thread without work goes to sleep at once: the processor has other jobs for it.
    DOTNET_EnableWriteXorExecute=0 DOTNET_GCgen0size=0x4000000 DOTNET_gcConcurrent=0 DOTNET_TieredPGO=0 \
        DOTNET_ThreadPool_UnfairSemaphoreSpinLimit=0 MORV_TEST_SHARE=$3 \
        nice -n "$yields" "artifacts/bin/$2.Tests/release/$2.Tests" run "${@:4}" >"$log" 2>&1 </dev/null || status=$?
    read -r good bad < <(sed -nE 's/^([0-9]+) passed, ([0-9]+) failed$/\1 \2/p' "$log") || true
    good=${good:-0} bad=${bad:-0}
    # A program that crashed has counted nothing, and a word that no test holds is a slip of the finger.
    if [ "$bad" = 0 ] && { [ $status != 0 ] || [ "$good" = 0 ]; }; then
        bad=1
    fi
    echo "$good $bad" >"artifacts/logs/$1.tally"
    echo "$1: $good good, $bad bad, $SECONDS s"
}

# Once all tests of the client have run: names the screens that none of them has reached by clicks, as a player would, and fails if there are any.
name_unreached() {
    artifacts/bin/Client.Tests/release/Client.Tests unreached
}
