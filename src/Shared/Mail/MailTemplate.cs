using Platform.Mailbox;

namespace MORV.Shared;

/// <summary>A message from the game itself.</summary>
[CreateETLObjectType("mail")]
public sealed class MailTemplate : TemplateObject
{
    /// <summary>A key in <see cref="Message.Extra"/>.</summary>
    public const string WRITER = "writer";

    /// <inheritdoc cref="WRITER"/>
    public const string ABOUT = "about";

    /// <inheritdoc cref="WRITER"/>
    public const string SENDER_NAME = "senderName";

    public LocalizationText m_subject = new();
    public LocalizationText m_body = new();

    /// <summary>The name of the icon on the message's seal.</summary>
    public string m_icon = "lamp";

    /// <summary>The character who has written the message; 0 for nobody in particular.</summary>
    [TemplateIDField(typeof(CombatantTemplate))] public int m_writerTID;

    [ReorderableListField] public List<SKUAmount> m_gifts = [];

    /// <summary>How many days the message is kept; 0 for no limit.</summary>
    public int m_daysKept;

    /// <summary>How many days after the player's first day the message is sent automatically. Negative if it is never sent automatically.</summary>
    public int m_daysAfterStart = -1;

    /// <param name="more">Gifts in addition to the message's own.</param>
    public Message ToMessage(params IEnumerable<SKUAmount> more)
    {
        List<SKUAmount> gifts = [.. m_gifts, .. more];
        return new()
        {
            Subject = $"${m_subject.SectionKey}",
            Body = $"${m_body.SectionKey}",
            Icon = m_icon,
            Attachments = gifts.Count == 0 ? null : [GiftAttachmentAdapter.Wrap(gifts)],
            Extra = m_writerTID == tid.NULL ? null : new() { [WRITER] = m_writerTID },
        };
    }
}
