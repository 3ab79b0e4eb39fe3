using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts items that are raised to a level.</summary>
public abstract class ItemLevelReachedProgressCounter<TKind> : ProgressCounterT<ItemLevelReachedData> where TKind : InventoryItemTypeComponent
{
    /// <summary>Zero-based, so players see one more. Below 1, every level counts.</summary>
    public int m_itemLevel;

    /// <summary>An item, or a descriptor that it has; 0 for any.</summary>
    [TemplateIDField(typeof(InventoryItemTemplate), typeof(DescriptorTemplate))] public int m_tid;

    public override void AddMadlibs(MadlibBlock block) => block.AddArg("PARAM0", m_itemLevel + 1);

    protected override int GetProgressForEventInternal(GoalInstance goal, ItemLevelReachedData data) =>
        (m_itemLevel < 1 || m_itemLevel == data.Level)
            && data.Loader.LoadAsset<InventoryItemTemplate>(data.ItemTID) is { m_subType: TKind } item
            && (m_tid == tid.NULL || m_tid == item.TID || item.ContainsDescriptor(m_tid))
            ? 1
            : 0;
}

public sealed class DiceLevelReachedProgressCounter : ItemLevelReachedProgressCounter<DieTypeComponent>;

public sealed class GearLevelReachedProgressCounter : ItemLevelReachedProgressCounter<StatsGearTypeComponent>;
