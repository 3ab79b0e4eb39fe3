namespace MORV.Client;

/// <summary>Distinguishes between a click on a hero's entry and a hold. While the pointer is held down, a ring next to it fills.</summary>
public sealed class PressAndHoldEntry : Component, IPointerDown, IPointerUp, IPointerClick
{
    private Action? m_onClickAction, m_holdAction;
    private TapAndHoldDisplayObject? m_tapAndHoldObject;

    /// <summary>Whether this press has already had its effect, so that releasing it does nothing more.</summary>
    private bool m_holdCompleted;

    private Routine? m_timerCR;

    /// <param name="holdAction">If null, every press counts as a click, however long it is.</param>
    public void Initialize(Action? onClickAction, Action? holdAction)
    {
        m_onClickAction = onClickAction;
        m_holdAction = holdAction;
    }

    /// <summary>Starts the hold. During a tutorial the press itself already counts as the click.</summary>
    public void OnPointerDown(PointerEvent e)
    {
        StopHold();
        m_holdCompleted = ITutorialService.IsTeaching;
        if (m_holdCompleted)
            m_onClickAction?.Invoke();
        else if (m_holdAction is not null)
            m_timerCR = StartRoutine(HoldCR(e));
    }

    /// <summary>Cancels the hold. Also called when a list begins to scroll under the pointer.</summary>
    public void OnPointerUp(PointerEvent e) => StopHold();

    public void OnPointerClick(PointerEvent e)
    {
        if (m_holdCompleted)
            return;

        // During a long frame, the press may have become a hold before the ring could fill.
        if (m_holdAction is not null && IsHold(e) && Rests(e))
            m_holdAction();
        else
            m_onClickAction?.Invoke();
    }

    protected override void OnDeactivated() => StopHold();

    private static bool IsHold(PointerEvent press) => Input.HeldFor(press.Id) >= MORVUISettings.Instance.CharacterEntryHoldDuration;

    /// <summary>Whether the pointer has stayed in place. If it has moved, the press isn't a hold, but may still become a click.</summary>
    private static bool Rests(PointerEvent press) => Vector2.Distance(press.Position, press.PressPosition) <= Ui.DragThreshold;

    private IEnumerator HoldCR(PointerEvent press)
    {
        var settings = MORVUISettings.Instance;
        yield return Wait.RealSeconds(settings.CharacterEntryGracePeriod);
        if (!Rests(press) || !ShowRing(press.Position))
            yield break;

        while (!IsHold(press))
        {
            m_tapAndHoldObject!.SetFill(((float)Input.HeldFor(press.Id) - settings.CharacterEntryGracePeriod)
                / (settings.CharacterEntryHoldDuration - settings.CharacterEntryGracePeriod));
            yield return null;
            if (Rests(press))
                continue;
            m_timerCR = null;
            StopHold();
            yield break;
        }

        m_timerCR = null;
        m_holdCompleted = true;
        StopHold();
        m_holdAction?.Invoke();
    }

    private bool ShowRing(Vector2 pointer)
    {
        m_tapAndHoldObject = UIManager.OpenTracked<TapAndHoldDisplayObject>(MORVUISettings.Instance.TapAndHoldObjectTID);
        if (m_tapAndHoldObject is null)
            return false;
        m_tapAndHoldObject.SetFill(0);
        if (m_tapAndHoldObject.Owner.GetAbove<UICanvas>() is { } sheet)
        {
            var point = sheet.ViewportToCanvas(pointer / Device.ScreenSize) + MORVUISettings.Instance.TapAndHoldPositionOffset;
            m_tapAndHoldObject.Owner.Box!.AnchoredPosition = point;
        }
        return true;
    }

    private void StopHold()
    {
        m_timerCR?.Cancel();
        m_timerCR = null;
        UIManager.CloseUI(m_tapAndHoldObject);
        m_tapAndHoldObject = null;
    }
}
