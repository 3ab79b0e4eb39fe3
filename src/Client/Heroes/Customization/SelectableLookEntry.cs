namespace MORV.Client;

/// <summary>A picture in a grid of options, one of which is selected.</summary>
public abstract class SelectableLookEntry : Component
{
    [FromLayout] private readonly SceneObject m_selectedTransform = null!;

    private bool m_selected;

    public bool Selected
    {
        get => m_selected;
        set
        {
            if (m_selected == value)
                return;
            m_selected = value;
            m_selectedTransform.IsActive = value;
        }
    }

    protected override void OnCreated() => m_selectedTransform.IsActive = m_selected;

    protected override void OnDeactivated() => Selected = false;
}
