using Platform.Guilds;
using static Platform.Guilds.GuildMemberRole;

namespace MORV.Client;

/// <summary>A member of a guild, with buttons for what the player may do about them.</summary>
public class GuildMemberEntry : Component
{
    [FromLayout] private readonly PublicPlayerDataPanel? m_playerDataPanel;
    [FromLayout] private readonly Label? m_lastSeenLabel;
    [FromLayout] private readonly SceneObject? m_promoteButton, m_downmoteButton, m_removeButton;

    private GuildMemberInfo? m_memberInfo;
    private GuildInfo? m_memberInfoGuild;
    private GuildMembersUI? m_parentUI;

    public bool IsLeader => m_memberInfo is { Role: MASTER };
    public bool IsOfficer => m_memberInfo is { Role: OFFICER };
    public bool IsMember => m_memberInfo is { Role: MEMBER };
    public bool IsLoading => m_playerDataPanel is null or { IsLoadingPublicData: true };

    private static MORVGuildManager Manager => MORVGuildManager.Instance;
    private static GuildSettings Settings => Session.GuildSettings;

    private MadlibBlock NameBlock => new MadlibBlock().AddVerbatim("MEMBER", InhabitantTranslator.Translate(m_memberInfo?.PlayerHandle));

    public void Initialize(string playerID) => m_playerDataPanel?.Initialize(playerID);

    public void Initialize(GuildMembersUI parent, GuildInfo? guild, GuildMemberInfo? member)
    {
        if (guild is null || member is null)
            return;
        m_parentUI = parent;
        m_memberInfoGuild = guild;
        m_memberInfo = member;

        // Entries are reused, and Initialize only adds to the callbacks.
        m_playerDataPanel?.OnFinishedLoading = null;
        m_playerDataPanel?.Initialize(member.PlayerID, onFinishedLoading: OnPanelLoaded);
        LastSeen.Show(m_lastSeenLabel, member.LastActivityTime);
        UpdateMemberRoleButtons();
    }

    public void UpdateMemberRoleButtons()
    {
        var own = Manager.LocalPlayerInfo;
        var isOwnGuild = m_memberInfoGuild?.GuildID == Manager.LocalGuildID;
        var mayJudge = own is not null and not { Role: MEMBER } && isOwnGuild;
        var isOwnRow = m_memberInfo?.PlayerID == own?.PlayerID;
        m_promoteButton?.IsActive = mayJudge && !isOwnRow && (IsMember || (IsOfficer && own!.Role == MASTER));
        m_downmoteButton?.IsActive = mayJudge && (isOwnRow || IsOfficer);
        m_removeButton?.IsActive = mayJudge && !isOwnRow && !IsLeader;
    }

    private void OnPanelLoaded()
    {
        m_playerDataPanel!.OverwriteName(InhabitantTranslator.Translate(m_memberInfo?.PlayerHandle));
        m_parentUI?.OnGuildEntryLoaded();
    }

    [FromLayout]
    private void OnPromoteClicked() => Ask(
        IsOfficer ? Settings.PromoteToMasterText : Settings.PromoteToOfficerText, () => SetRole(IsOfficer ? MASTER : OFFICER),
        isIrreversible: IsOfficer);

    [FromLayout]
    private void OnDemoteClicked() => Ask(
        IsLeader ? Settings.DemoteToOfficerText : Settings.DemoteToMemberText, () => SetRole(IsLeader ? OFFICER : MEMBER),
        isIrreversible: IsLeader);

    [FromLayout]
    private void OnRemoveClicked() => Ask(Settings.ConfirmDeleteMemberText, () =>
        Manager.RemoveGuildMember(
            m_memberInfoGuild!.GuildID, m_memberInfo!.PlayerID, GuildNotices.All, deleteRequests: true, handler: (_, _) => m_parentUI?.RefreshList()),
        isIrreversible: true);

    /// <param name="isIrreversible">For instance, because a guild that was handed over can't be taken back.</param>
    private void Ask(LocalizationText question, Action act, bool isIrreversible)
    {
        if (Manager.LocalGuildInfo is null || m_memberInfo is null)
            return;
        var box = isIrreversible
            ? MessageBox.IrreversibleOKCancel(question, act, madlibs: NameBlock, style: "danger")
            : MessageBox.OKCancel(question, act, madlibs: NameBlock);
        box?.CloseWith(this);
    }

    private void SetRole(GuildMemberRole role)
    {
        m_promoteButton?.IsActive = false;
        m_downmoteButton?.IsActive = false;
        var isSent = Manager.SetGuildMemberRole(Manager.LocalGuildID!, m_memberInfo!.PlayerID, role, code =>
        {
            if (!this.Alive())
                return;
            UpdateMemberRoleButtons();
            m_parentUI?.RefreshList();
            // Here the code means that there are enough officers, not that the guild is full.
            if ((code == GuildErrorCode.GuildFull ? "GUILD_ENOUGH_OFFICERS" : Settings.GetErrorMessage(code)) is { } reason)
                MessageBox.OK(reason);
        });
        if (!isSent)
            UpdateMemberRoleButtons();
    }
}
