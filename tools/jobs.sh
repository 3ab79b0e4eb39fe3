# Used by ./test: runs tests in several processes at once.
# A job is one line, "NAME PART SHARE [WHICH]". It runs the tests of PART, which must be built: all, or those that WHICH selects (tests/TestRun.cs
# explains how). With the SHARE 2/4 it opens only the second of every four samples. Its log is artifacts/logs/NAME.log.
export MORV_JOBS=${MORV_JOBS:-$(getconf _NPROCESSORS_ONLN)}
[[ $MORV_JOBS =~ ^[1-9][0-9]*$ ]] || { echo "MORV_JOBS must be a whole number, at least 1." >&2; exit 2; }

# job PART [WORD]: prints the job for all tests of a part, or for those with the word in their name or test case.
job() {
    echo "$1 $1 1/1${2:+ with $2}"
}

# The client's test classes that take minutes: bots that play for days of game time, or press everything.
LONG_CLASSES='Campaign|Calendar|Walk|Monkey'

# How many processes the many short classes share. Each new process spends its first ten seconds compiling the game's code.
SHORT_JOBS=8

# How many processes share the samples of ./test shots. There are hundreds, and each opens a game of its own.
SAMPLE_JOBS=5

# A process can run only one app at a time, so the client's tests are divided among several: one job for each long class, some for the
# samples, and some for all others.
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
    # The first of them runs every class that no other job names, so no test is left out.
    echo "Client1 Client 1/1 but $named"
    # These jobs come last: they are short and equally long, so they fill the gaps at the end.
    for share in $(seq "$SAMPLE_JOBS"); do
        echo "Client.Samples$share Client $share/$SAMPLE_JOBS of ShotTests"
    done
}

# test_classes FOLDER...: prints the names of all test classes in these folders.
test_classes() {
    find "$@" -name '*.cs' -exec sed -nE 's/^public (sealed |partial )*class ([A-Za-z0-9_]+Tests)([^A-Za-z0-9_].*)?$/\2/p' {} + | sort -u
}

# Creates the folder for the tests' saves. It is in memory if there is a gigabyte to spare, because the service waits for the disk at each call.
make_scratch() {
    local free
    free=$(df --output=avail /dev/shm 2>/dev/null | tail -n 1)
    if [ "${free:-0}" -gt 1000000 ]; then mktemp -d -p /dev/shm morv-XXXXXX; else mktemp -d; fi
}

# run_jobs [CHECK]: runs the jobs from standard input. Fails if a test fails, or if a job finds no tests. CHECK runs last, and counts as one more test.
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
        read -r good bad _ <"artifacts/logs/$name.tally"
        [ "$bad" = 0 ] || show_failures "$name"
        # If nothing else was selected, the reasons say how to run these tests.
        [ "$good $bad" != "0 0" ] || grep '^Skipped: ' "artifacts/logs/$name.log"
        passed=$((passed + good)) failed=$((failed + bad))
    done <<<"$jobs"
    if [ -n "${1:-}" ]; then
        if "$1"; then passed=$((passed + 1)); else failed=$((failed + 1)); fi
    fi
    echo "$passed passed, $failed failed"
    [ $failed = 0 ]
}

# show_failures NAME: prints the failed tests of a job. The log also has the errors that passing tests expect, often hundreds of lines.
show_failures() {
    local log="artifacts/logs/$1.log"
    sed -n '/^Failed: /,/^$/p' "$log"
    # A program that ended before its tests says why in its last lines.
    tail -n 1 "$log" | grep -q '^[0-9]* passed, [1-9][0-9]* failed,' || tail -n 30 "$log"
    printf 'The whole log is %s\n\n' "$log"
}

# run_job NAME PART SHARE [WHICH]: runs one job, and writes its log and its result.
run_job() {
    local log="artifacts/logs/$1.log" status=0 good bad skipped yields=5
    # The journey takes the longest, because it waits for each frame. So all other jobs have a lower priority.
    [ "$2" != Journey ] || yields=0
    # These settings make the tests faster, because a test process mostly compiles:
    # - No write protection for compiled code: saves an eighth of the time.
    # - Garbage collection after 64 MB instead of 8, without a background thread: saves up to another tenth.
    # - No profiling of busy code: saves as much again, because no process lives long enough to gain from it.
    # - Idle threads sleep at once, because other jobs need the processor.
    DOTNET_EnableWriteXorExecute=0 DOTNET_GCgen0size=0x4000000 DOTNET_gcConcurrent=0 DOTNET_TieredPGO=0 \
        DOTNET_ThreadPool_UnfairSemaphoreSpinLimit=0 MORV_TEST_SHARE=$3 \
        nice -n "$yields" "artifacts/bin/$2.Tests/release/$2.Tests" run "${@:4}" >"$log" 2>&1 </dev/null || status=$?
    read -r good bad skipped < <(sed -nE 's/^([0-9]+) passed, ([0-9]+) failed, ([0-9]+) skipped$/\1 \2 \3/p' "$log") || true
    good=${good:-0} bad=${bad:-0} skipped=${skipped:-0}
    # A program that crashed hasn't counted its failures. If no test was found, the word was probably mistyped.
    if [ "$bad" = 0 ] && { [ $status != 0 ] || [ "$good $skipped" = "0 0" ]; }; then
        bad=1
    fi
    echo "$good $bad $skipped" >"artifacts/logs/$1.tally"
    echo "$1: $good passed, $bad failed, $SECONDS s"
}

# Runs after all tests of the client. Names the screens that no test has reached by clicking, as a player would, and fails if there are any.
name_unreached() {
    artifacts/bin/Client.Tests/release/Client.Tests unreached
}
