namespace MORV.Client;

/// <summary>One face in a die's list of faces.</summary>
public sealed class DiceFaceCullNodeData(DiceFaceEntry.EntryInitData initData, int rowTID)
    : DataCullNodeData<DiceFaceEntry, DiceFaceEntry.EntryInitData>(initData, rowTID)
{
    public override string NodeName => "DiceFaceCullNode";

    /// <inheritdoc cref="DiceFaceEntry.CheckForUpgradeEffect"/>
    public EffectHelper? CheckForUpgradeEffect(int checkForLevel) => Instance?.CheckForUpgradeEffect(checkForLevel);
}
