using Platform.Guilds;

namespace MORV.Client;

/// <summary>The alert for players who have applied to the guild, shown to members who can accept them.</summary>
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
