using System.Globalization;
using Platform.Guilds;

namespace MORV.Client;

/// <summary>Finds the picture for the address of a guild's banner. It is either part of the game or downloaded.</summary>
public static class GuildBanners
{
    public const string GUILD_BANNER_TID_PREFIX = "TID_";

    /// <summary>Returns the name of the file, without the extension.</summary>
    public static string BannerImageKeyFromURL(string url)
    {
        var key = url.IndexOf(".png", StringComparison.Ordinal) is > 0 and var ending ? url[..ending] : url;
        return key.LastIndexOf('/') is > 0 and var slash ? key[(slash + 1)..] : key;
    }

    /// <returns>0 if the picture isn't part of the game.</returns>
    public static int BannerImageSDDTIDFromKey(string key) =>
        int.TryParse(key.Replace(GUILD_BANNER_TID_PREFIX, ""), CultureInfo.InvariantCulture, out var spriteTID) ? spriteTID : tid.NULL;

    [PublicAPI]
    public static string BannerImageKeyFromLocalSDDTID(int spriteTID) =>
        GUILD_BANNER_TID_PREFIX + spriteTID.ToString(CultureInfo.InvariantCulture);

    /// <param name="onDownloadCompleted">Not called if there is no such picture.</param>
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
            GuildManager.Instance.LoadBannerImage(url, texture =>
            {
                if (texture is not null)
                    onDownloadCompleted(SpriteOf(texture));
            });
        }
    }

    /// <returns>False if either is missing.</returns>
    public static bool ApplyBannerSpriteToIcon(Image? image, Sprite? sprite)
    {
        if (image is null || sprite is null)
            return false;
        image.Sprite = sprite;
        return true;
    }

    /// <inheritdoc cref="ApplyBannerSpriteToIcon"/>
    public static bool ApplyBannerTextureToIcon(Image? image, Texture? texture) =>
        ApplyBannerSpriteToIcon(image, texture is null ? null : SpriteOf(texture));

    private static Sprite SpriteOf(Texture texture) => new(texture, new(0.5f));
}
