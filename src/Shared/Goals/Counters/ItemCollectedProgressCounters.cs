using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts items that the player receives.</summary>
public sealed class ItemCollectedProgressCounter : ProgressCounterT<ItemAddedData>
{
    /// <summary>0 for any. An item must have both descriptors.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_descriptor0TID, m_descriptor1TID;

    protected override int GetProgressForEventInternal(GoalInstance goal, ItemAddedData data) =>
        data.CountIf<InventoryItemTypeComponent>(m_descriptor0TID, m_descriptor1TID);
}

/// <summary>Counts dice that the player receives.</summary>
public sealed class DiceCollectedProgressCounter : ProgressCounterT<ItemAddedData>
{
    /// <inheritdoc cref="ItemCollectedProgressCounter.m_descriptor0TID"/>
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_tid0, m_tid1;

    protected override int GetProgressForEventInternal(GoalInstance goal, ItemAddedData data) =>
        data.CountIf<DieTypeComponent>(m_tid0, m_tid1);
}

/// <summary>Counts gear that the player receives.</summary>
public sealed class GearCollectedProgressCounter : ProgressCounterT<ItemAddedData>
{
    /// <inheritdoc cref="ItemCollectedProgressCounter.m_descriptor0TID"/>
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_tid0, m_tid1;

    protected override int GetProgressForEventInternal(GoalInstance goal, ItemAddedData data) =>
        data.CountIf<StatsGearTypeComponent>(m_tid0, m_tid1);
}

/// <summary>Counts items that come from one board.</summary>
public sealed class ItemCollectedFromBoardProgressCounter : ProgressCounterT<ItemAddedData>
{
    [TemplateIDField(typeof(BoardTemplate), Required = true)] public int m_boardTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_descriptorTID;

    protected override int GetProgressForEventInternal(GoalInstance goal, ItemAddedData data) =>
        m_boardTID != tid.NULL && data.SourceTID == m_boardTID ? data.CountIf<InventoryItemTypeComponent>(m_descriptorTID) : 0;
}

/// <summary>Counts items that come from one dungeon.</summary>
public sealed class ItemCollectedFromDungeonProgressCounter : ProgressCounterT<ItemAddedData>
{
    [TemplateIDField(Required = true)] public int m_dungeonTID;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_descriptorTID;

    protected override int GetProgressForEventInternal(GoalInstance goal, ItemAddedData data) =>
        m_dungeonTID != tid.NULL && data.SourceTID == m_dungeonTID ? data.CountIf<InventoryItemTypeComponent>(m_descriptorTID) : 0;
}

internal static class ItemAddedDataExtension
{
    /// <returns>The number of items if they are of this kind and have all of the descriptors, otherwise 0.</returns>
    public static int CountIf<TKind>(this ItemAddedData data, params ReadOnlySpan<int> descriptorTIDs)
    {
        if (data.Loader.LoadAsset<InventoryItemTemplate>(data.ItemTID) is not { m_subType: TKind } item)
            return 0;
        foreach (var id in descriptorTIDs)
        {
            if (id != tid.NULL && !item.ContainsDescriptor(id))
                return 0;
        }
        return Math.Max(data.Amount, 0);
    }
}
