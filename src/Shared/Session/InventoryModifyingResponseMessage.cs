namespace MORV.Shared;

/// <summary>A response that can change any area of the player's data. Null means no change.</summary>
public class InventoryModifyingResponseMessage : GoalsModifyingResponseMessage
{
    public AlertsModifications? AlertMods { get; set; }
    public ItemsModifications? ItemsMods { get; set; }
    public CombatantModifications? CombatantMods { get; set; }
    public TeamsModifications? TeamMods { get; set; }
    public CurrencyModifications? CurrencyMods { get; set; }
    public UserSaveModifications? UserDataMods { get; set; }

    /// <summary>Applied after all other changes. Anything that concerns a turn is applied by the response of the respective call instead.</summary>
    public BoardModifications? BoardMods { get; set; }

    public SubscriptionSaveDataContainer? Subscriptions { get; set; }
    public StoreSaveData? StoreData { get; set; }
    public AdsSaveData? AdsSaveData { get; set; }
    public DailyRewardSaveDataContainer? DailyRewardData { get; set; }
    public DungeonModifications? DungeonMods { get; set; }
    public PvPModifications? PvPMods { get; set; }
    public SummoningSaveData? SummoningSaveData { get; set; }
    public StorageModifications? StorageMods { get; set; }
    public ActivityModifications? ActivityMods { get; set; }
    public GuildModifications? GuildMods { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        var currencies = CurrencyMods;
        CurrencyMods = call.WithholdCurrencies ? null : currencies;
        session.Apply(this, call.Name, call.QueueCurrencyTravel);
        CurrencyMods = currencies;
        BoardMods?.Apply(session, (call.Request as BoardRequestMessage)?.BoardTID ?? 0);
    }

    /// <summary>Appends the granted rewards, in the form in which reward screens show them.</summary>
    /// <param name="filter">Selects the modifications to show; null for all.</param>
    public virtual void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, DisplayInfoOptions? options = null,
        Predicate<SourcedModification>? filter = null)
    {
        GetHeldDisplayInfos(session, outList, options, filter);
        PvPMods?.GetDisplayInfos(session, outList);
        GuildMods?.GetDisplayInfos(session, outList);
        StorageMods?.GetDisplayInfos(session, outList, filter);
        CombatantMods?.GetDisplayInfos(session, outList, options);
    }

    public void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, DisplayInfoOptions? options, string source) =>
        GetDisplayInfos(session, outList, options, mod => mod.Source == source);

    /// <summary>Only includes areas whose modifications have a source: items, currencies, experience and storage.</summary>
    public void GetSourcedDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, DisplayInfoOptions? options,
        Predicate<SourcedModification>? filter)
    {
        GetHeldDisplayInfos(session, outList, options, filter);
        StorageMods?.GetDisplayInfos(session, outList, filter);
    }

    private void GetHeldDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, DisplayInfoOptions? options,
        Predicate<SourcedModification>? filter)
    {
        ItemsMods?.GetDisplayInfos(session, outList, filter);
        CurrencyMods?.GetDisplayInfos(session, outList, options, filter);
        UserDataMods?.GetDisplayInfos(session, outList, filter);
    }
}
