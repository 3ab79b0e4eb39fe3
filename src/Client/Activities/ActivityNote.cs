using static MORV.Client.LockableHomeButton.LockState;

namespace MORV.Client;

/// <summary>A button that leads from the hub to an activity. A line says what is there now, or when it opens.</summary>
public sealed class ActivityNote : LockableHomeButton
{
    [FromLayout] private readonly ButtonObjects m_button = null!;
    [FromLayout] private readonly CountdownTimer m_note = null!;
    [FromLayout] private readonly TooltipArea m_hint = null!;
    [FromLayout] private readonly Color m_color;

    /// <summary>The picture of today's opponent. It replaces the icon.</summary>
    [FromLayout] private readonly Image m_face = null!;
    [FromLayout] private readonly SceneObject m_window = null!;

    /// <summary>The picture for a place where the opponent is always the same; 0 shows the place's icon.</summary>
    [FromLayout, TemplateIDField] private readonly int m_faceTID;

    private bool m_isOpen, m_isDone;

    /// <summary>Called when the line is no longer true.</summary>
    public Action? OnOutdated { get => m_note.OnCountdownComplete; set => m_note.OnCountdownComplete = value; }

    /// <param name="until">Until when the line is valid. A placeholder "TIME" in it counts down to that moment.</param>
    /// <param name="isDone">Whether there is nothing left to do there today.</param>
    /// <param name="faceTID">The picture of today's opponent; 0 if it doesn't change.</param>
    public void Show(bool isOpen, LocalizationText note, MadlibBlock? values = null, DateTime until = default, int faceTID = tid.NULL, bool isDone = false)
    {
        m_isOpen = isOpen;
        m_isDone = isDone;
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

    protected override void OnCreated()
    {
        base.OnCreated();
        m_button.Initialize(interactable: OnClicked, nonInteractable: OnClicked);
    }
}
