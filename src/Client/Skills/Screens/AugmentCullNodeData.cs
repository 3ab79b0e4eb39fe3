namespace MORV.Client;

/// <summary>One effect in a long list.</summary>
public sealed class AugmentCullNodeData(AugmentEntry.EntryInitData initData, int entryTID)
    : DataCullNodeData<AugmentEntry, AugmentEntry.EntryInitData>(initData, entryTID)
{
    public override string NodeName => "AugmentCullNode";
}
