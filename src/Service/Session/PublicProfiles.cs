using Platform.Guilds;

namespace MORV.Service;

/// <summary>The one place where the service finds what anybody may know of a player or a guild.</summary>
/// <remarks>Name and last activity belong to the player's handle: see <see cref="Handles"/>.</remarks>
internal static class PublicProfiles
{
    /// <summary>Level, looks, power, league and guild.</summary>
    /// <returns>Null: nobody has that handle.</returns>
    public static MORVPublicPlayerData? FindPublicData(Transaction transaction, string playerID)
    {
        if (transaction.FindPlayer(playerID) is { } player)
            return MORVPublicPlayerData.Of(player.Session);
        var population = transaction.World.Population;
        return population.Find(playerID) is { } inhabitant ? population.PublicDataOf(inhabitant) : null;
    }

    /// <summary>Without what only its members may know.</summary>
    /// <returns>Null: there is no such guild. So far there is none at all.</returns>
    public static GuildInfo? FindGuild(Transaction transaction, string guildID) => null;
}
