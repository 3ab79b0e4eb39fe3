namespace MORV.Client;

[Flags]
public enum ListenerFlags
{
    NONE = 0,
    DONT_ATTACH_TO_CAMERA = 1,
    FIXED_ORIENTATION_LISTENER = 2,

    /// <summary>The manager creates the only listener, and destroys those of the scene.</summary>
    MANAGE_LISTENER = 4,
}

/// <summary>Where sounds are heard from, and which of them are always loaded.</summary>
[CreateETLObjectType("audiosystemsettings")]
public sealed class AudioSystemSettings : TemplateObject
{
    public const string PATH = "audio/AudioSystemSettings";

    [EnumFlag] public ListenerFlags m_listenerMode;

    /// <summary>In degrees.</summary>
    public Vector3 m_fixedListenerOrientation;

    public string m_pathGlobalSoundBank = "";

    /// <summary>How many seconds a piece of music takes to fade out, whether or not another one follows.</summary>
    public float m_musicFade;

    /// <summary>The volume of the music compared with the effects, from 0 to 1.</summary>
    public float m_musicLevel = 1;

    private readonly bool m_logAllSoundEvents;

    public bool LogAllSoundEvents => m_logAllSoundEvents;
}
