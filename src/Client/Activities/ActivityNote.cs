using static MORV.Client.LockableHomeButton.LockState;

namespace MORV.Client;

/// <summary>A way out of the hub, with a line on what waits there. While it is closed, the line says when it opens.</summary>
public sealed class ActivityNote : LockableHomeButton
{
    private readonly ButtonObjects m_button = null!;
    private readonly CountdownTimer m_note = null!;
    private readonly TooltipArea m_hint = null!;
    private readonly Color m_color;

    /// <summary>Who is there today, in front of the icon.</summary>
    private readonly Image m_face = null!;
    private readonly SceneObject m_window = null!;

    /// <summary>Of a place where it is always the same; 0: the icon of the place.</summary>
    [TemplateIDField] private readonly int m_faceTID;

    private bool m_isOpen, m_isDone;

    /// <summary>What the line says is no longer true.</summary>
    public Action? OnOutdated { get => m_note.OnCountdownComplete; set => m_note.OnCountdownComplete = value; }

    /// <param name="until">How long the line holds; it may count down to that in a gap "TIME".</param>
    /// <param name="isDone">For today there is nothing left to do there.</param>
    /// <param name="faceTID">The picture of who is there today; 0: it is always the same.</param>
    public void Show(bool isOpen, LocalizationText note, MadlibBlock? values = null, DateTime until = default, int faceTID = tid.NULL, bool isDone = false)
    {
        (m_isOpen, m_isDone) = (isOpen, isDone);
        var shown = faceTID != tid.NULL ? faceTID : m_faceTID;
        m_window.IsActive = isOpen && shown != tid.NULL;
        m_window.Box!.Alpha = isDone ? 0.45f : 1;
        m_face.ApplySprite(shown);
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
        Alert?.Enabled = isOpen && !m_isDone;
        Sign!.Owner.IsActive = !m_window.IsActive;
        m_button.SetInteractable(isOpen);
        (Sign.Style, Sign.Color) = isOpen ? ($"tile {Icon}", m_color) : ("seal lock", Theme.Color("paint.slate").Mix(Theme.Color("paperShade"), 0.4f));
        Title!.Color = Theme.Color(isOpen ? "ink" : "inkSoft") with { A = isOpen ? 1 : 0.8f };
        m_note.TimeRemainingText.Color = Theme.Color("inkSoft") with { A = isOpen ? 1 : 0.8f };
        m_hint.Text = isOpen ? null : LockedText;
    }

    public override void ShowMessageBox() => m_hint.ShowTooltip();

    protected override void OnCreated()
    {
        base.OnCreated();
        m_button.Initialize(interactable: OnClicked, nonInteractable: OnClicked);
    }
}
