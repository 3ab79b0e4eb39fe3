namespace Engine;

/// <summary>All current sounds and music, and how loud each of them is.</summary>
internal sealed class SoundModule : AppModule
{
    /// <summary>How quickly the music is lowered, as a fraction of its volume per second.</summary>
    private const float DuckSpeed = 4;

    static SoundModule()
    {
        foreach (var extension in (string[])["wav", "flac"]) Content.AddReader(extension, (stream, _) => SoundClip.Read(stream), onAnyThread: true);
    }

    public readonly Dictionary<string, SoundSet> Sets = [];
    public readonly List<Playlist> Playlists = [];
    public readonly Dictionary<string, float> Buses = [];
    public readonly List<Voice> Voices = [];
    public readonly List<MusicPlayer> Players = [];
    public readonly List<SoundListener> Listeners = [];
    public bool IsSilenced;
    private float m_ducked, m_unduckSpeed;

    public event Action<string, SceneObject?>? Fired;
    public event Action<string>? Played;

    public void TellPlayed(string set) => Played?.Invoke(set);

    public void Fire(string name, SceneObject? from)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(Fired)) ExceptionGuard.Call(from, () => subscriber(name, from));
    }

    public override void Animate()
    {
        var seconds = Clock.RealDelta;
        Duck(seconds);
        foreach (var voice in Voices)
        {
            if (voice.Follows is { IsDestroyed: true }) voice.Stop();
            voice.Step(seconds, Loudness(voice));
        }
        Voices.RemoveAll(voice => voice.IsDone);
        // Backwards, because a handler for the end of a song may deactivate its player.
        for (var i = Players.Count - 1; i >= 0; i--) Players[i].Step();
    }

    public override void Close()
    {
        foreach (var voice in Voices) voice.Stop();
    }

    /// <summary>Returns the volume before the voice's own fading. It can exceed 1.</summary>
    public float Loudness(Voice voice)
    {
        if (IsSilenced) return 0;
        if (voice.Set is not { } set) return Mixer.MusicMuted ? 0 : voice.Volume * Mixer.MusicVolume * (1 - m_ducked);
        return Mixer.SoundMuted ? 0 : voice.Volume * set.Volume * Buses.GetValueOrDefault(set.Bus, 1) * Mixer.SoundVolume * Distance(voice);
    }

    private void Duck(float seconds)
    {
        var ducks = 0f;
        foreach (var voice in Voices)
        {
            // A sound that can't be heard doesn't lower the music.
            if (voice.Set is not { } set || set.Ducks <= ducks || voice.IsPaused || Mixer.SoundMuted) continue;
            if (voice.Progress >= set.DucksUntil) continue;
            ducks = set.Ducks;
            m_unduckSpeed = set.Ducks / MathF.Max(set.UnduckSeconds, 0.01f);
        }
        m_ducked += Math.Clamp(ducks - m_ducked, -m_unduckSpeed * seconds, DuckSpeed * seconds);
    }

    private float Distance(Voice voice)
    {
        var near = voice.Set!.Near;
        if ((voice.Follows.OrNone()?.Position ?? voice.At) is not { } at || Listeners.Count == 0 || near <= 0) return 1;
        return near / MathF.Max(near, Vector3.Distance(at, Listeners[^1].Owner.Position));
    }
}
