using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using Xunit.Abstractions;
using Xunit.Sdk;

/// <summary>
/// Runs a project's tests within its own program, for <c>./test</c>. <c>dotnet test</c> and editors run the same tests, but each time they
/// start three more programs and list all tests first, which took seven seconds of processor time per job.
/// </summary>
internal sealed class TestRun : LongLivedMarshalByRefObject, IMessageSink
{
    private static readonly TimeSpan sm_patience = TimeSpan.FromMinutes(10);
    private static readonly string[] sm_plumbing = ["at Xunit.", "at System.Reflection.", "at System.RuntimeMethodHandle.", "at InvokeStub_"];

    /// <summary>The original output, which tests may replace.</summary>
    private readonly TextWriter m_log = Console.Out;

    private readonly List<ITestCase> m_cases = [];
    private readonly ManualResetEventSlim m_isOver = new();
    private readonly HashSet<string> m_running = [];
    private int m_passed, m_failed, m_skipped;
    private bool m_hasMoved;

    /// <summary>Fixes culture, language and time zone, so that tests have the same results on every machine.</summary>
    [ModuleInitializer]
    internal static void LiveInOnePlace()
    {
        foreach (var (name, value) in new[] { ("LANG", "C.UTF-8"), ("LANGUAGE", null), ("LC_ALL", null), ("TZ", "UTC") })
            Environment.SetEnvironmentVariable(name, value);
        TimeZoneInfo.ClearCachedData();
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
    }

    private TestRun() => AppDomain.CurrentDomain.UnhandledException += (_, _) => m_log.WriteLine($"Crashed. {UnderWay}");

    /// <param name="arguments">
    /// <c>run</c> runs all tests, <c>run with WORD</c> those whose name or case contains the word, <c>run of CLASS...</c> those of these
    /// classes, and <c>run but CLASS...</c> those of all others.
    /// </param>
    public static int Main(string[] arguments)
    {
        // Exits even if tests have left threads behind.
        Environment.Exit(new TestRun().Run([.. arguments.Skip(1)]) ? 0 : 1);
        return 0;
    }

    public bool OnMessage(IMessageSinkMessage message)
    {
        lock (m_running)
        {
            switch (message)
            {
                case ITestCaseDiscoveryMessage found:
                    m_cases.Add(found.TestCase);
                    break;
                case ITestStarting starting:
                    m_running.Add(starting.Test.DisplayName);
                    break;
                case ITestPassed:
                    m_passed++;
                    break;
                case ITestSkipped skipped:
                    m_skipped++;
                    m_log.WriteLine($"Skipped: {skipped.Test.DisplayName} ({skipped.Reason})");
                    break;
                case IFailureInformation failure:
                    m_failed++;
                    m_log.WriteLine($"\nFailed: {NameOf(failure)}\n{DetailsOf(failure)}\n");
                    break;
                case ITestFinished finished:
                    m_running.Remove(finished.Test.DisplayName);
                    m_hasMoved = true;
                    break;
                case IDiscoveryCompleteMessage or ITestAssemblyFinished:
                    m_isOver.Set();
                    break;
            }
        }
        return true;
    }

    private string UnderWay => $"Still running: {string.Join(", ", m_running)}";

    private static string[] Names(ITestCase test) => [$"{test.TestMethod.TestClass.Class.Name}.{test.TestMethod.Method.Name}", test.DisplayName];

    private static string NameOf(IFailureInformation failure) => failure switch
    {
        ITestMessage test => test.Test.DisplayName,
        ITestClassMessage ofClass => ofClass.TestClass.Class.Name,
        _ => failure.GetType().Name,
    };

    /// <summary>Returns the message and the place, without empty lines, because <c>./test</c> prints a failure up to the first one.</summary>
    private static string DetailsOf(IFailureInformation failure) => string.Join('\n',
        string.Join('\n', failure.Messages.Concat(StepsTo(failure))).Split('\n', StringSplitOptions.RemoveEmptyEntries));

    /// <summary>Returns the stack trace without the frames of the test library and of reflection, which are the same for every failure.</summary>
    private static IEnumerable<string> StepsTo(IFailureInformation failure) =>
        failure.StackTraces.SelectMany(trace => trace?.Split('\n') ?? [])
            .Where(step => !sm_plumbing.Any(step.TrimStart().StartsWith));

    private bool Run(string[] which)
    {
        var assembly = Assembly.GetExecutingAssembly();
        var framework = new XunitTestFramework(this);
        using var discoverer = framework.GetDiscoverer(Reflector.Wrap(assembly));
        var options = new Options();
        // The single cases of test tables are listed in advance only to filter them by a word. Otherwise they are found when their test runs.
        options.SetValue("xunit.discovery.PreEnumerateTheories", which is ["with", ..]);
        if (which is ["of", .. var classes])
        {
            foreach (var type in assembly.GetTypes().Where(type => classes.Contains(type.Name)))
                Await(() => discoverer.Find(type.FullName!, false, this, options));
        }
        else
            Await(() => discoverer.Find(false, this, options));
        if (which is ["with", var word])
        {
            m_cases.RemoveAll(test => !Names(test).Any(name => name.Contains(word, StringComparison.OrdinalIgnoreCase)));
            if (m_cases is [])
                m_log.WriteLine($"No test has \"{word}\" in its name.");
        }
        if (which is ["but", .. var others])
            m_cases.RemoveAll(test => others.Contains(test.TestMethod.TestClass.Class.Name.Split('.')[^1]));

        using var executor = framework.GetExecutor(assembly.GetName());
        Await(() => executor.RunTests(m_cases, this, options));
        m_log.WriteLine($"\n{m_passed} passed, {m_failed} failed, {m_skipped} skipped");
        return m_failed == 0;
    }

    private void Await(Action begin)
    {
        m_isOver.Reset();
        begin();
        for (m_hasMoved = true; !m_isOver.Wait(sm_patience); m_hasMoved = false)
        {
            if (m_hasMoved)
                continue;
            m_log.WriteLine($"No test has finished for {sm_patience.TotalMinutes} minutes. {UnderWay}");
            Environment.Exit(1);
        }
    }

    private sealed class Options : LongLivedMarshalByRefObject, ITestFrameworkDiscoveryOptions, ITestFrameworkExecutionOptions
    {
        private readonly Dictionary<string, object?> m_values = [];

        public TValue GetValue<TValue>(string name) => m_values.TryGetValue(name, out var value) ? (TValue)value! : default!;

        public void SetValue<TValue>(string name, TValue value) => m_values[name] = value;
    }
}
