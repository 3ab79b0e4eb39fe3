namespace MORV.Client;

/// <summary>One hero of a list, whether its card can be seen or not.</summary>
public sealed class CombatantCullNodeData(CharacterEntry.EntryInitData data, Action<CharacterEntry> onSelected, int entryTID)
    : PoolCullNodeData<CharacterEntry>(entryTID)
{
    private bool m_highlighted;

    public CharacterEntry.EntryInitData Data { get; } = data;

    public void SetHighlighted(bool highlighted)
    {
        m_highlighted = highlighted;
        Instance?.SetHighlighted(highlighted);
    }

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance!.Initialize(Data, onSelected);
        Instance.SetHighlighted(m_highlighted);
    }
}
