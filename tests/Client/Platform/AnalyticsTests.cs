using Newtonsoft.Json.Linq;
using Platform.Login;
using Platform.Reporting;

namespace MORV.Tests;

public sealed class AnalyticsTests : IDisposable
{
    private const string BATCH = ServerConnection.CALL, SAMPLE = AnalyticsReporting.GOAL_CATEGORY_RESET;

    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Every_event_is_stored_once_despite_lost_answers_and_quitting_and_events_from_other_threads()
    {
        m_game.App.Run(Queue.SUBMIT_INTERVAL + 1);
        m_game.Web.LoseAnswers(BATCH, 1);
        Analytics.Instance.LogEvent(SAMPLE, "lost on the way back");
        m_game.App.Run(2 * Queue.SUBMIT_INTERVAL);
        Parallel.For(0, 30, number => Analytics.Instance.LogEventFromAnyThread(SAMPLE, $"thread {number:00}"));
        m_game.App.Run(Queue.SUBMIT_INTERVAL + 1);
        Analytics.Instance.LogEvent(SAMPLE, "just before the end");
        m_game.Restart();
        m_game.App.Run(Queue.SUBMIT_INTERVAL + 1);

        var stored = Stored();
        Assert.Equal(
            ["just before the end", "lost on the way back", .. Enumerable.Range(0, 30).Select(number => $"thread {number:00}")],
            stored.Where(row => row.EventType == SAMPLE).Select(row => (string)JObject.Parse(row.EventData)["category"]!).Order());
        Assert.Equal(stored.Count, stored.Select(row => (row.TimeStamp, row.Sequence, row.EventType, row.EventData)).Distinct().Count());
        Assert.Contains(stored, row => row.EventType == Queue.OFFLINE_EVENT);
        Assert.DoesNotContain(File.ReadAllText(Path.Combine(m_game.Folder, "DeviceID")), string.Concat(stored.Select(row => row.EventData)));
    }

    [Fact]
    public void An_exception_is_reported_within_a_second()
    {
        m_game.App.Run(1);
        m_game.App.Post(() => throw new InvalidOperationException("a test's own"));
        m_game.App.Run(1);

        Assert.Contains(Stored(), row => row.EventType == Analytics.GAMEPLAY_EXCEPTION && row.EventData.Contains("a test's own"));
        m_game.App.Errors.Clear();
    }

    [Fact]
    public void Stored_events_are_sent_first_and_between_two_markers()
    {
        var queue = NewQueue();
        new BackupFile().Save([.. Enumerable.Range(5, 3).Select(number =>
            new Event(SAMPLE, [], number, Event.EventSource.InitialCreation, $"{number}000"))]);
        queue.AddEvent(SAMPLE, "a");
        queue.AddEvent(SAMPLE, "b");
        queue.RestoreBackup();

        var batch = queue.GetBatch();

        Assert.Equal(5, batch.m_originalBatch.Count);
        Assert.Equal(
            ["0 5 5000", "5 5000", "6 6000", "7 7000", "1 7 7000", "new", "new"],
            batch.m_submissionBatch.Select(it => it switch
            {
                { FormatType: Queue.OFFLINE_EVENT } => $"{it.JsonData!["events_now_live"]} {it.SequenceId} {it.TimeStamp}",
                { Source: Event.EventSource.BackupFile } => $"{it.SequenceId} {it.TimeStamp}",
                _ => "new",
            }));
    }

    [Fact]
    public void At_most_25_events_are_sent_at_once_and_they_are_numbered_consecutively()
    {
        LoginIDs.CID = "new-player";
        var queue = NewQueue();
        for (var count = 0; count < 30; count++)
            queue.AddEvent(SAMPLE, $"{count}");

        List<Event>[] sent = [[.. queue.GetBatch().m_submissionBatch], [.. queue.GetBatch().m_submissionBatch]];

        Assert.Equal([25, 5], sent.Select(batch => batch.Count));
        Assert.Equal(Enumerable.Range(1, 30), sent.SelectMany(batch => batch).Select(it => it.SequenceId));
    }

    [Theory]
    [InlineData(1_048_000, 575, true)]
    [InlineData(1_048_000, 576, false)]
    public void The_file_of_stored_events_stays_below_a_mebibyte(int held, int added, bool isKept)
    {
        File.WriteAllBytes(BackupFile.BackupFilePath, new byte[held]);
        var it = new Event("X", new() { ["a"] = "" }, 1, Event.EventSource.InitialCreation, "1");
        it.JsonData!["a"] = new string('a', added - $"{it}\n".Length);

        Assert.Equal(isKept, new BackupFile().Save([it]));
        File.Delete(BackupFile.BackupFilePath);
    }

    [Theory]
    [InlineData("""v4;17;COMBAT;12;{"a":"b;c"}""", """17 COMBAT 12 {"a":"b;c"}""")]
    [InlineData("""v4;17;COMBAT;x;{"a":"2030-01-01T00:00:00"}""", """17 COMBAT 0 {"a":"2030-01-01T00:00:00"}""")]
    [InlineData("""v3;17;COMBAT;{"a":1}""", """17 COMBAT 0 {"a":1}""")]
    [InlineData("""17;COMBAT;{"COMBAT":{"a":1}}""", """17 COMBAT 0 {"a":1}""")]
    [InlineData("""{"event_type":"COMBAT","a":1}""", """now COMBAT 0 {"a":1}""")]
    [InlineData("""v5;17;COMBAT;12;{}""", null)]
    [InlineData("v4;17;COMBAT;12", null)]
    [InlineData("v4;17;COMBAT;12;{", null)]
    [InlineData("""{"event_type":{}}""", null)]
    [InlineData("", null)]
    public void Lines_written_by_any_older_version_can_be_read(string line, string? read)
    {
        var it = EventSerializer.FromString(line);

        Assert.Equal(read, it is null
            ? null
            : $"{(it.TimeStamp.Length > 2 ? "now" : it.TimeStamp)} {it.FormatType} {it.SequenceId} {EventSerializer.GetJsonDataString(it)}");
    }

