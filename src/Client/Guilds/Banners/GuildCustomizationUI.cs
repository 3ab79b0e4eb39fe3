using Platform.Guilds;

namespace MORV.Client;

/// <summary>The screen for changing the banner of the player's guild.</summary>
public sealed class GuildCustomizationUI : Component
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GuildCustomizationUI));

    [FromLayout] private readonly GuildBannerIconEntry m_currentGuildIcon = null!;
    [FromLayout] private readonly CoreButton m_setGuildIconButton = null!;
    [FromLayout] private readonly TooltipArea m_authorityTooltip = null!, m_hangsAlreadyTooltip = null!;
    [FromLayout] private readonly GuildBannerChoice m_banners = null!;

    static GuildCustomizationUI() => AppStatics.OnReset(() => OnGuildBannerChangeSuccess = null);

    public static event Action? OnGuildBannerChangeSuccess;

    private static MORVGuildManager Manager => MORVGuildManager.Instance;

    public static GuildCustomizationUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<GuildCustomizationUI>(MORVUISettings.Instance.GuildCustomizationUITID);
        screen?.Initialize();
        return screen;
    }

    public void Initialize()
    {
        if (Manager is not { LocalGuildInfo: not null, LocalPublicGuildData: not null })
            return;
        m_banners.OnChosen = RefreshButton;
        m_banners.Initialize(sm_log);
        RefreshCurrentGuildBanner();
    }

    public void RefreshCurrentGuildBanner()
    {
        if (Manager is { LocalGuildInfo: not null, LocalPublicGuildData: not null })
            m_currentGuildIcon.ApplyFromLocal();
        RefreshButton();
    }

    [FromLayout]
    public void OnSetClicked()
    {
        if (Manager.LocalPlayerInfo is not { } member)
            return;
        if (member.Role == GuildMemberRole.MEMBER)
            m_authorityTooltip.ShowTooltip();
        else if (m_banners.Selected is not { } banner)
            MessageBox.OK(Session.GuildSettings.BannerRequiredToCreateText);
        else if (banner.Key == GuildBanners.BannerImageKeyFromURL(Manager.LocalGuildInfo?.BannerImageUrl ?? ""))
            m_hangsAlreadyTooltip.ShowTooltip();
        else if (Manager.LocalGuildInfo is { } guild)
            SetBanner(guild, banner.Key);
    }

    [FromLayout]
    public void OnClose() => UIManager.CloseUI(this);

    protected override void OnActivated() => OnGuildBannerChangeSuccess += RefreshCurrentGuildBanner;

    protected override void OnDeactivated() => OnGuildBannerChangeSuccess -= RefreshCurrentGuildBanner;

    private void RefreshButton() => m_setGuildIconButton.IsInteractable = m_banners.Selected is not null;

    private static void SetBanner(GuildInfo guild, string key) => Manager.EditGuild(guild.GuildID, (code, changed) =>
    {
        if (code != GuildErrorCode.None)
            return;
        if (changed is not null)
            Manager.SetLocalGuildInfo(changed);
        OnGuildBannerChangeSuccess?.Invoke();
    }, bannerImageKey: key);
}
