using System.Diagnostics;
using Desktop;

namespace MORV.Tests;

/// <summary>Plays in a real window at a player's pace, and records and measures what the sound device would get. Takes seven minutes.</summary>
internal sealed class SoundBenchmark : IBenchmark
{
    private const string SUMMARY = "CombatSummaryUI/m_back";

    /// <summary>
    /// The sounds that were played, with their position in the recording and the game's time, which runs more slowly on a busy machine.
    /// </summary>
    private readonly List<(string Name, double At, double GameTime)> m_played = [];

    /// <summary>The controls that made no sound when they were clicked.</summary>
    private readonly List<string> m_silentClicks = [];

    private readonly Stopwatch m_sinceFrame = new();
    private Recording m_recording = null!;
    private int m_clicks;

    public void Run()
    {
        m_recording = new(Path.Combine(Repository.Artifacts, "sound.f32"));
        using var game = new GameRig(data => new(new Window("MORV", 640, 360), Repository.Content, data), logIn: false);
        Mixer.Played += name => m_played.Add((name, m_recording.Now, Clock.Now));
        game.Launch();

        MeasureEffects();
        MeasureAllTogether();
        MeasureMusic();
        MeasureLoop("room", seconds: 26, sounds: true);
        AudioManager.StartMusic("title");
        MeasureLoop("music", seconds: 190, sounds: false);

        Mute(sounds: true, music: true);
        var muted = Hear(() => PlayUntil(Reflexes.THROW));
        Figures.Print("sound-muted-peak", m_recording.Samples(muted.From, muted.To).Max(MathF.Abs));
    }

    /// <summary>
    /// Plays from the title to the end of the first battle without music, and measures the loudest moment of each sound, and the pauses.
    /// </summary>
    private void MeasureEffects()
    {
        Mute(sounds: false, music: true);
        m_played.Clear();
        var room = Hear(() => Wait(2));
        Figures.Print("sound-room", Median(m_recording.Levels(room.From, room.To)), "dB");
        PlayUntil(Reflexes.AUTO_PLAY);
        var battle = Hear(Fight);
        Wait(1);

        foreach (var sound in m_played.GroupBy(played => played.Name, played => played.At).OrderBy(sound => sound.Key))
            Figures.Print($"sound-effect-{sound.Key}", Median([.. sound.Select(at => m_recording.Levels(at, at + 0.7).Max())]), "dB");
        var times = m_played.Where(played => played.At >= battle.From && played.At <= battle.To).Select(played => played.GameTime).ToList();
        Figures.Print("sound-battle-longest-pause", times.Zip(times.Skip(1), (one, next) => next - one).Max(), "s");
    }

    private void MeasureAllTogether()
    {
        Mute(sounds: false, music: false);
        var heard = Hear(() =>
        {
            PlayUntil(Reflexes.THROW);
            PlayUntil(Reflexes.SPEED);
            Click(UiDriver.Look().Control(Reflexes.SPEED)!.Value);
            Click(UiDriver.Look().Control(Reflexes.SPEED)!.Value);
            WatchUntil(SUMMARY);
        });
        var samples = m_recording.Samples(heard.From, heard.To);
        Figures.Print("sound-peak", Recording.Decibels(samples.Max(MathF.Abs)), "dB");
        Figures.Print("sound-samples-at-the-limit", samples.Count(sample => MathF.Abs(sample) > 0.83f));
        Figures.Print("sound-clicks", m_clicks);
        Figures.Print("sound-clicks-unheard", m_silentClicks.Count);
        foreach (var control in m_silentClicks)
            Console.WriteLine($"sound-click-unheard: {control}");
    }

    private void MeasureMusic()
    {
        Mute(sounds: true, music: false);
        foreach (var playlist in (string[])["title", "hub", "board", "battle"])
        {
            AudioManager.StartMusic(playlist);
            Wait(2);
            var heard = Hear(() => Wait(10));
            var levels = m_recording.Levels(heard.From, heard.To);
            Figures.Print($"sound-music-{playlist}", Median(levels), "dB");
            Figures.Print($"sound-music-{playlist}-loudest", levels.Max(), "dB");
        }
    }

    /// <summary>Records for longer than the loop lasts. A gap would show as a run of silent samples, a click as a sudden jump.</summary>
    private void MeasureLoop(string name, float seconds, bool sounds)
    {
        Mute(sounds: !sounds, music: sounds);
        var heard = Hear(() => Wait(seconds));
        var left = m_recording.Samples(heard.From, heard.To).Where((_, i) => i % 2 == 0).ToList();
        var run = 0;
        var longest = 0;
        foreach (var sample in left)
            longest = Math.Max(longest, run = sample == 0 ? run + 1 : 0);
        Figures.Print($"sound-loop-{name}-longest-gap", longest * 1000.0 / Recording.RATE, "ms");
        Figures.Print($"sound-loop-{name}-steepest-step", left.Zip(left.Skip(1), (one, next) => MathF.Abs(next - one)).Max());
    }

    private static double Median(List<double> values) => values.Order().ElementAt(values.Count / 2);

    /// <summary>Does the same as the options screen.</summary>
    private void Mute(bool sounds, bool music)
    {
        SaveDataManager.Instance.ApplySound(new() { MuteSound = sounds, MuteMusic = music });
        Wait(0.5f);
    }

    private (double From, double To) Hear(Action meanwhile)
    {
        var from = m_recording.Now;
        meanwhile();
        return (from, m_recording.Now);
    }

    private void Fight()
    {
        Click(UiDriver.Look().Control(Reflexes.AUTO_PLAY)!.Value);
        WatchUntil(SUMMARY);
    }

    private void PlayUntil(string path)
    {
        for (var screen = UiDriver.Look(); screen.Control(path) is null; screen = UiDriver.Look())
        {
            if (Reflexes.Next(screen) is { } control && IsStill(control))
                Click(control);
            Wait(0.4f);
        }
    }

    /// <summary>While a card is turning, its button moves along. After a long frame, a click would miss it.</summary>
    private bool IsStill(VisibleElement control)
    {
        Frame();
        return UiDriver.Look().Contains(control);
    }

    private void WatchUntil(string path)
    {
        while (UiDriver.Look().Control(path) is null)
            Wait(0.4f);
    }

    private void Click(VisibleElement control)
    {
        var before = m_played.Count;
        Input.Feed(new(Key.Mouse0, true, control.Middle));
        Input.Feed(new(Key.Mouse0, false, control.Middle));
        for (var frame = 0; frame < 3; frame++)
            Frame();
        m_clicks++;
        if (m_played.Count == before)
            m_silentClicks.Add(control.Path);
        Wait(0.4f);
    }

    private void Wait(float seconds)
    {
        for (var end = m_recording.Now + seconds; m_recording.Now < end;)
            Frame();
    }

    private void Frame()
    {
        var seconds = (float)m_sinceFrame.Elapsed.TotalSeconds;
        m_sinceFrame.Restart();
        App.Current.Frame(seconds);
    }
}