    [Theory]
    [InlineData("varchar(16)", "abcdefghijklmnopqrst", "abcdefghijklmnop")]
    [InlineData("varchar(16)", "€€€€€€€€", "€€€€€")]
    [InlineData("INTEGER", "12", 12L)]
    [InlineData("integer", true, 1L)]
    [InlineData("BIGINT", -1, "-1")] // a value that doesn't fit is reported as text
    public void A_value_is_converted_to_the_type_of_its_field(string typeName, object value, object told)
    {
        var (type, limit) = EventFormats.GetType(typeName);
        var data = Event.Create("X", 1, [new("a", type, limit)], [value]).JsonData!["a"]!;

        Assert.Equal(told, data.Type == JTokenType.Integer ? (long)data : (string?)data);
    }

    [Fact]
    public void A_measured_time_excludes_the_time_for_which_the_window_was_minimised()
    {
        var heard = new Recorder();
        CoreManagers.Register<IAnalyticsService>(heard);
        var timing = TimeTracking.Instance;

        timing.TriggerBeginEvent("Load", null, null);
        timing.TriggerBeginEvent("Load", "", null);
        timing.TriggerEndEvent("Other", "", null);
        m_game.App.SetPaused(true);
        m_game.App.Run(20, 1);
        timing.TriggerBeginEvent("Begun while minimised", "", null);
        timing.TriggerBeginEvent("Only while minimised", "", null);
        m_game.App.Run(10, 1);
        timing.TriggerEndEvent("Only while minimised", "", null);
        m_game.App.SetPaused(false);
        m_game.App.Run(10, 1);
        timing.TriggerEndEvent("Begun while minimised", "", null);
        timing.TriggerEndEvent("Load", "", null);
        timing.SendGameStartedEvent([]);

        Assert.Equal(3, heard.Events.Count(it => it.Name == TimeTracking.TIME_BEGIN_EVENT));
        Assert.Equal(
            ["Only while minimised 0 10", "Begun while minimised 10 10", "Load 10 30"],
            heard.Events.Where(it => it.Name.EndsWith("END")).Select(it => $"{it.Values[2]} {it.Values[5]:0} {it.Values[6]:0}"));
    }

    [Fact]
    public void A_battle_reports_its_start_its_end_and_all_its_fighters()
    {
        var heard = new Recorder();
        CoreManagers.Register<IAnalyticsService>(heard);
        SaveDataManager.Instance.SetPlaySpeed(CombatPlaySpeed.TwoX);
        var battle = new SampleBattle(m_game, 12, "pip-cinderbrush", 1, "lint lint").Enter();
        battle.AwaitChoice();
        battle.Combat.SetCombatSpeed(CombatPlaySpeed.FourX);
        battle.Combat.SetCombatSpeed(CombatPlaySpeed.OneX);
        battle.Combat.CSRWinCombat();
        m_game.RunUntil(() => heard.Events.Exists(it => it.Name == AnalyticsReporting.CHARACTER_EQUIPPED));

        var fights = heard.Events.Where(it => it.Name == AnalyticsReporting.COMBAT).Select(it => it.Values).ToList();
        Assert.Equal(["start start", "complete win"], fights.Select(values => $"{values[0]} {values[5]}"));
        Assert.Equal([2f, 4f], fights.Select(values => (float)values[11])); // the highest speed so far
        Assert.Equal((1, 0, 1), ((int)fights[^1][6], (int)fights[^1][16], (int)fights[^1][18]));
        Assert.True((float)fights[^1][9] > 0 && (int)fights[^1][4] > 0 && (int)fights[^1][14] > 0);
        Assert.Equal(2, heard.Events.Count(it => it.Name == AnalyticsReporting.CHARACTER_EQUIPPED)); // identical foes are reported only once
        var formats = new EventFormats();
        formats.LoadAllFormats(EventFormats.GetAllFormatFiles());
        Assert.All(heard.Events, it => Assert.True(formats.VerifyEvent(it.Name, it.Values)));
    }

    [Fact]
    public void A_click_event_names_its_screen()
    {
        var heard = new Recorder();
        CoreManagers.Register<IAnalyticsService>(heard);
        m_game.Enter(new HomePhase());

        m_game.Click("HomeUI/heroes");

        var click = Assert.Single(heard.Events, it => it.Name == ButtonAnalyticTrigger.BUTTON_CLICK);
        Assert.Equal(TestContent.Id("screens/Home/HomeUI"), click.Values[2]);
    }

    private static Queue NewQueue()
    {
        var formats = new EventFormats();
        formats.LoadAllFormats(EventFormats.GetAllFormatFiles());
        var queue = new SceneObject("queue").Add<Queue>();
        queue.InitFormats(formats);
        return queue;
    }

    private List<FlexEventRow> Stored() => m_game.Service.Query(database => database.Table<FlexEventRow>().ToList());

    private sealed class Recorder : IAnalyticsService
    {
        public List<(string Name, object[] Values)> Events { get; } = [];

        public void Init()
        {
        }

        public void LogEvent(string name, params object[] values) => Events.Add((name, values));
    }
}
