namespace MORV.Client;

[Flags]
public enum ListenerFlags
{
    NONE = 0,
    DONT_ATTACH_TO_CAMERA = 1,
    FIXED_ORIENTATION_LISTENER = 2,

    /// <summary>The manager makes the one listener, and destroys those of the scene.</summary>
    MANAGE_LISTENER = 4,
}

/// <summary>Where the game listens from, and which sounds it always has at hand.</summary>
[CreateETLObjectType("audiosystemsettings")]
public sealed class AudioSystemSettings : TemplateObject
{
    public const string PATH = "audio/AudioSystemSettings";

    [EnumFlag] public ListenerFlags m_listenerMode;

    /// <summary>In degrees.</summary>
    public Vector3 m_fixedListenerOrientation;

    public string m_pathGlobalSoundBank = "";

    /// <summary>Seconds for which a piece of music fades, under the next one or alone.</summary>
    public float m_musicFade;

    /// <summary>How loud the music is under the effects, 0 to 1.</summary>
    public float m_musicLevel = 1;

    private readonly bool m_logAllSoundEvents;

    public bool LogAllSoundEvents => m_logAllSoundEvents;
}
