using System.Text;

namespace MORV.Tests;

public sealed class LogTests
{
    [Fact]
    public void A_failing_log_sink_stops_neither_the_game_nor_the_other_sinks()
    {
        using var broken = new Sink("Broken", "Throwing", _ => throw new IOException("the disk is full"));
        var lines = new List<string>();
        using var sound = new Sink("Sound", "Throwing", lines.Add);

        LogSubSystem.Create("Throwing").Status("still here");

        Assert.Equal(["[STAT] Throwing: still here"], lines);
    }

    [Fact]
    public void One_strict_filter_silences_a_subsystem_for_every_sink()
    {
        var lines = new List<string>();
        using var open = new Sink("Open", "Filtered", lines.Add);
        using var strict = new Sink("Strict", "Filtered", _ => { });
        strict.AddFilterList("Other, Filtered", LogLevel.Error);

        LogSubSystem.Create("Filtered").Status("unheard");
        strict.RemoveFilter("Filtered");
        LogSubSystem.Create("Filtered").Status("heard");

        Assert.Equal(["[STAT] Filtered: heard"], lines);
    }

    [Fact]
    public void The_file_gets_lines_only_once_it_has_a_folder()
    {
        var folder = Directory.CreateTempSubdirectory();
        var subsystem = LogSubSystem.Create("Filed");
        using (var file = new TextFileReactor(LogLevel.None))
        {
            file.AddFilter(LogLevel.Trace, subsystem);
            file.Activate();
            subsystem.Trace("too early");
            file.SetFolder(folder.FullName);
            subsystem.Trace("in time");
        }

        var lines = File.ReadAllLines(Path.Combine(folder.FullName, "Client.log"));
        folder.Delete(recursive: true);
        Assert.Equal(2, lines.Length); // the first says whose report it is
        Assert.EndsWith("in time", lines[1]);
    }

    [Fact]
    public void An_exception_is_written_before_the_one_that_caused_it()
    {
        var lines = new List<string>();
        using var sink = new Sink("Causes", "Caused", lines.Add);

        LogSubSystem.Create("Caused").Error("no lesson", new IOException("outer", new FormatException("inner")));

        Assert.Equal(
            "[ERRO] Caused: no lesson\nSystem.IO.IOException: outer\n---- Inner exception ----System.FormatException: inner\n",
            Assert.Single(lines));
    }

    [Fact]
    public void A_stack_trace_names_the_caller_and_the_line()
    {
        var text = new StringBuilder();

        Logger.AppendStackTrace(text, new(fNeedFileInfo: true), oneLine: true, verbose: false);

        Assert.StartsWith($"{nameof(A_stack_trace_names_the_caller_and_the_line)} (at LogTests.cs:", text.ToString());
    }

    [Fact]
    public void An_error_is_logged_with_its_type_and_kept_over_the_next_start_without_secrets()
    {
        var folder = Directory.CreateTempSubdirectory();
        var subsystem = LogSubSystem.Create("Faulty");
        foreach (var start in new[] { "first", "second" })
        {
            using var file = new TextFileReactor(LogLevel.None);
            file.AddFilter(LogLevel.Error, subsystem);
            file.Activate();
            file.SetFolder(folder.FullName);
            subsystem.Error($"The {start} start lacks ZL-MORV2-BLANK-CASTER", new InvalidDataException("""at http://127.0.0.1:4000/kQ7_x0aB-93hfPz2LmNwqR: {"code":"WICK-42"}"""));
        }

        var before = File.ReadAllText(Path.Combine(folder.FullName, "Client.before.log"));
        var now = File.ReadAllText(Path.Combine(folder.FullName, "Client.log"));
        folder.Delete(recursive: true);
        Assert.Contains("The second start lacks ZL-MORV2-BLANK-CASTER", now);
        Assert.Matches("(?s)The first start.*InvalidDataException: at http://127.0.0.1:4000/", before);
        Assert.DoesNotMatch("kQ7|WICK|second", before);
    }

    [Fact]
    public void A_full_log_still_has_the_first_and_the_last_lines_of_the_session()
    {
        var folder = Directory.CreateTempSubdirectory();
        var path = Path.Combine(folder.FullName, "Full.log");
        var log = new HardCopyLog(path);
        var sameError = new string('x', 1000);
        log.WriteLine("it begins");
        for (var frame = 0; frame < 10_000; frame++)
            log.WriteLine($"{frame} {sameError}");
        log.WriteLine("it has crashed");
        log.Close();

        var lines = File.ReadAllLines(path);
        folder.Delete(recursive: true);
        Assert.Equal(("it begins", "it has crashed"), (lines[1], lines[^1]));
        Assert.Single(lines, line => line.Contains("left out"));
        Assert.Equal("9999", lines[^2].Split(' ')[0]);
        Assert.InRange(lines.Length, 3000, 4100);
    }

    internal sealed class Sink : log.Reactor
    {
        private readonly string m_subsystem;
        private readonly Action<string> m_write;

        public Sink(string name, string subsystem, Action<string> write) : base(name, LogLevel.Status)
        {
            m_subsystem = subsystem;
            m_write = write;
            Activate();
        }

        public override void Write(LogRecord record)
        {
            if (record.Subsystem == m_subsystem)
                m_write(record.Line);
        }
    }
}
