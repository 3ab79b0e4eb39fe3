using Platform.Guilds;

namespace MORV.Client;

/// <summary>A grid with the banners that a guild can choose from.</summary>
public sealed class GuildBannerChoice : Component
{
    [FromLayout] private readonly SceneObject m_bannerIconGridAnchor = null!;
    [FromLayout] private readonly int m_guildBannerIconEntry;

    private readonly List<GuildBannerIconEntry> m_bannerIconEntries = [];

    /// <summary>Called when the player has selected a banner.</summary>
    public Action? OnChosen { get; set; }

    public GuildBannerIconEntry? Selected { get; private set; }

    /// <summary>Creates the banners. If they aren't known yet, the service is asked for them first.</summary>
    /// <param name="log">The log of the screen that shows the choice.</param>
    public void Initialize(LogSubSystem log)
    {
        if (GuildManager.Instance.BannerImageCache.Count > 0)
            CreateBannerImagesFromManagerCache();
        else
            GuildManager.Instance.GetAvailableBannerImages(_ =>
            {
                log.Status($"Retrieved {GuildManager.Instance.BannerImageCache.Count} available banners");
                if (this.Alive())
                    CreateBannerImagesFromManagerCache();
            });
    }

    protected override void OnActivated() => GuildBannerIconEntry.OnBannerEntrySelected += Select;

    protected override void OnDeactivated() => GuildBannerIconEntry.OnBannerEntrySelected -= Select;

    private void CreateBannerImagesFromManagerCache()
    {
        GameObjectPool.ReleaseAllToPool(m_bannerIconEntries);
        Selected = null;
        foreach (var url in GuildManager.Instance.BannerImageCache.Values)
        {
            var bannerTID = GuildBanners.BannerImageSDDTIDFromKey(GuildBanners.BannerImageKeyFromURL(url));
            if (!Session.GuildSettings.IsGuildBannerSDDTIDBeingUsed(bannerTID)
                || GameObjectPool.GetFromPool<GuildBannerIconEntry>(m_guildBannerIconEntry, m_bannerIconGridAnchor) is not { } entry)
                continue;
            entry.Owner.IsActive = true;
            entry.Apply(url, guildLevel: 0, fillAmount: 0, useDefaultIfLocalNotFound: false);
            entry.SetInteractive(true);
            entry.HideGuildLevelAndFill();
            entry.Toggle(false);
            m_bannerIconEntries.Add(entry);
        }
    }

    /// <summary>Called for every banner on the screen that is clicked, so others are ignored.</summary>
    private void Select(GuildBannerIconEntry entry)
    {
        if (!m_bannerIconEntries.Contains(entry))
            return;
        Selected?.Toggle(false);
        Selected = entry;
        entry.Toggle(true);
        OnChosen?.Invoke();
    }
}
