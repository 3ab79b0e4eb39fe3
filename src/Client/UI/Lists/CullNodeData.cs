namespace MORV.Client;

/// <summary>One element of a <see cref="CullToRect"/>. It always has a placeholder in the list, but a row only while it is visible.</summary>
public abstract class CullNodeData
{
    /// <summary>The name of its placeholder.</summary>
    public abstract string NodeName { get; }

    /// <summary>Its placeholder in the list, or null if it isn't in a list.</summary>
    public Box? CullNodeRect { get; private set; }

    /// <summary>Whether it was visible when the list last checked.</summary>
    public bool IsVisible { get; private set; }

    /// <summary>Whether it is in a list and not hidden by a filter.</summary>
    public bool IsActive => CullNodeRect is { Owner.IsActive: true };

    /// <summary>The layout settings of its placeholder.</summary>
    protected LayoutItem? CullLayout { get; private set; }

    /// <param name="from">If null, the settings of <paramref name="to"/> are disabled.</param>
    public static void CopyLayout(LayoutItem? to, LayoutItem? from)
    {
        to?.Enabled = from is not null;
        if (to is null || from is null)
            return;

        to.PreferredWidth = from.PreferredWidth;
        to.PreferredHeight = from.PreferredHeight;
        to.MinWidth = from.MinWidth;
        to.MinHeight = from.MinHeight;
        to.FlexibleWidth = from.FlexibleWidth;
        to.FlexibleHeight = from.FlexibleHeight;
    }

    /// <summary>Whether this element represents the given hero, item or record.</summary>
    public virtual bool Contains(object thing) => false;

    /// <summary>Called by the list to assign a placeholder, or null to remove it.</summary>
    public virtual void SetCullNode(Box? placeholder)
    {
        if (placeholder == CullNodeRect)
            return;

        DetachObject();
        CullNodeRect = placeholder;
        CullLayout = placeholder?.Owner.Get<LayoutItem>();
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

    /// <summary>Sets the sizes in <see cref="CullLayout"/>.</summary>
    protected abstract void UpdateLayout();

    /// <summary>Puts a row into the placeholder.</summary>
    protected abstract void AttachObject();

    protected abstract void DetachObject();
}
