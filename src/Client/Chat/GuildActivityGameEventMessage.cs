using Platform.Chat;
using Platform.Guilds;

namespace MORV.Client;

/// <summary>The guild's event has begun, or got further. Without words the line is empty.</summary>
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

/// <summary>Somebody has come to the guild, or has left it. Without words the line is empty.</summary>
public sealed class GuildActivityGameEventMessage : GameEventMessage
{
    private readonly LocalizationText? m_locText;
    private readonly MadlibBlock? m_madlibBlock;

    public GuildActivityGameEventMessage(Message source, LocalizationText? locText, MadlibBlock? madlibBlock)
        : base(source, GuildEventTypes.Announcement)
    {
        (m_locText, m_madlibBlock) = (locText, madlibBlock);
        RefreshText(null);
    }

    public override bool RefreshText(MadlibBlock? block) => RefreshText(m_locText, m_madlibBlock ?? block);
}
