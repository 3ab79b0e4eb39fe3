namespace MORV.Client;

/// <summary>One hero of a list, whether its card can be seen or not.</summary>
public sealed class CombatantCullNodeData(CharacterEntry.EntryInitData data, Action<CharacterEntry> onSelected, int entryTID)
    : PoolCullNodeData<CharacterEntry>(entryTID)
{
    private bool m_highlighted;

    public CharacterEntry.EntryInitData Data { get; } = data;

    public override bool Contains(object thing) => thing == Data || thing == Data.SaveData || Equals(thing, Data.SaveData.InventoryID);

    public void SetHighlighted(bool highlighted)
    {
        m_highlighted = highlighted;
        Instance?.SetHighlighted(highlighted);
    }

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(Data, onSelected);
        Instance?.SetHighlighted(m_highlighted);
    }
}
