using Platform.Chat;

namespace Platform.Guilds;

/// <summary>A chat line about something that has happened in the guild. It has no author.</summary>
public class GameEventMessage : Message
{
    private LocalizationText? m_words;
    private MadlibBlock? m_block;

    /// <param name="source">The service's message, which this one replaces.</param>
    public GameEventMessage(Message source, GuildEventTypes type)
    {
        Type = type;
        FromSystem = source.FromSystem;
        Moderated = source.Moderated;
        ChannelName = source.ChannelName;
        CreateTime = source.CreateTime;
        ExternalID = source.ExternalID;
        FromCSR = source.FromCSR;
    }

    public GuildEventTypes Type { get; }

    /// <summary>Like <see cref="Message.Text"/>, but in the current language. That text was created when the message arrived.</summary>
    public string CurrentText => m_words is null ? Text : m_words.GetStringWithFormat(m_block);

    /// <returns>False if there is no text for this event.</returns>
    public virtual bool RefreshText(MadlibBlock? block) =>
        RefreshText(GuildChatManager.Instance?.GetLocalizationTextForEventType(Type), block);

    internal bool RefreshText(LocalizationText? words, MadlibBlock? block)
    {
        if (words is null)
            return false;
        m_words = words;
        m_block = block;
        Text = words.GetStringWithFormat(block);
        return true;
    }
}

/// <summary>A chat line about a member's donation to the guild.</summary>
/// <param name="player">The id of the member's handle.</param>
public sealed class DonationMessage(Message source, string player, MadlibBlock block, int donation)
    : GameEventMessage(source, GuildEventTypes.Donated)
{
    public string Player => player;

    public MadlibBlock Block => block;

    public int Donation { get; private set; } = donation;

    /// <summary>Adds another donation to this line.</summary>
    [PublicAPI]
    public void Combine(DonationMessage? other)
    {
        if (other is null)
            return;
        Donation += other.Donation;
        RefreshText(Block.AddArg("AMOUNT", Donation));
    }
}
