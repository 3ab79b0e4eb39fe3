using Platform.Guilds;
using static Platform.Guilds.GuildErrorCode;

namespace MORV.Service;

/// <summary>What a guild may be called, and what it may say of itself. Whatever isn't allowed ends the call.</summary>
internal sealed class GuildTexts(Transaction transaction)
{
    private readonly GuildSettings m_settings = transaction.Guilds.Settings;

    private List<string> ForbiddenWords => FriendSettings.Of(transaction.Catalogue.Loader).m_forbiddenWords;

    /// <param name="renamed">The guild that gets it; null: a new one.</param>
    /// <returns>As it is stored.</returns>
    public string CheckName(string? wanted, Guild? renamed = null)
    {
        var name = NameFilter.Tidy(wanted ?? "");
        Refusal.Unless(name.Length <= m_settings.m_maxGuildNameLength, NameTooLong);
        Refusal.Unless(NameFilter.Allows(name, transaction.Catalogue.Loader), InvalidGuildName);
        var holder = transaction.Database.FindWithQuery<GuildRow>("SELECT * FROM guilds WHERE NameKey = ?", Handles.KeyOf(name));
        Refusal.Unless(holder is null || holder.GuildID == renamed?.ID, NameTaken);
        return name;
    }

    /// <summary>For a text that may be anything: nothing in it may begin a new line or stay unseen.</summary>
    /// <returns>As it is stored.</returns>
    public string Check(string? text, int longest, GuildErrorCode tooLong, GuildErrorCode invalid)
    {
        var tidy = string.Concat((text ?? "").Select(letter => char.IsControl(letter) ? ' ' : letter)).Trim();
        Refusal.Unless(tidy.Length <= longest, tooLong);
        Refusal.Unless(!ForbiddenWords.Exists(word => tidy.Contains(word, StringComparison.OrdinalIgnoreCase)), invalid);
        return tidy;
    }

    /// <param name="key">Only looked up among the banners on offer.</param>
    public int CheckBanner(string? key)
    {
        var bannerTID = tid.FromImageKey(key);
        Refusal.Unless(m_settings.IsGuildBannerSDDTIDBeingUsed(bannerTID), UnknownBannerImage);
        return bannerTID;
    }
}
