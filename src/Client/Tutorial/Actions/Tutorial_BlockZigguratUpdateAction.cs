using Platform.Guilds;

namespace MORV.Client;

/// <summary>Holds back what happens on the guild's Stool Stair, until another such action lets it go on.</summary>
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
