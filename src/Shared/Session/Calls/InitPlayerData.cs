namespace MORV.Shared;

/// <summary>All of a player's data, sent when the game starts.</summary>
public sealed class InitPlayerDataResponseMessage : PlayerDataResponseMessage
{
    /// <summary>The stored balance of each currency, or its default if the player has never had it.</summary>
    public List<CurrencyModification> DefaultCurrencies { get; set; } = [];

    public bool PvPEnabled { get; set; }
    public bool PvPSeasonUpdateInProgress { get; set; }
    public List<object> SaveDatas { get; set; } = [];

    /// <summary>The ids of goals that the service has completed at once, because the player had already reached them.</summary>
    public List<string> AutoCompletedGoalIDs { get; set; } = [];
}
