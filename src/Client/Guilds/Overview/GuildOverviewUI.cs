using Platform.Guilds;

namespace MORV.Client;

/// <summary>The screen with the guild's name, its progress, and whether players have to apply before they can join.</summary>
public sealed class GuildOverviewUI : Component
{
    [FromLayout] private readonly GuildBannerIconEntry m_guildIcon = null!;
    [FromLayout] private readonly Label m_guildLevelText = null!, m_guildNameText = null!;
    [FromLayout] private readonly Meter m_xpMeter = null!;
    [FromLayout] private readonly Label m_currentLevelBenefitsDesc = null!, m_nextLevelBenefitsDesc = null!;

    /// <summary>Shown in place of the next level's benefits if there is no next level.</summary>
    [FromLayout] private readonly LocalizationText m_guildLevlMaxText = null!;

    [FromLayout] private readonly SceneObject m_editGuildNameAnchor = null!, m_privateToggleAnchor = null!;
    [FromLayout] private readonly Toggle m_privateToggle = null!;

    private static MORVGuildManager Manager => MORVGuildManager.Instance;

    private static bool IsPrivate => Manager.LocalGuildInfo?.Recruiting == GuildRecruitmentStatus.INVITE;

    /// <summary>Only call this while the player is in a guild.</summary>
    public static GuildOverviewUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<GuildOverviewUI>(MORVUISettings.Instance.GuildOverviewUITID);
        screen?.Initialize();
        return screen;
    }

    public void Initialize()
    {
        if (Manager.LocalPublicGuildData is { } publicData)
            m_guildLevelText.SetMadlibArgs("AMT", publicData.GuildLevelDisplay);
        m_xpMeter.SetMeter(Manager.LocalGuildCurrentLevelXP, Manager.LocalGuildCurrentLevelXPRequired);
        m_currentLevelBenefitsDesc.SetMadlibArgs("TEXT", Manager.LocalGuildCurrentLevelBenefitsDesc);
        m_nextLevelBenefitsDesc.SetMadlibArgs("TEXT", Manager.LocalGuildNextLevelBenefitsDesc ?? m_guildLevlMaxText);

        m_privateToggle.SetSilently(IsPrivate);
        m_editGuildNameAnchor.IsActive = Manager.LocalPlayerInfo?.Role == GuildMemberRole.MASTER;
        m_privateToggleAnchor.IsActive = Manager.CanLocalPlayerChangeBanner();
        m_guildIcon.ApplyLocalClickAction(OnGuildIconClicked);
        RefreshName();
        RefreshBanner();
    }

    public void OnGuildIconClicked() => GuildCustomizationUI.OpenUI();

    [FromLayout]
    public void OnEditGuildNameClicked() => GuildRenameUI.OpenUI();

    [FromLayout]
    public void OnPrivateGuildToggleClicked(bool isOn)
    {
        var texts = Session.LocSettings;
        var question = isOn ? texts.ToPrivateGuildWarningText : texts.ToPublicGuildWarningText;
        MessageBox.OKCancel(question, () => SetPrivate(isOn), ResetToggle)?.CloseWith(this);
    }

    [FromLayout]
    public void OnClose() => UIManager.CloseUI(this);

    protected override void OnActivated()
    {
        Listen(typeof(GuildCustomizationUI), nameof(GuildCustomizationUI.OnGuildBannerChangeSuccess), RefreshBanner);
        Listen(typeof(GuildRenameUI), nameof(GuildRenameUI.OnGuildNameChanged), RefreshName);
    }

    private void RefreshName()
    {
        if (Manager is { LocalGuildInfo: { } guild, LocalPublicGuildData: not null })
            m_guildNameText.SetMadlibArgs("GUILD_NAME", MORVGuildManager.NameOf(guild));
    }

    private void RefreshBanner()
    {
        if (Manager is { LocalGuildInfo: not null, LocalPublicGuildData: not null })
            m_guildIcon.ApplyFromLocal();
    }

    private void SetPrivate(bool isPrivate)
    {
        var wanted = isPrivate ? GuildRecruitmentStatus.INVITE : GuildRecruitmentStatus.OPEN;
        if (Manager.LocalGuildInfo is not { } guild || guild.Recruiting == wanted)
            return;
        if (!Manager.EditGuild(guild.GuildID, OnAnswer, recruiting: wanted))
            ResetToggle();

        void OnAnswer(GuildErrorCode errorCode, GuildInfo? changed)
        {
            if (errorCode == GuildErrorCode.None && changed is not null)
                Manager.SetLocalGuildInfo(changed);
            if (IsLive)
                ResetToggle();
        }
    }

    /// <summary>Resets the switch to the guild's real state.</summary>
    private void ResetToggle() => m_privateToggle.SetSilently(IsPrivate);
}
