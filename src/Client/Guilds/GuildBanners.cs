using System.Globalization;

namespace MORV.Client;

/// <summary>From the address that names a guild's banner to its picture: one of the game's own, or one that is fetched.</summary>
public static class GuildBanners
{
    private const string LOCAL_PREFIX = "TID_";

    private static ImageCache? sm_fetched;

    static GuildBanners() => AppStatics.OnReset(() => sm_fetched = null);

    /// <summary>The name of its file, without the ending.</summary>
    public static string BannerImageKeyFromURL(string url)
    {
        var key = url.IndexOf(".png", StringComparison.Ordinal) is > 0 and var ending ? url[..ending] : url;
        return key.LastIndexOf('/') is > 0 and var slash ? key[(slash + 1)..] : key;
    }

    /// <returns>0: it is none of the game's own pictures.</returns>
    public static int BannerImageSDDTIDFromKey(string key) =>
        int.TryParse(key.Replace(LOCAL_PREFIX, ""), CultureInfo.InvariantCulture, out var spriteTID) ? spriteTID : tid.NULL;

    public static string BannerImageKeyFromLocalSDDTID(int spriteTID) => LOCAL_PREFIX + spriteTID.ToString(CultureInfo.InvariantCulture);

    /// <param name="onDownloadCompleted">Isn't called where there is no such picture.</param>
    public static void BannerImageSpriteFromURL(string url, Action<Sprite> onDownloadCompleted)
    {
        var key = BannerImageKeyFromURL(url);
        if (BannerImageSDDTIDFromKey(key) is not tid.NULL and var spriteTID)
        {
            if (DisplayDataUtils.GetIcon(spriteTID) is { } own)
                onDownloadCompleted(own);
        }
        else if (key.Length > 0)
        {
            (sm_fetched ??= new("GuildBanners")).GetImage(key, url, texture =>
            {
                if (texture is not null)
                    onDownloadCompleted(new(texture, new(0.5f)));
            });
        }
    }
}
