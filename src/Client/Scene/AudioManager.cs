namespace MORV.Client;

/// <summary>The way to all sound: effects by the names of <c>content/sounds</c>, one piece of music, and the rain under it.</summary>
[StartsWithGame(StartOrder.Audio)]
public sealed class AudioManager : MonoSingleton<AudioManager>
{
    private const int MOST_OF_A_SOUND = 4;
    private const float MUSIC_FADE = 1.2f;

    /// <summary>Loops that run under every piece.</summary>
    private static readonly string[] sm_ambience = ["rain", "lamp"];

    private readonly Dictionary<string, MusicPlayer> m_players = [];
    private string? m_music;

    public bool MuteMusic { get => Mixer.MusicMuted; set => Mixer.MusicMuted = value; }
    public bool MuteSound { get => Mixer.SoundMuted; set => Mixer.SoundMuted = value; }
    public float MusicVolume { get => Mixer.MusicVolume; set => Mixer.MusicVolume = value; }
    public float SoundVolume { get => Mixer.SoundVolume; set => Mixer.SoundVolume = value; }

    /// <summary>Plays one of the sound's takes.</summary>
    /// <returns>Null: the name is empty, or no sound has it.</returns>
    public static Voice? PlaySound(string? name, float volume = 1, float? pitch = null)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        if (!Mixer.Sets.ContainsKey(name))
            Mixer.Add(new SoundSet { Name = name, Clips = [.. Takes(name)], MostAtOnce = MOST_OF_A_SOUND });
        return Mixer.Play(name, volume, pitch);
    }

    /// <summary>Lets the present piece fade and begins this one of <c>content/music</c>; one that plays already plays on.</summary>
    public static void StartMusic(string? name)
    {
        if (string.IsNullOrEmpty(name) || Instance.m_music == name)
            return;
        StopMusic();
        Instance.m_music = name;
        Instance.Loop($"music/{name}");
        foreach (var sound in sm_ambience)
            Instance.Loop($"sounds/{sound}/1");
    }

    public static void StopMusic()
    {
        Instance.m_players.GetValueOrDefault($"music/{Instance.m_music}")?.Stop(MUSIC_FADE);
        Instance.m_music = null;
    }

    protected override void OnAppPause(bool paused)
    {
        if (paused)
            Mixer.Pause(sounds: true, music: true);
        else
            Mixer.Resume(sounds: true, music: true);
    }

    private static IEnumerable<SoundClip> Takes(string name)
    {
        for (var take = 1; Content.Load<SoundClip>($"sounds/{name}/{take}") is { } clip; take++)
            yield return clip;
    }

    /// <summary>Each loop has a player of its own, so that one can fade while the next begins.</summary>
    private void Loop(string path)
    {
        if (!m_players.TryGetValue(path, out var player))
            m_players[path] = player = new SceneObject(path, Owner).Add<MusicPlayer>();
        if (!player.IsPlaying && Content.Load<SoundClip>(path) is { } clip)
            player.Choose(new() { Name = path, Songs = { new(clip, Loops: true) } }, start: true);
    }
}
