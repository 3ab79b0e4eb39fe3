using Platform.Guilds;

namespace MORV.Client;

/// <summary>A guild in the list of those that the player could join.</summary>
public sealed class GuildEntry : Component
{
    [FromLayout] private readonly GuildBannerIconEntry m_bannerIconEntry = null!;
    [FromLayout] private readonly SceneObject m_applicationSent = null!, m_viewButtonClicked = null!;
    [FromLayout] private readonly SceneObject m_loadingSwirly = null!, m_privateTextAnchor = null!;
    [FromLayout] private readonly Label m_guildNameText = null!, m_guildMemberCountText = null!;

    private GuildInfo? m_guildInfo;
    private MORVPublicGuildData? m_guildPublicData;
    private bool m_previouslyApplied;

    public GuildInfo? GuildInfo => m_guildInfo;

    [PublicAPI] public Box? RectTransform => Owner.Box;

    public float MemberCountFilledPercent => m_guildInfo is null || m_guildPublicData is null
        ? 0
        : (float)m_guildInfo.MemberCount / Math.Max(1, MORVGuildManager.Instance.MaximumMembers(m_guildPublicData));

    public void Initialize(GuildInfo guildInfo, bool previouslyApplied)
    {
        m_guildPublicData = null;
        m_previouslyApplied = previouslyApplied;
        m_loadingSwirly.IsActive = true;
        m_viewButtonClicked.IsActive = true;
        SetGuildInfo(guildInfo);
    }

    public void SetGuildInfo(GuildInfo? info)
    {
        if (info is null)
            return;
        m_guildInfo = info;
        m_guildPublicData = info.DeserializePublicData<MORVPublicGuildData>() ?? m_guildPublicData;
        Refresh();
    }

    public void Refresh()
    {
        if (m_guildInfo is not { } guild || m_guildPublicData is not { } data)
            return;
        var manager = MORVGuildManager.Instance;
        m_guildNameText.SetMadlibArgs("NAME", MORVGuildManager.NameOf(guild));
        m_guildMemberCountText.SetMadlibArgs("CUR", guild.MemberCount, refresh: false);
        m_guildMemberCountText.SetMadlibArgs("MAX", manager.MaximumMembers(data));
        m_bannerIconEntry.Apply(guild.BannerImageUrl, data.GuildLevel, fillAmount: -1, useDefaultIfLocalNotFound: true);
        ShowWhetherApplied();
    }

    public void MarkApplicationSent()
    {
        m_previouslyApplied = true;
        ShowWhetherApplied();
    }

    private void ShowWhetherApplied()
    {
        var isByInvitation = m_guildInfo is { Recruiting: GuildRecruitmentStatus.INVITE };
        m_loadingSwirly.IsActive = false;
        m_privateTextAnchor.IsActive = isByInvitation;
        m_applicationSent.IsActive = isByInvitation && m_previouslyApplied;
        m_viewButtonClicked.IsActive = !m_applicationSent.IsActive;
    }

    [FromLayout]
    private void OnViewClicked()
    {
        if (m_guildInfo is not null)
            GuildMembersUI.OpenUI(m_guildInfo, m_previouslyApplied, SetGuildInfo);
    }
}
