namespace MORV.Client;

/// <summary>The sides and corners from which a <see cref="DialogPopup"/> points away.</summary>
[Flags]
public enum DialogArrow { NONE = 0, UP = 1, DOWN = 2, LEFT = 4, RIGHT = 8, UPLEFT = 16, UPRIGHT = 32, DOWNLEFT = 64, DOWNRIGHT = 128 }

/// <summary>A paper note that points at something, with buttons if it asks.</summary>
public class DialogPopup : Popup
{
    private const float CORNER = 24;

    private readonly Label m_instructionText = null!;
    private readonly SceneObject? m_buttonRow;
    private readonly CoreButton? m_acceptButton, m_cancelButton;
    private readonly SceneObject? m_upArrow, m_downArrow, m_leftArrow, m_rightArrow;
    private readonly SceneObject? m_upLeftArrow, m_upRightArrow, m_downLeftArrow, m_downRightArrow;

    /// <summary>The frame in which it came into view.</summary>
    private long m_cameAt;

    /// <summary>The one that waits for an answer; null: there is none.</summary>
    public static DialogPopup? Asking => Scene.All<DialogPopup>().Find(note => note is { m_acceptButton.IsLive: true } or { m_cancelButton.IsLive: true });

    /// <summary>Nobody can have seen it yet: a key that is read now is for what lies beneath.</summary>
    public bool IsUnseen => m_cameAt == Clock.Frame;

    /// <param name="onClose">True: it was cancelled.</param>
    public void InitDialog(LocalizationText? text, bool showAccept, bool showCancel, DialogArrow arrows, Action<bool>? onClose = null)
    {
        OnClose += onClose;
        m_instructionText.SetText(text);
        m_buttonRow?.IsActive = showAccept || showCancel;
        m_acceptButton?.Owner.IsActive = showAccept;
        m_cancelButton?.Owner.IsActive = showCancel;

        // A lesson keeps the back key from the screens, so its note has to take it.
        (showCancel ? m_cancelButton : m_acceptButton)?.Shortcut = Key.Back;
        SetArrows(arrows);
    }

    public void SetArrows(DialogArrow arrows)
    {
        m_upArrow?.IsActive = arrows.HasFlag(DialogArrow.UP);
        m_downArrow?.IsActive = arrows.HasFlag(DialogArrow.DOWN);
        m_leftArrow?.IsActive = arrows.HasFlag(DialogArrow.LEFT);
        m_rightArrow?.IsActive = arrows.HasFlag(DialogArrow.RIGHT);
        m_upLeftArrow?.IsActive = arrows.HasFlag(DialogArrow.UPLEFT);
        m_upRightArrow?.IsActive = arrows.HasFlag(DialogArrow.UPRIGHT);
        m_downLeftArrow?.IsActive = arrows.HasFlag(DialogArrow.DOWNLEFT);
        m_downRightArrow?.IsActive = arrows.HasFlag(DialogArrow.DOWNRIGHT);

        // What points at something stays where it does.
        Owner.Get<AvoidsOverlap>()?.Enabled = arrows == DialogArrow.NONE;
    }

    /// <summary>Along their edges, but not into the corners: for a note that was moved and shall point where it did.</summary>
    public void ShiftUpAndDownArrows(float x)
    {
        var most = Math.Max(0, Owner.Box!.Area.Width / 2 - CORNER);
        var shift = new Vector2(Math.Clamp(x, -most, most), 0);
        m_upArrow?.Box!.AnchoredPosition += shift;
        m_downArrow?.Box!.AnchoredPosition += shift;
    }

    public void SetMadlibs(MadlibBlock? madlibs) =>
        m_instructionText.SetText((m_instructionText as ILocalizedText)?.LocalizationText, madlibs ?? new());

    public void OnAcceptButton() => ClosePopup(cancelled: false);

    public void OnCloseButton() => ClosePopup(cancelled: true);

    protected override void OnActivated()
    {
        m_cameAt = Clock.Frame;
        base.OnActivated();
    }
}
