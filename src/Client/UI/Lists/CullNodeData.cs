namespace MORV.Client;

/// <summary>One element of a <see cref="CullToRect"/>. It always has its place in the list, and a row only while it can be seen.</summary>
public abstract class CullNodeData
{
    /// <summary>What its place is called.</summary>
    public abstract string NodeName { get; }

    /// <summary>Its empty place in the list; null: it is in none.</summary>
    public Box? CullNodeRect { get; private set; }

    /// <summary>As the list's last look found it.</summary>
    public bool IsVisible { get; private set; }

    /// <summary>It is in a list, and no filter hides it.</summary>
    public bool IsActive => CullNodeRect is { Owner.IsActive: true };

    /// <summary>What its place asks of the list's layout.</summary>
    protected LayoutItem? CullLayout { get; private set; }

    /// <param name="from">Null: <paramref name="to"/> asks for nothing.</param>
    public static void CopyLayout(LayoutItem? to, LayoutItem? from)
    {
        to?.Enabled = from is not null;
        if (to is null || from is null)
            return;

        (to.PreferredWidth, to.PreferredHeight) = (from.PreferredWidth, from.PreferredHeight);
        (to.MinWidth, to.MinHeight) = (from.MinWidth, from.MinHeight);
        (to.FlexibleWidth, to.FlexibleHeight) = (from.FlexibleWidth, from.FlexibleHeight);
    }

    /// <summary>Whether it stands for this hero, item or record.</summary>
    public virtual bool Contains(object thing) => false;

    /// <summary>The list gives it a place, or with null takes it away.</summary>
    public virtual void SetCullNode(Box? placeholder)
    {
        if (placeholder == CullNodeRect)
            return;

        DetachObject();
        (CullNodeRect, CullLayout) = (placeholder, placeholder?.Owner.Get<LayoutItem>());
        if (placeholder is null)
            return;

        UpdateLayout();
        if (IsVisible)
            AttachObject();
    }

    public void SetCullState(bool show)
    {
        if (show == IsVisible)
            return;

        IsVisible = show;
        OnCullStateChanged();
    }

    protected virtual void OnCullStateChanged()
    {
    }

    /// <summary>Gives <see cref="CullLayout"/> its sizes.</summary>
    protected abstract void UpdateLayout();

    /// <summary>Puts its row on its place.</summary>
    protected abstract void AttachObject();

    protected abstract void DetachObject();
}
