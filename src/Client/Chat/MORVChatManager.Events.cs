using Platform.Chat;
using Platform.Guilds;

namespace MORV.Client;

// Guild events that the service reports in the chat.
public sealed partial class MORVChatManager
{
    /// <summary>Events about players whose names aren't known yet.</summary>
    private readonly List<(Message Source, string PlayerID, LocalizationText? Words)> m_namelessEvents = [];

    protected override void OnActivated()
    {
        base.OnActivated();
        Listen(PublicPlayerInfoManager.Instance, nameof(PublicPlayerInfoManager.OnPlayerPublicDataUpdate), TellNamelessEvents);
        Listen(typeof(ClientUserPlayerInfoProvider), nameof(ClientUserPlayerInfoProvider.OnUserLoaded), TellNamelessEvents);
    }

    protected override GameEventMessage? CreateGameEventMessageForLocText(Message message, string messageID, string messageParams)
    {
        var guild = Session.GuildSettings;
        var ziggurat = Session.ZigguratSettings;
        var parts = messageID.Split('|');
        switch (parts[0])
        {
            case GuildEventLine.ZIGGURAT_START:
                return new ZigguratGameEventMessage(message, ziggurat.m_startChatMessage);
            case GuildEventLine.ZIGGURAT_STAGE:
                return new ZigguratGameEventMessage(message, ziggurat.m_stageCompleteChatMessage);
            case GuildEventLine.ZIGGURAT_COMPLETE:
                return new ZigguratGameEventMessage(message, ziggurat.m_completeChatMessage);
            case GuildEventLine.NAME_UPDATE:
                MORVGuildManager.Instance.ForcedUpdateGuildInfo();
                return null;
            case GuildEventLine.MEMBER_JOINED:
                return CreateMemberEvent(message, parts.ElementAtOrDefault(1), guild.PlayerJoinedGuildAnnouncement);
            case GuildEventLine.MEMBER_LEFT:
                return CreateMemberEvent(message, parts.ElementAtOrDefault(1), guild.PlayerLeftGuildAnnouncement);
            default:
                return base.CreateGameEventMessageForLocText(message, messageID, messageParams);
        }
    }

    /// <summary>Creates the line for an event about a member. If the name isn't known yet, returns null and keeps the event until it is.</summary>
    private GuildActivityGameEventMessage? CreateMemberEvent(Message message, string? playerID, LocalizationText? words)
    {
        if (string.IsNullOrEmpty(playerID))
            return null;
        if (PublicPlayerInfoManager.Instance.GetPublicPlayerData(playerID)?.GetPlayerName() is { Length: > 0 } name)
            return new(message, words, new MadlibBlock().AddVerbatim("MEMBER", name));
        if (!m_namelessEvents.Exists(known => (known.Source.CreateTime, known.PlayerID) == (message.CreateTime, playerID)))
            m_namelessEvents.Add((message, playerID, words));
        return null;
    }

    private void TellNamelessEvents()
    {
        var waiting = m_namelessEvents.ToList();
        m_namelessEvents.Clear();
        foreach (var (source, playerID, words) in waiting)
        {
            // The event may have to wait again. It is dropped if its channel has been stopped in the meantime.
            if (FindEntry(source.ChannelName) is { } entry && CreateMemberEvent(source, playerID, words) is { } line)
                OnReceivedMessages(entry, [line]);
        }
    }
}
