namespace MORV.Client;

/// <summary>A pooled row that clears its data before it returns to the pool.</summary>
public interface IForgetsData
{
    void ClearInitData();
}

/// <summary>An element whose row comes from a pool. Subclasses fill the row after <c>base.AttachObject()</c>.</summary>
/// <param name="rowTID">The layout of the row. If it doesn't exist, the placeholder stays empty.</param>
public class PoolCullNodeData<T>(int rowTID) : CullNodeData where T : Component
{
    public override string NodeName => "PoolCullNode";

    /// <summary>The row, or null while it isn't visible.</summary>
    public T? Instance { get => field.OrNone(); private set; }

    public bool HasPoolInstance => Instance is not null;

    protected override void OnCullStateChanged()
    {
        if (IsVisible)
            AttachObject();
        else
            DetachObject();
    }

    /// <summary>Gives the placeholder the size that the row's layout item asks for, or else the size of the row's box.</summary>
    protected override void UpdateLayout()
    {
        var source = GameObjectPool.GetSourceAssetForPool(rowTID);
        if (CullLayout is { } place && source is { Box.SizeDelta: var size } && source.Get<LayoutItem>() is null)
        {
            place.PreferredWidth = size.X;
            place.PreferredHeight = size.Y;
        }
        else
        {
            CopyLayout(CullLayout, source?.Get<LayoutItem>());
        }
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
