using Platform.Guilds;

namespace MORV.Client;

/// <summary>
/// The screen for one guild. It lists the members by role and, for officers, the applicants. Players without a guild can join or apply
/// here.
/// </summary>
public sealed partial class GuildMembersUI : Component
{
    /// <summary>The key of all loading overlays that this screen shows.</summary>
    public const string LOADING_ID = nameof(GuildMembersUI);

    [FromLayout] private readonly GuildBannerIconEntry m_bannerIconEntry = null!;
    [FromLayout] private readonly int m_memberEntryTID, m_applicantEntryTID, m_leaderDividerTID, m_officerDividerTID, m_memberDividerTID;
    [FromLayout] private readonly SceneObject m_membersAnchor = null!, m_loadingSwirly = null!, m_privateTextAnchor = null!, m_noRequests = null!;
    [FromLayout] private readonly Label m_guildNameText = null!, m_guildMemberCountText = null!;
    [FromLayout] private readonly ButtonObjects m_applyButton = null!;
    [FromLayout] private readonly TooltipArea m_applyButtonTooltip = null!, m_applyDisabledButtonTooltip = null!;
    [FromLayout] private readonly SceneObject m_joinButton = null!, m_leaveButton = null!, m_memberButton = null!, m_joinRequestButton = null!;

    private readonly Dictionary<string, GuildMemberEntry> m_playerIDToMemberEntry = [];
    private readonly List<GuildMemberListDividerEntry> m_dividerEntries = [];
    private readonly List<GuildApplicantEntry> m_allApplicants = [];

    private GuildInfo? m_guildInfo;
    private MORVPublicGuildData? m_publicData;
    private bool m_isMemberPanel = true;
    private bool m_previouslyApplied;

    /// <summary>Called if the guild has changed since it was listed.</summary>
    private Action<GuildInfo>? m_onRefreshGuildInfo;

    /// <summary>Counts the listings, so that the answer to an earlier one is ignored.</summary>
    private int m_listings;

    static GuildMembersUI() => AppStatics.OnReset(() =>
    {
        OnMembershipRequested = null;
        OnPlayerRequestedToLeaveGuild = null;
    });

    /// <summary>Raised when the player has applied to the guild that this screen shows.</summary>
    public static event Action<GuildMembersUI>? OnMembershipRequested;

    public static event Action? OnPlayerRequestedToLeaveGuild;

    public GuildInfo? GuildInfo => m_guildInfo;

    private static MORVGuildManager Manager => MORVGuildManager.Instance;
    private static GuildSettings Settings => Session.GuildSettings;

    public static GuildMembersUI? OpenUI(GuildInfo guildInfo, bool previouslyApplied, Action<GuildInfo>? onRefreshGuildInfo)
    {
        var screen = UIManager.OpenTracked<GuildMembersUI>(MORVUISettings.Instance.GuildMembersUITID);
        screen?.Initialize(guildInfo, previouslyApplied, onRefreshGuildInfo);
        return screen;
    }

    public void Initialize(GuildInfo guildInfo, bool previouslyApplied, Action<GuildInfo>? onRefreshGuildInfo)
    {
        m_isMemberPanel = true;
        m_previouslyApplied = previouslyApplied;
        m_onRefreshGuildInfo = onRefreshGuildInfo;
        m_publicData = null;
        SetGuildInfo(guildInfo);
    }

    public void SetGuildInfo(GuildInfo info)
    {
        m_guildInfo = info;
        m_publicData = info.DeserializePublicData<MORVPublicGuildData>() ?? m_publicData;
        if (m_publicData is not null)
            Refresh();
    }

    /// <param name="newInfo">The current state of the guild, if it has been loaded again.</param>
    public void Refresh(GuildInfo? newInfo = null)
    {
        if (newInfo?.DeserializePublicData<MORVPublicGuildData>() is { } data)
        {
            m_guildInfo = newInfo;
            m_publicData = data;
        }
        RefreshOverview();
        RefreshList();
    }

