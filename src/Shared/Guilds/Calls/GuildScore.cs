using MORV.Shared;

namespace Platform.Guilds;

/// <summary>Adds to a guild's score, or takes from it.</summary>
public sealed record UpdateGuildScoreRequest(string GuildID, string FromPlayerID, int ScoreDelta);

/// <summary>Gives the guild some of the player's own.</summary>
public sealed record DonationToGuildRequest(string m_guildID, string m_fromPlayerID, int m_amount);

/// <summary>With what was given.</summary>
public sealed class MORVGuildDonationResponse(GuildErrorCode errorCode, long serverTime) : GuildBaseResponse(errorCode, serverTime), IHasModifications
{
    public MORVGuildDonationResponse() : this(GuildErrorCode.None, 0) { }

    public InventoryModifyingResponseMessage? InventoryMods { get; set; }

    InventoryModifyingResponseMessage? IHasModifications.Modifications { get => InventoryMods; set => InventoryMods = value; }
}

/// <summary>For developers: forgets what one player has given.</summary>
public sealed record CSRClearPlayerGuildDonationsRequest(string m_guildID, string m_fromPlayerID);

/// <summary>For developers: forgets what everybody has given.</summary>
public sealed record CSRClearGuildDonationsRequest(string m_guildID);
