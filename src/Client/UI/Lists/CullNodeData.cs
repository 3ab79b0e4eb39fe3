namespace MORV.Client;

/// <summary>One element of a <see cref="CullToRect"/>. It always has its place in the list, and a row only while it can be seen.</summary>
public abstract class CullNodeData
{
    /// <summary>Its empty place in the list; null: it is in none.</summary>
    public Box? CullNodeRect { get; private set; }

    public bool IsVisible { get; private set; }

    /// <summary>It is in a list, and no filter hides it.</summary>
    public bool IsActive => CullNodeRect is { Owner.IsActive: true };

    internal void SetCullNode(Box? placeholder)
    {
        SetCullState(false);
        CullNodeRect = placeholder;
        if (placeholder is not null)
            UpdateLayout(placeholder.Owner.Add<LayoutItem>());
    }

    internal void SetCullState(bool show)
    {
        if (show == IsVisible)
            return;

        IsVisible = show;
        if (show)
            AttachObject();
        else
            DetachObject();
    }

    protected abstract void UpdateLayout(LayoutItem placeholder);

    protected abstract void AttachObject();

    protected abstract void DetachObject();
}

/// <summary>An element whose row is borrowed from a pool. Subclasses fill the row after <c>base.AttachObject()</c>.</summary>
/// <param name="rowTID">The layout of its row.</param>
public class PoolCullNodeData<T>(int rowTID) : CullNodeData where T : Component
{
    /// <summary>Null while it can't be seen.</summary>
    public T? Instance { get; private set; }

    /// <summary>The place is as large as the row's layout asks, else as its box.</summary>
    protected override void UpdateLayout(LayoutItem placeholder)
    {
        var source = GameObjectPool.GetSourceAssetForPool(rowTID)!;
        var (asked, size) = (source.Get<LayoutItem>(), source.Box!.SizeDelta);
        (placeholder.PreferredWidth, placeholder.PreferredHeight) = (asked?.PreferredWidth ?? size.X, asked?.PreferredHeight ?? size.Y);
        if (asked is null)
            return;

        (placeholder.MinWidth, placeholder.MinHeight) = (asked.MinWidth, asked.MinHeight);
        (placeholder.FlexibleWidth, placeholder.FlexibleHeight) = (asked.FlexibleWidth, asked.FlexibleHeight);
    }

    protected override void AttachObject()
    {
        Instance = GameObjectPool.GetFromPool<T>(rowTID, CullNodeRect!.Owner)!;
        Instance.Owner.Box!.Fill();
        Instance.Owner.IsActive = true;
    }

    protected override void DetachObject()
    {
        GameObjectPool.ReleaseToPool(Instance);
        Instance = null;
    }
}
