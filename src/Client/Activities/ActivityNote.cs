namespace MORV.Client;

/// <summary>A way out of the hub, with a line on what waits there. While it is closed, the line says when it opens.</summary>
public sealed class ActivityNote : Component
{
    private readonly ButtonObjects m_button = null!;
    private readonly Image m_sign = null!;
    private readonly Label m_title = null!;
    private readonly CountdownTimer m_note = null!;
    private readonly TooltipArea m_tooltip = null!;
    private readonly LocalizationText? m_name;
    private readonly string m_icon = "";
    private readonly Color m_color;
    private readonly HomePhase.Destination m_destination;

    /// <summary>What the line says is no longer true.</summary>
    public Action? OnOutdated { get => m_note.OnCountdownComplete; set => m_note.OnCountdownComplete = value; }

    /// <param name="until">How long the line holds; it may count down to that in a gap "TIME".</param>
    public void Show(bool isOpen, LocalizationText note, MadlibBlock? values = null, DateTime until = default)
    {
        m_button.SetInteractable(isOpen);
        (m_sign.Style, m_sign.Color) = isOpen ? ($"tile {m_icon}", m_color) : ("tile lock", Theme.Color("walnutLine"));
        m_title.SetText(m_name);
        m_title.Color = Theme.Color(isOpen ? "cream" : "creamFaint");
        m_note.TimeRemainingText.SetText(note, values ?? new());
        m_tooltip.Text = isOpen ? null : new("UI_NAME_AND_DESC");
        m_note.TimeRemainingText.Color = Theme.Color(isOpen ? "creamSoft" : "creamFaint");
        m_note.StopRefreshRoutine();
        m_note.SetEndTime(until);
    }

    protected override void OnCreated()
    {
        m_button.Initialize(interactable: OnClicked, nonInteractable: m_tooltip.ShowTooltip);
        m_tooltip.Madlibs.AddArg("NAME", m_name).AddWords("DESC", () => m_note.TimeRemainingText.Text);
    }

    private void OnClicked() => HomePhase.GoToDestination(m_destination);
}
