namespace MORV.Client;

/// <summary>A list element that can be tapped without being a button.</summary>
public interface IPointerEventDispatcher
{
    Action? OnPointerEvent { get; set; }
}

/// <summary>Listens for taps on a named element. The element's own reaction isn't affected.</summary>
internal sealed class TappableElement
{
    private readonly Button? m_button;
    private readonly Toggle? m_toggle;
    private readonly IPointerEventDispatcher? m_dispatcher;
    private readonly Action m_onTapped;

    private TappableElement(SceneObject it, Action onTapped)
    {
        m_onTapped = onTapped;
        m_button = it.GetBelow<Button>();
        m_toggle = m_button is null ? it.GetBelow<Toggle>() : null;
        m_dispatcher = m_button is null && m_toggle is null ? it.GetBelow<IPointerEventDispatcher>() : null;
        m_button?.Clicked += onTapped;
        m_toggle?.Changed += OnChanged;
        m_dispatcher?.OnPointerEvent += onTapped;
    }

    /// <summary>The control that is tapped. It identifies the element, because two names may refer to the same control.</summary>
    public object Target => m_button ?? m_toggle ?? (object)m_dispatcher!;

    public static bool IsOn(SceneObject it) =>
        it.GetBelow<Button>() is not null || it.GetBelow<Toggle>() is not null || it.GetBelow<IPointerEventDispatcher>() is not null;

    /// <returns>Null if neither the object nor anything beneath it can be tapped.</returns>
    public static TappableElement? Listen(SceneObject it, Action onTapped) => IsOn(it) ? new(it, onTapped) : null;

    public void StopListening()
    {
        m_button?.Clicked -= m_onTapped;
        m_toggle?.Changed -= OnChanged;
        m_dispatcher?.OnPointerEvent -= m_onTapped;
    }

    private void OnChanged(bool on) => m_onTapped();
}
