namespace MORV.Client;

/// <summary>Sorts the rows of an inventory: first the item that a tutorial needs, then by category, and within each from best to worst.</summary>
public abstract class ProgressionRaritySorter : IComparer<InventoryItemCullNodeData>
{
    public int Compare(InventoryItemCullNodeData? x, InventoryItemCullNodeData? y)
    {
        if (x is null || y is null || x == y)
            return (x is null).CompareTo(y is null);

        var left = x.InitData;
        var right = y.InitData;
        if (InventoryPanel.TutorialSortOverride is not tid.NULL and var wanted && left.ItemTemplate?.TID != right.ItemTemplate?.TID)
        {
            if (left.ItemTemplate?.TID == wanted)
                return -1;
            if (right.ItemTemplate?.TID == wanted)
                return 1;
        }

        var order = CompareKinds(GetKind(left.ItemTemplate?.Descriptors), GetKind(right.ItemTemplate?.Descriptors));
        return order != 0 ? order : CompareWorth(left, right);
    }

    /// <returns>The descriptor of the item's category, which keeps such items together. 0 if it has none.</returns>
    protected abstract int GetKind(IReadOnlyList<int>? descriptors);

    private static int CompareKinds(int left, int right) =>
        left == right ? 0
        : left == tid.NULL || right == tid.NULL ? (left == tid.NULL).CompareTo(right == tid.NULL)
        : PriorityOf(right).CompareTo(PriorityOf(left));

    private static int PriorityOf(int descriptorTID) => Session.Loader.LoadAsset<DescriptorTemplate>(descriptorTID)?.SortPriority ?? 0;

    private static int CompareWorth(InventoryItemEntry.EntryInitData left, InventoryItemEntry.EntryInitData right)
    {
        if (left.SaveData is not { } one || right.SaveData is not { } other)
            return (left.SaveData is not null).CompareTo(right.SaveData is not null);

        var order = other.Progress.m_stars.CompareTo(one.Progress.m_stars);
        if (order == 0)
            order = RarityOf(right).CompareTo(RarityOf(left));
        if (order == 0)
            order = other.Progress.m_level.CompareTo(one.Progress.m_level);
        if (order == 0)
            order = Session.PowerCache.ItemPowerComparator(other, one);
        return order != 0 ? order : string.CompareOrdinal(other.InventoryID, one.InventoryID);
    }

    /// <summary>Returns the rarity's priority. Items without a rarity come first.</summary>
    private static int RarityOf(InventoryItemEntry.EntryInitData data) =>
        data.ItemTemplate?.GetRarityDescriptor(Session)?.SortPriority ?? int.MaxValue;
}

/// <summary>Groups gear by slot.</summary>
public sealed class GearSorter : ProgressionRaritySorter
{
    protected override int GetKind(IReadOnlyList<int>? descriptors) => Session.GameSettings.GetGearSlotDescriptor(descriptors);
}

/// <summary>Groups dice by their special face.</summary>
public sealed class DiceSorter : ProgressionRaritySorter
{
    protected override int GetKind(IReadOnlyList<int>? descriptors) => Session.GameSettings.GetDiceFaceDescriptor(descriptors);
}
