namespace MORV.Shared;

/// <summary>The whole state of a player, sent once when the game starts.</summary>
public sealed class InitPlayerDataResponseMessage : PlayerDataResponseMessage
{
    /// <summary>Each currency as it is stored, or its default where the player never had it.</summary>
    public List<CurrencyModification> DefaultCurrencies { get; set; } = [];

    public bool PvPEnabled { get; set; }
    public bool PvPSeasonUpdateInProgress { get; set; }
    public List<object> SaveDatas { get; set; } = [];

    /// <summary>Goals that the service completed on the player's behalf.</summary>
    public List<string> AutoCompletedGoalIDs { get; set; } = [];
}
