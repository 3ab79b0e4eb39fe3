namespace MORV.Client;

/// <summary>For developers: a screen that stands in for an advertisement. It can be closed once its countdown has ended.</summary>
public sealed class AdvertUI : Component
{
    [FromLayout] private readonly float m_seconds = 5;
    [FromLayout] private readonly SceneObject m_close = null!;
    [FromLayout] private readonly Label m_countdown = null!;

    private Action? m_onClicked, m_onClosed;
    private double m_end;

    /// <param name="onClosed">Called once, however the screen was closed.</param>
    public static AdvertUI? OpenUI(Action onClicked, Action onClosed)
    {
        var screen = UIManager.OpenTracked<AdvertUI>(MORVUISettings.Instance.AdvertUITID);
        screen?.Initialize(onClicked, onClosed);
        return screen;
    }

    protected override void OnUpdate() => Refresh();

    protected override void OnDeactivated()
    {
        var onClosed = m_onClosed;
        m_onClicked = null;
        m_onClosed = null;
        onClosed?.Invoke();
    }

    private void Initialize(Action onClicked, Action onClosed)
    {
        m_onClicked = onClicked;
        m_onClosed = onClosed;
        m_end = Clock.RealNow + m_seconds;
        Refresh();
    }

    private void Refresh()
    {
        var left = (int)Math.Ceiling(m_end - Clock.RealNow);
        m_close.IsActive = left <= 0;
        m_countdown.Owner.IsActive = left > 0;
        m_countdown.SetMadlibArgs("AMT", Math.Max(left, 0));
    }

    [FromLayout]
    private void OnClicked() => m_onClicked?.Invoke();

    [FromLayout]
    private void OnClose() => UIManager.CloseUI(this);
}
