namespace MORV.Client;

/// <summary>Controls all sound: the effects, by their names in <c>content/sounds</c>, the music and the listener.</summary>
[StartsWithGame(StartOrder.Audio)]
public sealed partial class AudioManager : MonoSingleton<AudioManager>
{
    [PublicAPI] public const string BUTTON_EVENT_HANDLER = nameof(ButtonClickSound);

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("AUDIO");

    private readonly List<SoundRequest> m_frameSounds = [], m_pendingSounds = [];
    private AudioSystemSettings m_settings = new();
    private long m_frame;
    private bool m_initialSetup;

    /// <summary>Null while the game is shutting down, because closing screens still try to play their sounds.</summary>
    public static AudioManager? OrNone => ShuttingDown ? null : Instance;

    public bool MuteMusic { get => Mixer.MusicMuted; set => Mixer.MusicMuted = value; }
    public bool MuteSound { get => Mixer.SoundMuted; set => Mixer.SoundMuted = value; }
    public float MusicVolume { get => Mixer.MusicVolume; set => Mixer.MusicVolume = value; }
    public float SoundVolume { get => Mixer.SoundVolume; set => Mixer.SoundVolume = value; }

    /// <summary>The sounds that were started in this frame.</summary>
    private List<SoundRequest> FrameSounds
    {
        get
        {
            if (m_frame != Clock.Frame)
                m_frameSounds.Clear();
            m_frame = Clock.Frame;
            return m_frameSounds;
        }
    }

    /// <summary>A shorthand for playing a sound of the global bank. An empty name plays nothing.</summary>
    public static void PlaySound(string? name, float volume = 1, float? pitch = null, ClipFinishedCallback? onClipFinished = null) =>
        OrNone?.Play(name ?? "", tid.NULL, volume, pitch, onClipFinished);

    /// <returns>Null if the object isn't a button.</returns>
    public static ButtonClickSound? GetButtonEventHandler(SceneObject? button) => button.OrNone()?.Get<CoreButton>()?.ClickSound;

    /// <summary>Switches the click sound of a button on or off.</summary>
    [PublicAPI]
    public static void EnableButtonEventHandler(SceneObject? button, bool enable) => GetButtonEventHandler(button)?.Enabled = enable;

    /// <summary>Plays one of the sound's takes.</summary>
    /// <param name="bankID">The bank to load it from, or 0 if its bank is already loaded.</param>
    /// <param name="onClipFinished">Also called if there was nothing to hear, or if the sound was stopped.</param>
    public void Play(string group, int bankID = tid.NULL, float volume = 1, float? pitch = null,
        ClipFinishedCallback? onClipFinished = null) =>
        Play(new SoundRequest(group, bankID, volume, pitch, onClipFinished));

    /// <summary>Plays a sound that follows the host. Without a host, only the callback is called.</summary>
    [PublicAPI]
    public void Play(Component? host, string group, int bankID = tid.NULL, float volume = 1, float? pitch = null,
        ClipFinishedCallback? onClipFinished = null) =>
        Play(host.OrNone()?.Owner, group, bankID, volume, pitch, onClipFinished);

    /// <summary>Plays a sound that follows the host. Without a host, only the callback is called.</summary>
    public void Play(SceneObject? host, string group, int bankID = tid.NULL, float volume = 1, float? pitch = null,
        ClipFinishedCallback? onClipFinished = null)
    {
        if (host.Alive())
            Play(new SoundRequest(group, bankID, volume, pitch, onClipFinished) { Object = host });
        else
            onClipFinished?.Invoke(null, group);
    }

    [PublicAPI]
    public void Play(Vector3 position, string group, int bankID = tid.NULL, float volume = 1, float? pitch = null,
        ClipFinishedCallback? onClipFinished = null) =>
        Play(new SoundRequest(group, bankID, volume, pitch, onClipFinished) { Position = position });

    /// <param name="host">Null to stop the sound wherever it plays.</param>
    /// <param name="group">Empty to stop all sounds that follow the host, without fading.</param>
    public void Stop(SceneObject? host, string group, float fadeTime = 1)
    {
        if (m_pendingSounds.RemoveAll(IsMeant) > 0)
            return;
        // A sound that was started in this frame hasn't been heard yet, so it stops without fading.
        var fades = group != "" && !FrameSounds.Exists(IsMeant);
        Mixer.Stop(group == "" ? null : group, host, fades ? fadeTime : 0);

        bool IsMeant(SoundRequest request) => request.Object == host && request.Group == group;
    }

