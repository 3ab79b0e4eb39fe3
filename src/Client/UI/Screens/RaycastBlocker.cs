namespace MORV.Client;

/// <summary>
/// Blocks clicks while a screen opens or closes, so that a double click can't answer a question twice. A click on something that is already
/// visible takes effect after the transition.
/// </summary>
public sealed class RaycastBlocker : Component, ITemporaryCover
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

    bool ITemporaryCover.IsLeaving(SceneObject it) => UIManager.Instance.ScreenOf(it) is { IsClickThrough: true };

    /// <summary>Everything behind the loading screen counts as new.</summary>
    bool ITemporaryCover.IsNew(SceneObject? it) => LoadingScreen.HidesAll
        || UIManager.Instance.ScreenOf(it) is { IsUnseen: true };

    protected override void OnCreated() => Evaluate();

    private void Evaluate() => m_raycaster?.Enabled = DisabledCount > 0;
}
