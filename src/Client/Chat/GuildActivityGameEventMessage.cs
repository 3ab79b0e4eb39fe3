using Platform.Chat;
using Platform.Guilds;

namespace MORV.Client;

/// <summary>A chat line which says that the guild's ziggurat event has begun or made progress. Empty if there is no text for it.</summary>
public sealed class ZigguratGameEventMessage : GameEventMessage
{
    private readonly LocalizationText? m_locText;

    public ZigguratGameEventMessage(Message source, LocalizationText? locText) : base(source, GuildEventTypes.Announcement)
    {
        m_locText = locText;
        RefreshText(null);
    }

    public override bool RefreshText(MadlibBlock? block) => RefreshText(m_locText, block);
}

/// <summary>A chat line which says that a member has joined or left the guild. Empty if there is no text for it.</summary>
public sealed class GuildActivityGameEventMessage : GameEventMessage
{
    private readonly LocalizationText? m_locText;
    private readonly MadlibBlock? m_madlibBlock;

    public GuildActivityGameEventMessage(Message source, LocalizationText? locText, MadlibBlock? madlibBlock)
        : base(source, GuildEventTypes.Announcement)
    {
        m_locText = locText;
        m_madlibBlock = madlibBlock;
        RefreshText(null);
    }

    public override bool RefreshText(MadlibBlock? block) => RefreshText(m_locText, m_madlibBlock ?? block);
}
