namespace MORV.Shared;

/// <summary>Requests three new opponents. This is free after a certain time, and has a price before.</summary>
/// <param name="playerID">Ignored by the service, which uses the logged-in player.</param>
public sealed class GetNewPvPOpponentsRequestMessage(string? playerID)
{
    public GetNewPvPOpponentsRequestMessage() : this(null) { }

    public string? PlayerID { get; set; } = playerID;
}

/// <summary>The new opponents, and the price that was paid.</summary>
public sealed class GetNewPvpOpponentsResponseMessage : PvPResponse
{
    [PublicAPI]
    [JsonIgnore] public PvPModifications? PvPMods
    {
        get => Modifications?.PvPMods;
        set => (Modifications ??= new()).PvPMods = value;
    }

    [PublicAPI]
    [JsonIgnore] public CurrencyModifications? CurrencyMods
    {
        get => Modifications?.CurrencyMods;
        set => (Modifications ??= new()).CurrencyMods = value;
    }
}
