using Platform.Guilds;
using static Platform.Guilds.GuildErrorCode;

namespace MORV.Service;

/// <summary>Checks the names and texts of guilds. Anything that isn't allowed ends the call.</summary>
internal sealed class GuildTexts(Transaction transaction)
{
    private readonly GuildSettings m_settings = transaction.Guilds.Settings;

    private List<string> ForbiddenWords => FriendSettings.Of(transaction.Catalogue.Loader).m_forbiddenWords;

    /// <param name="renamed">The guild that is renamed; null for a new one.</param>
    /// <returns>The name as it is stored.</returns>
    public string CheckName(string? wanted, Guild? renamed = null)
    {
        var name = NameFilter.Tidy(wanted ?? "");
        Refusal.Unless(name.Length <= m_settings.MaxGuildNameLength, NameTooLong);
        Refusal.Unless(NameFilter.Allows(name, transaction.Catalogue.Loader), InvalidGuildName);
        var holder = transaction.Database.FindWithQuery<GuildRow>("SELECT * FROM guilds WHERE NameKey = ?", Handles.KeyOf(name));
        Refusal.Unless(holder is null || holder.GuildID == renamed?.ID, NameTaken);
        return name;
    }

    /// <summary>Checks a free text. Line breaks and other control characters are replaced with spaces.</summary>
    /// <returns>The text as it is stored.</returns>
    public string Check(string? text, int longest, GuildErrorCode tooLong, GuildErrorCode invalid)
    {
        var tidy = string.Concat((text ?? "").Select(letter => char.IsControl(letter) ? ' ' : letter)).Trim();
        Refusal.Unless(tidy.Length <= longest, tooLong);
        Refusal.Unless(!ForbiddenWords.Exists(word => tidy.Contains(word, StringComparison.OrdinalIgnoreCase)), invalid);
        return tidy;
    }

    /// <param name="key">The key of one of the available banners.</param>
    public int CheckBanner(string? key)
    {
        var bannerTID = tid.FromImageKey(key);
        Refusal.Unless(m_settings.IsGuildBannerSDDTIDBeingUsed(bannerTID), UnknownBannerImage);
        return bannerTID;
    }
}
