using Platform.Guilds;

namespace MORV.Client;

/// <summary>A guild's banner, with its level and the way to the next where there is room for them.</summary>
public sealed class GuildBannerIconEntry : Component
{
    private readonly SceneObject? m_selected, m_loadingSwirly, m_progressBar;
    private readonly Image? m_icon, m_expFillImage;
    private readonly Label? m_guildLevelText;
    private readonly Button? m_iconButton;

    /// <summary>The picture is hidden until it is there.</summary>
    private readonly bool m_manageIconVisibility = true;

    private string m_key = "", m_url = "";
    private int m_guildLevel;
    private Action? m_onClickLocalAction;

    static GuildBannerIconEntry() => AppStatics.OnReset(() => OnBannerEntrySelected = null);

    /// <summary>Any banner has been clicked.</summary>
    public static event Action<GuildBannerIconEntry>? OnBannerEntrySelected;

    /// <summary>The name of its picture, by which the service knows it.</summary>
    public string Key => m_key;

    public string URL => m_url;
    public Image? Icon => m_icon;

    /// <summary>Counted from 0.</summary>
    public int GuildLevel => m_guildLevel;

    public int GuildLevelDisplay => m_guildLevel + 1;
    public bool IsImageLoaded { get; private set; }

    private static int DefaultBannerTID => Session.GuildSettings.m_defaultBannerImageTID;

    /// <param name="fillAmount">Of the way to the next level; below 0: no bar is shown.</param>
    /// <param name="useDefaultIfLocalNotFound">Else a picture that isn't the game's own is fetched.</param>
    public void Apply(string bannerURL, int guildLevel, float fillAmount, bool useDefaultIfLocalNotFound)
    {
        m_key = GuildBanners.BannerImageKeyFromURL(bannerURL);
        m_url = bannerURL;
        m_guildLevel = guildLevel;
        m_loadingSwirly?.IsActive = false;
        m_guildLevelText?.Owner.IsActive = true;
        m_guildLevelText.SetMadlibArgs("AMT", GuildLevelDisplay);
        m_progressBar?.IsActive = fillAmount >= 0;
        m_expFillImage?.Owner.IsActive = true;
        m_expFillImage?.Fill = Math.Clamp(fillAmount, 0, 1);

        IsImageLoaded = Show(GuildBanners.BannerImageSDDTIDFromKey(m_key)) || (useDefaultIfLocalNotFound && Show(DefaultBannerTID));
        m_icon?.Owner.IsActive = IsImageLoaded;
        if (!IsImageLoaded && m_url.Length > 0)
            Download();
    }

    /// <summary>The banner of the player's own guild. After a reload its data comes a little later: until then it stays as it is.</summary>
    public void ApplyFromLocal()
    {
        if (MORVGuildManager.Instance is { LocalGuildInfo: { } guild, LocalPublicGuildData: { } data } manager)
            Apply(guild.BannerImageUrl, data.m_guildLevel, manager.LocalGuildLevelProgress, useDefaultIfLocalNotFound: true);
    }

    /// <summary>Without one a banner of the usual layout is no button.</summary>
    public void ApplyLocalClickAction(Action? action)
    {
        m_onClickLocalAction = action;
        m_iconButton?.Owner.IsActive = action is not null;
    }

    public void HideGuildLevelAndFill()
    {
        m_guildLevelText?.Owner.IsActive = false;
        m_expFillImage?.Owner.IsActive = false;
        m_progressBar?.IsActive = false;
    }

    public void SetInteractive(bool interactive) => m_iconButton?.IsInteractable = interactive;

    public void Toggle(bool isOn) => m_selected?.IsActive = isOn;

    public void OnClicked()
    {
        OnBannerEntrySelected?.Invoke(this);
        m_onClickLocalAction?.Invoke();
    }

    protected override void OnActivated()
    {
        if (m_manageIconVisibility)
            m_icon?.Owner.IsActive = IsImageLoaded;
    }

    private bool Show(int spriteTID) => spriteTID != tid.NULL && GuildBanners.ApplyBannerSpriteToIcon(m_icon, DisplayDataUtils.GetIcon(spriteTID));

    private void Download()
    {
        var url = m_url;
        m_loadingSwirly?.IsActive = true;
        GuildManager.Instance.LoadBannerImage(url, texture =>
        {
            // The widget may be another guild's by now.
            if (!this.Alive() || m_url != url)
                return;
            IsImageLoaded = GuildBanners.ApplyBannerTextureToIcon(m_icon, texture) || Show(DefaultBannerTID);
            m_icon?.Owner.IsActive = IsImageLoaded;
            m_loadingSwirly?.IsActive = false;
        });
    }
}
