namespace MORV.Tests;

/// <summary>The guild's settings say when there are new keys for its boss, and how many. The key's own file must say the same.</summary>
public sealed class BossKeyRefills : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        foreach (var guild in content.All<GuildSettings>("settings"))
        {
            var key = content.All<RegeneratingCurrencyTemplate>("currencies").FirstOrDefault(currency => currency.ProductID == guild.GuildBossFightCost?.ID);
            if (key is not { m_restoreType: RegeneratingCurrencyTemplate.RestoreMethodType.TimeOfDay }
                || key.m_restoreTimeOfDay != guild.GuildBossDailyRefreshTime
                || (key.ProductID, key.m_restoreAmount) != (guild.GuildBossCurrencyRestored?.ID, guild.GuildBossCurrencyRestored?.Amount))
            {
                report.Error(guild, "m_guildBossCurrencyRestored", $"must refill the key at the same time and by the same amount as {key?.name ?? "its currency"}");
            }
        }
    }
}
