namespace MORV.Client;

/// <summary>One effect of a long list.</summary>
public sealed class AugmentCullNodeData(AugmentEntry.EntryInitData initData, int entryTID) : PoolCullNodeData<AugmentEntry>(entryTID)
{
    public override string NodeName => "AugmentCullNode";

    public AugmentEntry.EntryInitData InitData { get; } = initData;

    public override bool Contains(object thing) => thing == InitData;

    public void Refresh() => Instance?.Refresh();

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(InitData);
    }

    protected override void ReleasePoolInstance()
    {
        Instance?.ClearInitData();
        base.ReleasePoolInstance();
    }
}
