using Platform.Mailbox;

namespace MORV.Shared;

/// <summary>A letter from the game itself.</summary>
[CreateETLObjectType("mail")]
public sealed class MailTemplate : TemplateObject
{
    /// <summary>In <see cref="Message.Extra"/>.</summary>
    public const string WRITER = "writer";

    /// <inheritdoc cref="WRITER"/>
    public const string ABOUT = "about";

    public LocalizationText m_subject = new();
    public LocalizationText m_body = new();

    /// <summary>The name of the sign on its seal.</summary>
    public string m_icon = "lamp";

    /// <summary>Who has written it; 0: nobody in particular.</summary>
    [TemplateIDField(typeof(CombatantTemplate))] public int m_writerTID;

    [ReorderableListField] public List<SKUAmount> m_gifts = [];

    /// <summary>0: it waits for ever.</summary>
    public int m_daysKept;

    /// <summary>It comes by itself, so many days after the player's first evening; negative: only when something sends it.</summary>
    public int m_daysAfterStart = -1;

    /// <param name="more">Gifts beside the letter's own.</param>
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
