namespace MORV.Client;

/// <summary>One passive talent in a long list.</summary>
public sealed class TalentCullNodeData(TalentEntry.EntryInitData data, int entryTID) : PoolCullNodeData<TalentEntry>(entryTID)
{
    private bool m_highlighted;

    public override string NodeName => "TalentCullNode";

    public TalentEntry.EntryInitData Data { get; } = data;

    public override bool Contains(object thing) => thing == Data;

    [PublicAPI]
    public void Refresh() => Instance?.Refresh(unlockInProgress: false);

    [PublicAPI]
    public void SetTalentHighlighted(bool highlighted)
    {
        m_highlighted = highlighted;
        Instance?.SetHighlighted(highlighted);
    }

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(Data, unlockInProgress: false);
        Instance?.SetHighlighted(m_highlighted);
    }
}
