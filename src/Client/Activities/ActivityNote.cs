namespace MORV.Client;

/// <summary>A way out of the hub, with a line on what waits there. While it is closed, the line says when it opens.</summary>
public sealed class ActivityNote : Component
{
    private readonly CoreButton m_button = null!;
    private readonly Image m_sign = null!;
    private readonly Label m_title = null!;
    private readonly Label m_note = null!;
    private readonly LocalizationText? m_name;
    private readonly string m_icon = "";
    private readonly Color m_color;
    private readonly HomePhase.Destination m_destination;

    private (LocalizationText? Text, MadlibBlock? Values) m_shown;

    public void Show(bool isOpen, LocalizationText note, MadlibBlock? values = null)
    {
        m_shown = (note, values);
        m_button.IsInteractable = isOpen;
        (m_sign.Style, m_sign.Color) = isOpen ? ($"tile {m_icon}", m_color) : ("tile lock", Theme.Color("walnutLine"));
        m_title.SetText(m_name);
        m_note.SetText(note, values);
        m_title.Color = Theme.Color(isOpen ? "cream" : "creamFaint");
        m_note.Color = Theme.Color(isOpen ? "creamSoft" : "creamFaint");
    }

    private void OnClicked() => HomePhase.GoToDestination(m_destination);

    private void OnRefused() => Tooltip.Show(Owner, m_name, m_shown.Text, m_shown.Values);
}
