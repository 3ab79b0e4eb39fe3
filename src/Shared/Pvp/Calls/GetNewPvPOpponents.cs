namespace MORV.Shared;

/// <summary>Asks for three others. That is free from time to time, and has a price in between.</summary>
/// <param name="playerID">The service goes by who is logged in.</param>
public sealed class GetNewPvPOpponentsRequestMessage(string? playerID)
{
    public string? PlayerID { get; set; } = playerID;
}

/// <summary>The new opponents, and what they have cost.</summary>
public sealed class GetNewPvpOpponentsResponseMessage : PvPResponse
{
    [JsonIgnore] public PvPModifications? PvPMods => Modifications?.PvPMods;
    [JsonIgnore] public CurrencyModifications? CurrencyMods => Modifications?.CurrencyMods;
}
