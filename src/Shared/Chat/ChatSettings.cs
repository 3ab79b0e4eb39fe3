namespace MORV.Shared;

/// <summary>The rules for chat messages.</summary>
[CreateETLObjectType("chatsettings")]
public sealed class ChatSettings : TemplateObject
{
    public const string PATH = "settings/chat";

    /// <summary>Words that are replaced with asterisks for players who want that. An asterisk in an entry stands for any number of letters.</summary>
    public List<string> m_hiddenWords = [];

    /// <summary>Words that nobody may read. The whole message is replaced with asterisks and counts as moderated.</summary>
    public List<string> m_refusedWords = [];

    /// <summary>After how many days messages are deleted.</summary>
    public int m_daysKept = 14;

    /// <summary>
    /// How many private messages from one player to another are kept: more than a game shows, but not so many that loading them all takes long.
    /// </summary>
    public int m_mostPrivateMessages = 100;

    /// <summary>How often a game checks a channel for new messages.</summary>
    [Time] public float m_pollingSeconds = 5;

    public static ChatSettings Of(AssetLoader loader) => loader.Require<ChatSettings>(tid.Of(PATH));
}