    /// <summary>Returns how many seconds the sound's first take lasts, at the sound's pitch.</summary>
    public float GetClipLength(string group, int bankID = tid.NULL)
    {
        Preload(group, bankID);
        return Mixer.Sets.GetValueOrDefault(group) is { Clips: [var first, ..], Pitch: not 0 } set ? first.Length / MathF.Abs(set.Pitch) : 0;
    }

    /// <summary>Announces that something has happened. The loaded banks define which sound that plays.</summary>
    public void FireEvent(string? eventName, SceneObject? origin = null)
    {
        if (!string.IsNullOrEmpty(eventName))
            Mixer.Fire(eventName, origin ?? Owner);
    }

    [PublicAPI]
    public void FadeOutEverything(float fadeTime = 1)
    {
        foreach (var group in Mixer.Sets.Keys)
            Mixer.Stop(group, fade: fadeTime);
        foreach (var controller in Mixer.MusicPlayers)
            controller.Stop(fadeTime);
    }

    [PublicAPI]
    public void Pause(bool sounds, bool music) => Mixer.Pause(sounds, music);

    [PublicAPI]
    public void Resume(bool sounds, bool music) => Mixer.Resume(sounds, music);

    protected override void OnCreateInstance()
    {
        if (AssetFactory.Instance.LoadAsset<AudioSystemSettings>(AudioSystemSettings.PATH) is { } settings)
            m_settings = settings;
        else
            sm_log.Warning($"there is no \"{AudioSystemSettings.PATH}\", so there will be no music");
        var controller = new SceneObject("Music", Owner).Add<MusicPlayer>();
        controller.CrossFade = m_settings.m_musicFade;
        controller.Volume = m_settings.m_musicLevel;
    }

    protected override void OnActivated()
    {
        Listen(typeof(Scene), nameof(Scene.Loaded), OnSceneLoaded);
        Listen(typeof(Mixer), nameof(Mixer.Fired), OnEventFired);
        Listen(typeof(Ui), nameof(Ui.Clicked), OnClicked);
    }

    protected override void OnStarted() => EnsureSetUp();

    // The game continues in a minimised window, so its sounds do too, but silently.
    protected override void OnAppPause(bool paused) => Mixer.IsSilenced = paused;

    protected override void OnAppQuit() => Mixer.IsSilenced = true;

    /// <summary>Plays a default sound for a clicked control that hasn't made a sound of its own.</summary>
    private void OnClicked(SceneObject clicked)
    {
        if (FrameSounds.Count == 0 && clicked.Get<Control>() is (Toggle or Button and not CoreButton) and { IsInteractable: true } control)
            Play(control is Button ? "select" : control.Style == "tab" ? "tab" : "toggle");
    }

    private void OnSceneLoaded(Scene scene) => SetUpScene();

    private void EnsureSetUp()
    {
        if (!m_initialSetup)
            SetUpScene();
    }

    private void SetUpScene()
    {
        CreateListener();
        PurgeSoundBanks();
        if (!m_initialSetup)
            LoadGlobalBank();
        m_initialSetup = true;

        List<SoundRequest> held = [.. m_pendingSounds];
        m_pendingSounds.Clear();
        held.ForEach(Play);
    }

    private void Play(SoundRequest request)
    {
        if (request.Group == "")
        {
            request.OnClipFinished?.Invoke(request.Object, request.Group);
            return;
        }
        if (!m_initialSetup)
        {
            m_pendingSounds.Add(request);
            return;
        }

        Preload(request.Group, request.BankTemplateID);
        var voice = Mixer.Play(request.Group, request.Volume, request.Pitch, request.Object, request.Position);
        FrameSounds.Add(request);
        if (request.OnClipFinished is not null)
            StartRoutine(CallBackAfter(voice, request));
    }

    private static IEnumerator CallBackAfter(Voice? voice, SoundRequest request)
    {
        yield return voice;
        request.OnClipFinished!(request.Object, request.Group);
    }
}
