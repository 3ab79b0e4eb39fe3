namespace MORV.Client;

/// <summary>The sides and corners of a <see cref="DialogPopup"/> that have an arrow.</summary>
[Flags]
public enum DialogArrow { NONE = 0, UP = 1, DOWN = 2, LEFT = 4, RIGHT = 8, UPLEFT = 16, UPRIGHT = 32, DOWNLEFT = 64, DOWNRIGHT = 128 }

/// <summary>A paper note that can point at something, with buttons if it needs an answer.</summary>
public class DialogPopup : Popup
{
    private const float CORNER = 24;

    [FromLayout] private readonly Label m_instructionText = null!;
    [FromLayout] private readonly SceneObject? m_buttonRow;
    [FromLayout] private readonly CoreButton? m_acceptButton, m_cancelButton;
    [FromLayout] private readonly SceneObject? m_upArrow, m_downArrow, m_leftArrow, m_rightArrow;
    [FromLayout] private readonly SceneObject? m_upLeftArrow, m_upRightArrow, m_downLeftArrow, m_downRightArrow;

    /// <summary>The note that is waiting for an answer, or null if there is none.</summary>
    public static DialogPopup? Asking =>
        Scene.All<DialogPopup>().Find(note => note is { m_acceptButton.IsLive: true } or { m_cancelButton.IsLive: true });

    /// <param name="onClose">Receives whether the note was cancelled.</param>
    public void InitDialog(LocalizationText? text, bool showAccept, bool showCancel, DialogArrow arrows, Action<bool>? onClose = null)
    {
        OnClose += onClose;
        m_instructionText.SetText(text);
        m_buttonRow?.IsActive = showAccept || showCancel;
        m_acceptButton?.Owner.IsActive = showAccept;
        m_cancelButton?.Owner.IsActive = showCancel;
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

        // A note with an arrow must stay where it points at its target.
        Owner.Get<AvoidsOverlap>()?.Enabled = arrows == DialogArrow.NONE;
    }

    /// <summary>Moves the arrows along their edges, for a note that was moved but should still point at the same place.</summary>
    public void ShiftUpAndDownArrows(float x)
    {
        var most = Math.Max(0, Owner.Box!.Area.Width / 2 - CORNER);
        var shift = new Vector2(Math.Clamp(x, -most, most), 0);
        m_upArrow?.Box!.AnchoredPosition += shift;
        m_downArrow?.Box!.AnchoredPosition += shift;
    }

    public void SetMadlibs(MadlibBlock? madlibs) =>
        m_instructionText.SetText((m_instructionText as ILocalizedText)?.LocalizationText, madlibs ?? new());

    [FromLayout]
    public void OnAcceptButton() => ClosePopup(cancelled: false);

    [FromLayout]
    public void OnCloseButton() => ClosePopup(cancelled: true);
}
