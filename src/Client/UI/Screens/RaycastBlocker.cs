namespace MORV.Client;

/// <summary>
/// Keeps clicks away while a screen opens or closes, so that a double click can't answer a question twice. A click on what is already
/// there to be seen counts once all is at rest.
/// </summary>
public sealed class RaycastBlocker : Component, IPassingCover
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

    bool IPassingCover.IsLeaving(SceneObject it) => UIManager.Instance.ScreenOf(it) is { IsClickThrough: true };

    /// <summary>Behind the loading screen everything is.</summary>
    bool IPassingCover.IsNew(SceneObject? it) => LoadingScreen.HidesAll
        || UIManager.Instance.ScreenOf(it) is { IsUnseen: true };

    protected override void OnCreated() => Evaluate();

    private void Evaluate() => m_raycaster?.Enabled = DisabledCount > 0;
}
