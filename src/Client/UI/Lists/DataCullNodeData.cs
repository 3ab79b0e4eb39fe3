namespace MORV.Client;

/// <summary>A row that is given the data to show.</summary>
public interface IShowsData<in TData> : IForgetsData
{
    void Initialize(TData data);

    void Refresh();
}

/// <summary>An element of a long list whose row shows one piece of data. The data remains while the row is gone.</summary>
public abstract class DataCullNodeData<TRow, TData>(TData initData, int rowTID) : PoolCullNodeData<TRow>(rowTID)
    where TRow : Component, IShowsData<TData>
    where TData : class
{
    public TData InitData { get; } = initData;

    public override bool Contains(object thing) => ReferenceEquals(thing, InitData);

    [PublicAPI]
    public void Refresh() => Instance?.Refresh();

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(InitData);
    }
}
