namespace MORV.Client;

/// <summary>One hero in a list, whether their card is visible or not.</summary>
public sealed class CombatantCullNodeData(CharacterEntry.EntryInitData data, Action<CharacterEntry> onSelected, int entryTID)
    : PoolCullNodeData<CharacterEntry>(entryTID)
{
    private bool m_highlighted;

    public override string NodeName => "CombatantCullNode";

    public CharacterEntry.EntryInitData Data { get; } = data;
    public int SortPriority => Data.Template?.m_sortPriority ?? 0;
    public bool Locked => Data.Locked;
    public int Power => Data.Power;

    public override bool Contains(object thing) => thing == Data;

    public void SetHighlighted(bool highlighted)
    {
        if (highlighted == m_highlighted)
            return;
        m_highlighted = highlighted;
        Instance?.SetHighlighted(highlighted);
    }

    /// <summary>Called when the hero's save data has been replaced.</summary>
    public void RecreateCombatant()
    {
        Data.RefreshSaveData();
        Instance?.Refresh();
    }

    public void UpdateInventory(IReadOnlyList<ItemSaveData> items)
    {
        Data.UpdateInventory(items);
        Instance?.Refresh();
    }

    /// <summary>Does the same as a click by the player, if the card is visible.</summary>
    public void ForceSelect() => Instance?.OnEntryClicked();

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(Data, onSelected);
        Instance?.SetHighlighted(m_highlighted);
    }
}