    public void RefreshList()
    {
        if (!IsLive)
            return;
        if (m_isMemberPanel)
            RelistAllMembers();
        else
            RelistAllRequests();
    }

    public GuildMemberListDividerEntry? CreateDividerEntry(int dividerTID)
    {
        if (GameObjectPool.GetFromPool<GuildMemberListDividerEntry>(dividerTID, m_membersAnchor) is not { } divider)
            return null;
        divider.Owner.IsActive = true;
        divider.MemberEntries.Clear();
        divider.Initialize();
        m_dividerEntries.Add(divider);
        return divider;
    }

    public GuildMemberEntry? CreateMemberEntry(GuildInfo guild, GuildMemberInfo member)
    {
        if (!m_playerIDToMemberEntry.TryGetValue(member.PlayerID, out var entry))
        {
            entry = GameObjectPool.GetFromPool<GuildMemberEntry>(m_memberEntryTID, m_membersAnchor);
            if (entry is null)
                return null;
            m_playerIDToMemberEntry[member.PlayerID] = entry;
        }
        entry.Owner.IsActive = true;
        entry.Initialize(this, guild, member);
        return entry;
    }

    public void CreateApplicantEntry(GuildInfo guild, GuildPendingJoinInfo request, bool canAccept)
    {
        if (GameObjectPool.GetFromPool<GuildApplicantEntry>(m_applicantEntryTID, m_membersAnchor) is not { } entry)
            return;
        m_allApplicants.Add(entry);
        entry.Owner.IsActive = true;
        entry.Initialize(this, guild, request, canAccept);
    }

    public void EnableAcceptRequestButtons(bool enable) => m_allApplicants.ForEach(entry => entry.SetAcceptable(enable));

    public void HandleApplicant(string playerID, GuildMembershipAction action)
    {
        if (m_guildInfo is null)
            return;
        LoadingOverlay.Push(LOADING_ID);
        var isSent = Manager.UpdateMembershipRequest(m_guildInfo.GuildID, playerID, action, code =>
        {
            if (code == GuildErrorCode.None)
                Manager.GetPlayerGuild((_, guild) => EndWait(() => Refresh(guild)));
            else
                EndWait(RefreshList);
        });
        if (!isSent)
            LoadingOverlay.Pop(LOADING_ID);
    }

    /// <summary>Called when a row has loaded its player.</summary>
    public void OnGuildEntryLoaded() => m_loadingSwirly.IsActive = m_isMemberPanel
        ? m_playerIDToMemberEntry.Values.Any(entry => entry.IsLoading)
        : m_allApplicants.Exists(entry => entry.IsLoading);

    public void RefreshOverview()
    {
        if (m_guildInfo is not { } guild || m_publicData is null)
            return;
        var most = Manager.MaximumMembers(m_publicData);
        m_guildNameText.SetMadlibArgs("NAME", MORVGuildManager.NameOf(guild));
        m_guildMemberCountText.SetMadlibArgs("CUR", guild.MemberCount, refresh: false);
        m_guildMemberCountText.SetMadlibArgs("MAX", most);
        m_bannerIconEntry.Apply(guild.BannerImageUrl, m_publicData.GuildLevel, fillAmount: -1, useDefaultIfLocalNotFound: true);

        var isMember = Manager.LocalGuildInfo is not null;
        var hasRoom = guild.MemberCount < most;
        m_loadingSwirly.IsActive = m_noRequests.IsActive = false;
        RefreshTabs();

        // Another guild may have accepted the player while they were looking at this one.
        m_leaveButton.IsActive = guild.GuildID == Manager.LocalGuildID;
        m_joinButton.IsActive = !isMember && hasRoom && guild.Recruiting == GuildRecruitmentStatus.OPEN;
        m_applyButton.Owner.IsActive = !isMember && hasRoom && guild.Recruiting == GuildRecruitmentStatus.INVITE;
        m_applyButton.Initialize(interactable: OnApplyClicked, nonInteractable: OnDisabledApplyClicked);
        m_applyButton.SetInteractable(!m_previouslyApplied);
        m_privateTextAnchor.IsActive = guild.Recruiting == GuildRecruitmentStatus.INVITE;
    }

