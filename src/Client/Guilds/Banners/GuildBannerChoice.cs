using Platform.Guilds;

namespace MORV.Client;

/// <summary>The banners among which a guild may choose, in a grid. One of them is chosen.</summary>
public sealed class GuildBannerChoice : Component
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GuildBannerChoice));

    private readonly SceneObject m_bannerIconGridAnchor = null!;
    private readonly int m_guildBannerIconEntry;

    private readonly List<GuildBannerIconEntry> m_bannerIconEntries = [];

    /// <summary>Called when the player has chosen.</summary>
    public Action? OnChosen { get; set; }

    public GuildBannerIconEntry? Selected { get; private set; }

    /// <summary>Once: the service tells which there are.</summary>
    public void Initialize()
    {
        if (GuildManager.Instance.BannerImageCache.Count > 0)
            CreateBannerImagesFromManagerCache();
        else
            GuildManager.Instance.GetAvailableBannerImages(_ =>
            {
                sm_log.Status($"Retrieved {GuildManager.Instance.BannerImageCache.Count} available banners");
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

    /// <summary>Any banner on the screen may have been clicked.</summary>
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
