namespace MORV.Shared;

/// <summary>How the chat service treats what is written.</summary>
[CreateETLObjectType("chatsettings")]
public sealed class ChatSettings : TemplateObject
{
    public const string PATH = "settings/chat";

    /// <summary>Who wants to, reads stars in their place. A star within a word stands for any letters, or none: "fotze*".</summary>
    public List<string> m_hiddenWords = [];

    /// <summary>Nobody reads these, whatever they want to: the whole line is stars, and counts as moderated.</summary>
    public List<string> m_refusedWords = [];

    /// <summary>A line that is older is gone.</summary>
    public int m_daysKept = 14;

    /// <summary>So often a game asks for what is new in a channel.</summary>
    [Time] public float m_pollingSeconds = 5;

    public static ChatSettings Of(AssetLoader loader) => loader.Require<ChatSettings>(tid.Of(PATH));
}