    protected override void OnActivated() => ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.ActivityResourcesState);

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        m_applyButtonTooltip.HideTooltip();
        LoadingOverlay.Pop(LOADING_ID);
    }

    private void EndWait(Action next)
    {
        LoadingOverlay.Pop(LOADING_ID);
        if (IsLive)
            next();
    }

    private void RefreshTabs()
    {
        m_memberButton.IsActive = !m_isMemberPanel;
        m_joinRequestButton.IsActive = m_isMemberPanel && Manager.LocalPlayerInfo is { Role: not GuildMemberRole.MEMBER };
    }

    private void ReleaseRows()
    {
        GameObjectPool.ReleaseAllToPool(m_playerIDToMemberEntry.Values.ToList());
        m_playerIDToMemberEntry.Clear();
        GameObjectPool.ReleaseAllToPool(m_dividerEntries);
        GameObjectPool.ReleaseAllToPool(m_allApplicants);
        m_noRequests.IsActive = false;
    }

    private void RelistAllMembers()
    {
        if (m_guildInfo is not { } guild)
            return;
        var listing = ++m_listings;
        ReleaseRows();
        m_loadingSwirly.IsActive = Manager.GetMembers(guild, (code, members) =>
        {
            if (!IsLive || listing != m_listings)
                return;
            m_loadingSwirly.IsActive = false;
            if (code != GuildErrorCode.None)
                return;
            // The player's role may have changed, and new members may have joined since the guild itself was loaded.
            RefreshTabs();
            m_guildMemberCountText.SetMadlibArgs("CUR", members?.Count ?? guild.MemberCount);
            List(guild, members, GuildMemberRole.MASTER, m_leaderDividerTID);
            List(guild, members, GuildMemberRole.OFFICER, m_officerDividerTID);
            List(guild, members, GuildMemberRole.MEMBER, m_memberDividerTID);
            OnGuildEntryLoaded();
        });
    }

    private void List(GuildInfo guild, List<GuildMemberInfo>? members, GuildMemberRole role, int dividerTID)
    {
        var ofRole = members?.FindAll(member => member.Role == role) ?? [];
        var divider = CreateDividerEntry(dividerTID);
        foreach (var member in ofRole)
        {
            if (CreateMemberEntry(guild, member) is { } entry)
                divider?.MemberEntries.Add(entry);
        }
    }

    private void RelistAllRequests()
    {
        if (m_guildInfo is not { } guild)
            return;
        var listing = ++m_listings;
        m_loadingSwirly.IsActive = true;
        ReleaseRows();
        Manager.GetPlayerGuild((_, own) =>
        {
            if (!IsLive || listing != m_listings)
                return;
            // Without an answer nobody can be accepted, because the guild may be full.
            var canAccept = own?.MemberCount < Manager.MaximumMembers(m_publicData);
            m_loadingSwirly.IsActive = Manager.GetGuildRequests(guild.GuildID, (code, requests) =>
            {
                if (!IsLive || listing != m_listings)
                    return;
                if (code == GuildErrorCode.None)
                    requests?.ForEach(request => CreateApplicantEntry(guild, request, canAccept));
                PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
                m_noRequests.IsActive = code == GuildErrorCode.None && m_allApplicants.Count == 0;
                OnGuildEntryLoaded();
            });
        });
    }

    [FromLayout]
    private void OnMembersTabClicked() => ShowPanel(isMemberPanel: true);

    [FromLayout]
    private void OnRequestsTabClicked() => ShowPanel(isMemberPanel: false);

    private void ShowPanel(bool isMemberPanel)
    {
        m_isMemberPanel = isMemberPanel;
        RefreshTabs();
        RefreshList();
    }

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
