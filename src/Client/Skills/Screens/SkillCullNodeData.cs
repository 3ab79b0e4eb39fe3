namespace MORV.Client;

/// <summary>One skill in a long list. It remembers the selection while its row isn't visible.</summary>
/// <param name="highlightedSlotIndex">The selected dice slot, or -1 for none.</param>
public sealed class SkillCullNodeData(SkillEntry.EntryInitData data, int highlightedSlotIndex, int entryTID)
    : PoolCullNodeData<SkillEntry>(entryTID)
{
    private bool m_highlighted;

    public override string NodeName => "SkillCullNode";

    public SkillEntry.EntryInitData Data { get; } = data;

    public int HighlightedSlotIndex { get; private set; } = highlightedSlotIndex;

    public override bool Contains(object thing) => thing == Data;

    [PublicAPI]
    public void Refresh()
    {
        Instance?.Refresh();
        Instance?.SetDieHighlighted(HighlightedSlotIndex);
    }

    [PublicAPI]
    public InventoryItemEntry.EntryInitData? GetHighlightedDie() => Instance?.GetEquippedEntry(HighlightedSlotIndex)?.InitData;

    /// <summary>Clears the selection if the skill doesn't have this slot.</summary>
    [PublicAPI]
    public void SetDieSlotSelected(int dieSlotIndex)
    {
        if (Instance is not { } row)
            return;
        var slots = row.InitData?.SkillInfo?.SlotCount ?? 0;
        HighlightedSlotIndex = dieSlotIndex >= 0 && dieSlotIndex < slots ? dieSlotIndex : MORVConsts.INVALID_INDEX;
        row.SetDieHighlighted(HighlightedSlotIndex);
    }

    [PublicAPI]
    public void SetSkillHighlighted(bool highlighted)
    {
        m_highlighted = highlighted;
        Instance?.SetHighlighted(highlighted);
    }

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(Data);
        Instance?.SetHighlighted(m_highlighted);
        Instance?.SetDieHighlighted(HighlightedSlotIndex);
    }
}
