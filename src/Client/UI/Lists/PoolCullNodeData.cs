namespace MORV.Client;

/// <summary>A row of a pool, which lets go of its data before it goes back there.</summary>
public interface IForgetsData
{
    void ClearInitData();
}

/// <summary>An element whose row is borrowed from a pool. Subclasses fill the row after <c>base.AttachObject()</c>.</summary>
/// <param name="rowTID">The layout of its row. Where there is none, its place stays empty.</param>
public class PoolCullNodeData<T>(int rowTID) : CullNodeData where T : Component
{
    public override string NodeName => "PoolCullNode";

    /// <summary>Null while it can't be seen.</summary>
    public T? Instance { get => field.OrNone(); private set; }

    public bool HasPoolInstance => Instance is not null;

    protected override void OnCullStateChanged()
    {
        if (IsVisible)
            AttachObject();
        else
            DetachObject();
    }

    /// <summary>The place is as large as the row's layout asks, else as its box.</summary>
    protected override void UpdateLayout()
    {
        var source = GameObjectPool.GetSourceAssetForPool(rowTID);
        if (CullLayout is { } place && source is { Box.SizeDelta: var size } && source.Get<LayoutItem>() is null)
            (place.PreferredWidth, place.PreferredHeight) = (size.X, size.Y);
        else
            CopyLayout(CullLayout, source?.Get<LayoutItem>());
    }

    protected override void AttachObject()
    {
        if (!IsVisible || CullNodeRect is not { Owner: var place } || HasPoolInstance)
            return;

        GetPoolInstance();
        if (Instance is not { Owner: var row })
            return;

        if (row.Parent != place)
            row.SetParent(place);
        row.Box.FullReset(resetAnchor: true);
        row.IsActive = true;
    }

    protected override void DetachObject()
    {
        if (HasPoolInstance)
            ReleasePoolInstance();
    }

    protected virtual void GetPoolInstance() => Instance ??= GameObjectPool.GetFromPool<T>(rowTID, CullNodeRect?.Owner);

    protected virtual void ReleasePoolInstance()
    {
        (Instance as IForgetsData)?.ClearInitData();
        GameObjectPool.ReleaseToPool(Instance);
        Instance = null;
    }
}
