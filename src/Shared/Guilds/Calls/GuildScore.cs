using MORV.Shared;

namespace Platform.Guilds;

/// <summary>Changes a guild's score by a positive or negative amount.</summary>
public sealed record UpdateGuildScoreRequest(string GuildID, string FromPlayerID, int ScoreDelta);

/// <summary>Donates some of the player's gold to the guild.</summary>
public sealed record DonationToGuildRequest(string m_guildID, string m_fromPlayerID, int m_amount);

/// <summary>Also contains the donated amount, as a change to the player's currencies.</summary>
public sealed class MORVGuildDonationResponse(GuildErrorCode errorCode, long serverTime) : GuildBaseResponse(errorCode, serverTime), IHasModifications
{
    public MORVGuildDonationResponse() : this(GuildErrorCode.None, 0) { }

    public InventoryModifyingResponseMessage? InventoryMods { get; set; }

    InventoryModifyingResponseMessage? IHasModifications.Modifications { get => InventoryMods; set => InventoryMods = value; }
}

/// <summary>For developers: clears the donations of one player.</summary>
public sealed record CSRClearPlayerGuildDonationsRequest(string m_guildID, string m_fromPlayerID);

/// <summary>For developers: clears all donations to a guild.</summary>
public sealed record CSRClearGuildDonationsRequest(string m_guildID);
