namespace MORV.Client;

/// <summary>One face in a die's list of faces.</summary>
public sealed class DiceFaceCullNodeData(DiceFaceEntry.EntryInitData initData, int rowTID) : PoolCullNodeData<DiceFaceEntry>(rowTID)
{
    public override string NodeName => "DiceFaceCullNode";

    public DiceFaceEntry.EntryInitData InitData { get; } = initData;

    public override bool Contains(object thing) => ReferenceEquals(thing, InitData);

    public void Refresh() => Instance?.Refresh();

    /// <inheritdoc cref="DiceFaceEntry.CheckForUpgradeEffect"/>
    public EffectHelper? CheckForUpgradeEffect(int checkForLevel) => Instance?.CheckForUpgradeEffect(checkForLevel);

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
