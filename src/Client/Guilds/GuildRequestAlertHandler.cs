using Platform.Guilds;

namespace MORV.Client;

/// <summary>Somebody waits at the door of the player's guild, and the player may let them in.</summary>
public sealed class GuildRequestAlertHandler : BasicAlertHandler
{
    private int m_waiting;

    public override string AlertName => "GuildRequest";

    public override void Initialize()
    {
        GuildManager.OnPendingRequestsRemaining += OnCounted;
        GuildManager.OnLocalGuildUpdated += UpdateState;
        GuildManager.OnLocalPlayerUpdated += UpdateState;
    }

    private void OnCounted(int waiting)
    {
        m_waiting = waiting;
        UpdateState();
    }

    private void UpdateState() => SetAlertActive(null, m_waiting > 0 && MORVGuildManager.Instance.LocalPlayerInfo is { Role: not GuildMemberRole.MEMBER });
}
