using Platform.Chat;

namespace MORV.Client;

/// <summary>One line of the guild chat: a member's message with their picture, or a guild event.</summary>
public sealed class GuildChatEntry : Component
{
    [FromLayout] private readonly PublicPlayerDataPanel? m_playerDataPanel;
    [FromLayout] private readonly Label? m_chatTimeText, m_chatMessageText;
    [FromLayout] private readonly SceneObject? m_playerNameAnchor, m_fromSystemAnchor;

    private Message m_data = null!;

    public Message Data => m_data;
    public DateTime CreateTime => m_data.CreateTime;
    public string Text => m_data.Text;
    [PublicAPI] public Box? ObjectTransform => Owner.Box;

    public void Initialize(Message message)
    {
        m_data = message;
        var isFromSystem = message.FromSystem || message.AuthorID.Length == 0;
        m_playerDataPanel?.Owner.IsActive = !isFromSystem;
        m_playerNameAnchor?.IsActive = !isFromSystem;
        m_fromSystemAnchor?.IsActive = isFromSystem;
        if (!isFromSystem)
            m_playerDataPanel?.Initialize(message.AuthorID);

        // The text is created again when the language changes, because guild events are translated.
        var limit = m_chatMessageText?.Owner.Get<LimitTMPCharactersPerLine>();
        m_chatMessageText.SetWords(() =>
        {
            var text = MORVChatManager.Instance?.GetProperText(message);
            return limit is null ? text : limit.Process(text);
        });
        UpdateTimeStamp();
    }

    public void UpdateTimeStamp()
    {
        var age = (ServerTimeManager.Instance.CachedTimeUTC - m_data.CreateTime).TotalSeconds;
        m_chatTimeText.SetMadlibWords("TIME", () => Session.LocSettings.GenerateAgeText(age));
    }
}
