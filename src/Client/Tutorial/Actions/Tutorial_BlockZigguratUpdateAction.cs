using Platform.Guilds;

namespace MORV.Client;

/// <summary>Holds back all updates of the guild's ziggurat, until another such action releases them or all tutorials are stopped.</summary>
public sealed class Tutorial_BlockZigguratUpdateAction : StatefulAction
{
    private readonly bool m_blockZigguratServiceUpdates;

    private static bool HasGuildManager => GuildManager.HasInstance && !GuildManager.HasError;

    public override bool CanStart(EventParticipant participant, out string failReason)
    {
        failReason = "";
        return HasGuildManager;
    }

    public override bool StartAction(EventParticipant participant)
    {
        if (!HasGuildManager)
            return false;
        MORVGuildManager.Instance.IsTutorialInProgress = m_blockZigguratServiceUpdates;
        return true;
    }
}
