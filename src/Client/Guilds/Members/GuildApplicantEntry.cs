using Platform.Guilds;

namespace MORV.Client;

/// <summary>A player who has applied to the player's guild.</summary>
public sealed class GuildApplicantEntry : Component
{
    [FromLayout] private readonly PublicPlayerDataPanel? m_playerDataPanel;
    [FromLayout] private readonly Label? m_lastSeenLabel;
    [FromLayout] private readonly ButtonObjects m_approveButtons = null!;
    [FromLayout] private readonly SceneObject m_rejectButtonAnchor = null!;

    private GuildPendingJoinInfo? m_applicantInfo;
    private GuildInfo? m_memberInfoGuild;
    private GuildMembersUI? m_parentUI;

    public bool IsLoading => m_playerDataPanel is null or { IsLoadingPublicData: true };

    public void Initialize(GuildMembersUI parent, GuildInfo? guild, GuildPendingJoinInfo? applicant, bool canAccept)
    {
        if (guild is null || applicant is null)
            return;
        m_parentUI = parent;
        m_memberInfoGuild = guild;
        m_applicantInfo = applicant;
        m_approveButtons.Initialize(interactable: Accept);
        m_approveButtons.SetInteractable(canAccept);
        LastSeen.Show(m_lastSeenLabel, applicant.LastActivityTime);
        if (m_playerDataPanel is null)
            return;
        ShowButtons(false);

        // Entries are reused, and Initialize only adds to the callbacks.
        m_playerDataPanel.OnFinishedLoading = null;
        m_playerDataPanel.Initialize(applicant.PlayerID, onFinishedLoading: () =>
        {
            m_playerDataPanel.OverwriteName(InhabitantTranslator.Translate(m_applicantInfo?.PlayerHandle));
            ShowButtons(true);
            m_parentUI?.OnGuildEntryLoaded();
        });
    }

    public void SetAcceptable(bool canAccept) => m_approveButtons.SetInteractable(canAccept);

    private void ShowButtons(bool show) => m_approveButtons.Owner.IsActive = m_rejectButtonAnchor.IsActive = show;

    /// <summary>Checks first whether there is still room, because other players may have been accepted meanwhile.</summary>
    private void Accept()
    {
        var manager = MORVGuildManager.Instance;
        manager.GetPlayerGuild((_, guild) =>
        {
            if (!this.Alive())
                return;
            if (guild?.MemberCount < manager.MaximumMembers(manager.LocalPublicGuildData))
                m_parentUI?.HandleApplicant(m_applicantInfo!.PlayerID, GuildMembershipAction.ACCEPT);
            else
                m_parentUI?.EnableAcceptRequestButtons(false);
        });
    }

    [FromLayout]
    private void OnRejectClicked() => m_parentUI?.HandleApplicant(m_applicantInfo!.PlayerID, GuildMembershipAction.REJECT);
}
