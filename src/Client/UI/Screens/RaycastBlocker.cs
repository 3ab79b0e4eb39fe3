namespace MORV.Client;

/// <summary>Swallows clicks while a screen opens or closes, so that a double click can't answer a question twice.</summary>
public sealed class RaycastBlocker : Component
{
    /// <summary>Clear, and over everything.</summary>
    private readonly Graphic? m_raycaster;

    private readonly List<UICanvas> m_disabledCanvases = [];

    /// <summary>Those that have asked for it; it blocks while there is one.</summary>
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
