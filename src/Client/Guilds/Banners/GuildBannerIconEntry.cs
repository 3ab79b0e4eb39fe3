using Platform.Guilds;

namespace MORV.Client;

/// <summary>A guild's banner, optionally with the guild's level and the progress towards the next one.</summary>
public sealed class GuildBannerIconEntry : Component
{
    [FromLayout] private readonly SceneObject? m_selected, m_loadingSwirly, m_progressBar;
    [FromLayout] private readonly Image? m_icon, m_expFillImage;
    [FromLayout] private readonly Label? m_guildLevelText;

    /// <summary>The level's text with its background. Layouts hide it, because the level isn't known at first.</summary>
    [FromLayout] private readonly SceneObject? m_guildLevelAnchor;

    [FromLayout] private readonly Button? m_iconButton;

    /// <summary>Whether the picture is hidden until it has been loaded.</summary>
    [FromLayout] private readonly bool m_manageIconVisibility = true;

    private string m_key = "", m_url = "";
    private int m_guildLevel;
    private Action? m_onClickLocalAction;

    static GuildBannerIconEntry() => AppStatics.OnReset(() => OnBannerEntrySelected = null);

    /// <summary>Raised when any banner has been clicked.</summary>
    public static event Action<GuildBannerIconEntry>? OnBannerEntrySelected;

    /// <summary>The name of the picture, which identifies it for the service.</summary>
    public string Key => m_key;

    public string URL => m_url;
    public Image? Icon => m_icon;

    /// <summary>Counted from 0.</summary>
    public int GuildLevel => m_guildLevel;

    public int GuildLevelDisplay => m_guildLevel + 1;
    public bool IsImageLoaded { get; private set; }

    private static int DefaultBannerTID => Session.GuildSettings.DefaultBannerImageTID;

    /// <param name="fillAmount">The progress towards the next level. Negative if it isn't known, which hides the bar.</param>
    /// <param name="useDefaultIfLocalNotFound">
    /// Whether to show the default banner if the game doesn't have the picture. Otherwise it is downloaded.
    /// </param>
    public void Apply(string bannerURL, int guildLevel, float fillAmount, bool useDefaultIfLocalNotFound)
    {
        m_key = GuildBanners.BannerImageKeyFromURL(bannerURL);
        m_url = bannerURL;
        m_guildLevel = guildLevel;
        m_loadingSwirly?.IsActive = false;
        m_guildLevelAnchor?.IsActive = true;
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

    /// <summary>
    /// Shows the banner of the player's own guild. Does nothing while the guild's data isn't loaded, as is the case shortly after a reload.
    /// </summary>
    public void ApplyFromLocal()
    {
        if (MORVGuildManager.Instance is { LocalGuildInfo: { } guild, LocalPublicGuildData: { } data } manager)
            Apply(guild.BannerImageUrl, data.GuildLevel, manager.LocalGuildLevelProgress, useDefaultIfLocalNotFound: true);
    }

    /// <summary>Sets what a click does. Without an action, the banner's button is hidden.</summary>
    public void ApplyLocalClickAction(Action? action)
    {
        m_onClickLocalAction = action;
        m_iconButton?.Owner.IsActive = action is not null;
    }

    public void HideGuildLevelAndFill()
    {
        m_guildLevelAnchor?.IsActive = false;
        m_guildLevelText?.Owner.IsActive = false;
        m_expFillImage?.Owner.IsActive = false;
        m_progressBar?.IsActive = false;
    }

    public void SetInteractive(bool interactive) => m_iconButton?.IsInteractable = interactive;

    public void Toggle(bool isOn) => m_selected?.IsActive = isOn;

    [FromLayout]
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
            // The entry may be showing a different guild by now.
            if (!this.Alive() || m_url != url)
                return;
            IsImageLoaded = GuildBanners.ApplyBannerTextureToIcon(m_icon, texture) || Show(DefaultBannerTID);
            m_icon?.Owner.IsActive = IsImageLoaded;
            m_loadingSwirly?.IsActive = false;
        });
    }
}
