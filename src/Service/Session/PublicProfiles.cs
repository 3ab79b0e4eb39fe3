using Platform.Guilds;

namespace MORV.Service;

/// <summary>The one place where the service looks up what anybody may know about a player or a guild.</summary>
/// <remarks>Name and last activity belong to the player's handle: see <see cref="Handles"/>.</remarks>
internal static class PublicProfiles
{
    /// <summary>Returns a player's level, looks, power, league and guild.</summary>
    /// <returns>Null if nobody has that handle, or a real player has it who has never played.</returns>
    public static MORVPublicPlayerData? FindPublicData(Transaction transaction, string playerID)
    {
        if (transaction.FindPlayer(playerID) is { } player)
            return MORVPublicPlayerData.Of(player.Session);
        var population = transaction.World.Population;
        if (population.Find(playerID) is not { } inhabitant)
            return null;
        var profile = population.PublicDataOf(inhabitant);
        if (GuildSimulation.BringUpToDate(transaction).Of(playerID) is { } guild)
        {
            profile.m_guildID = guild.ID;
            profile.m_guildBannerURL = guild.BannerUrl;
        }
        profile.m_pvpLeagueID = new LeagueBoards(transaction).LeagueOf(inhabitant);
        return profile;
    }

    /// <summary>Returns a guild without the data that only its members may see.</summary>
    /// <returns>Null if there is no such guild.</returns>
    public static GuildInfo? FindGuild(Transaction transaction, string guildID) =>
        GuildSimulation.BringUpToDate(transaction).Find(guildID)?.Describe(withPrivateData: false);
}
