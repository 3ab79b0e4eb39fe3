namespace MORV.Client;

/// <summary>A stat in a long list. Its data is kept while its row isn't visible.</summary>
public sealed class StatCullNodeData(StatEntry.EntryInitData data, int rowTID) : PoolCullNodeData<StatEntry>(rowTID)
{
    public override string NodeName => "StatCullNode";

    public StatEntry.EntryInitData Data { get; } = data;

    public override bool Contains(object thing) => thing == Data;

    [PublicAPI]
    public void Refresh() => Instance?.Refresh();

    /// <summary>Shows different data in the row, if there is one.</summary>
    [PublicAPI]
    public void ResetInstance(StatEntry.EntryInitData? data)
    {
        if (data is not null)
            Instance?.Initialize(data);
    }

    /// <inheritdoc cref="StatEntry.SetAnimatedUpgradeValue"/>
    [PublicAPI]
    public void UpdateForUpgradeAnimation(StatEntry.EntryInitData data) => Instance?.SetAnimatedUpgradeValue(data);

    [PublicAPI]
    public void AnimateUpgrade() => Instance?.AnimateUpgrade();

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(Data);
    }

    protected override void ReleasePoolInstance()
    {
        Instance?.ClearAnimatedUpgradeValue();
        base.ReleasePoolInstance();
    }
}
