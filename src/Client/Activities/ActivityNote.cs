using static MORV.Client.LockableHomeButton.LockState;

namespace MORV.Client;

/// <summary>A way out of the hub, with a line on what waits there. While it is closed, the line says when it opens.</summary>
public sealed class ActivityNote : LockableHomeButton
{
    private readonly ButtonObjects m_button = null!;
    private readonly CountdownTimer m_note = null!;
    private readonly TooltipArea m_hint = null!;
    private readonly Color m_color;

    private bool m_isOpen;

    /// <summary>What the line says is no longer true.</summary>
    public Action? OnOutdated { get => m_note.OnCountdownComplete; set => m_note.OnCountdownComplete = value; }

    /// <param name="until">How long the line holds; it may count down to that in a gap "TIME".</param>
    public void Show(bool isOpen, LocalizationText note, MadlibBlock? values = null, DateTime until = default)
    {
        m_isOpen = isOpen;
        m_note.TimeRemainingText.SetText(note, values ?? new());
        m_note.StopRefreshRoutine();
        m_note.SetEndTime(until);
        Refresh();
    }

    public override LockState GetLockState()
    {
        var state = base.GetLockState();
        return state == Unlocked && !m_isOpen && !HomeUI.ForceUnlockHomeButtons ? Locked : state;
    }

    public override void Refresh()
    {
        base.Refresh();
        var isOpen = GetLockState() == Unlocked;
        m_button.SetInteractable(isOpen);
        (Sign!.Style, Sign.Color) = isOpen ? ($"tile {Icon}", m_color) : ("tile lock", Theme.Color("walnutLine"));
        Title!.Color = Theme.Color(isOpen ? "cream" : "creamFaint");
        m_note.TimeRemainingText.Color = Theme.Color(isOpen ? "creamSoft" : "creamFaint");
        m_hint.Text = isOpen ? null : LockedText;
    }

    public override void ShowMessageBox() => m_hint.ShowTooltip();

    protected override void OnCreated()
    {
        base.OnCreated();
        m_button.Initialize(interactable: OnClicked, nonInteractable: OnClicked);
    }
}
