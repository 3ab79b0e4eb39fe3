namespace MORV.Client;

/// <summary>Blocks clicks while a screen opens or closes, so that a double click can't answer a question twice.</summary>
public sealed class RaycastBlocker : Component
{
    /// <summary>A transparent graphic that covers everything.</summary>
    [FromLayout] private readonly Graphic? m_raycaster;

    private readonly List<UICanvas> m_disabledCanvases = [];

    /// <summary>The canvases that have requested blocking. Clicks are blocked while there is at least one.</summary>
    public IReadOnlyList<UICanvas> DisabledCanvases => m_disabledCanvases;

    public int DisabledCount => m_disabledCanvases.Count;

    public void SetBlockingCanvas(UICanvas canvas)
    {
        if (!m_disabledCanvases.Contains(canvas))
            m_disabledCanvases.Add(canvas);
        Evaluate();
    }

    public void UnSetBlockingCanvas(UICanvas canvas)
    {
        if (m_disabledCanvases.Remove(canvas))
            Evaluate();
    }

    protected override void OnCreated() => Evaluate();

    private void Evaluate() => m_raycaster?.Enabled = DisabledCount > 0;
}
