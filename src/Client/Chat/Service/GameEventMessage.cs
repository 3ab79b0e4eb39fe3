using Platform.Chat;

namespace Platform.Guilds;

/// <summary>What has happened in the guild, as a line of its chat. It has no author.</summary>
public class GameEventMessage : Message
{
    private LocalizationText? m_words;
    private MadlibBlock? m_block;

    /// <param name="source">The line of the service that it takes the place of.</param>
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

    /// <summary>As <see cref="Message.Text"/>, which was made when the line came, but in the language of now.</summary>
    public string CurrentText => m_words is null ? Text : m_words.GetStringWithFormat(m_block);

    /// <returns>False: there are no words for it.</returns>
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

/// <summary>A member has given something to the guild.</summary>
/// <param name="player">The id of their handle.</param>
public sealed class DonationMessage(Message source, string player, MadlibBlock block, int donation)
    : GameEventMessage(source, GuildEventTypes.Donated)
{
    public string Player => player;

    public MadlibBlock Block => block;

    public int Donation { get; private set; } = donation;

    /// <summary>Tells of both in one line.</summary>
    public void Combine(DonationMessage? other)
    {
        if (other is null)
            return;
        Donation += other.Donation;
        RefreshText(Block.AddArg("AMOUNT", Donation));
    }
}
