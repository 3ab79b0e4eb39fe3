namespace MORV.Client;

/// <summary>Forwards clicks on its area to a button elsewhere.</summary>
public sealed class RedirectClick : Component, IPointerClick
{
    /// <summary>The button. Layouts set it to one beneath this object.</summary>
    private Button? m_redirectTo;

    public Button? RedirectTo { get => m_redirectTo; set => m_redirectTo = value; }

    public void OnPointerClick(PointerEvent e) => m_redirectTo.OrNone()?.OnPointerClick(e);
}
