namespace MORV.Shared;

/// <summary>An item that a hero wears.</summary>
public abstract class GearTypeComponent : InventoryItemTypeComponent
{
    public override string AnalyticType => "gear";
    public override Type InventoryKind => typeof(GearTypeComponent);

    public override int GetInventoryLimit() => MORVConsts.MAX_GEAR_LIMIT;

    /// <summary>Returns what an item adds to the stats of its wearer.</summary>
    /// <param name="overrideProgression">The progress to use for a preview, or null for the item's own.</param>
    public abstract List<StatModification> GetStatModifications(ItemSaveData saveData, GameSession session,
        ProgressionSaveData? overrideProgression = null, CombatantInstance? owner = null);
}
