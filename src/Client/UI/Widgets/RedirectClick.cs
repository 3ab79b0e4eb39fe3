namespace MORV.Client;

/// <summary>A click on its area counts as one on a button elsewhere.</summary>
public sealed class RedirectClick : Component, IPointerClick
{
    /// <summary>For a layout, which fills it with a button beneath this object.</summary>
    private Button? m_redirectTo;

    public Button? RedirectTo { get => m_redirectTo; set => m_redirectTo = value; }

    public void OnPointerClick(PointerEvent e) => m_redirectTo.OrNone()?.OnPointerClick(e);
}
