namespace MORV.Client;

/// <inheritdoc/>
public sealed class SummoningScrollAppearanceVisualProxy : AppearanceVisualProxy
{
    private SummoningScrollAppearanceVisual? ScrollVisual => Visual as SummoningScrollAppearanceVisual;

    [AnimatorEvent]
    public void OnScrollArrivalComplete() => ScrollVisual?.OnScrollArrivalComplete();

    [AnimatorEvent]
    public void OnVFXComplete() => ScrollVisual?.OnVFXComplete();

    [AnimatorEvent]
    public void OnEndComplete() => ScrollVisual?.OnEndComplete();

    [AnimatorEvent]
    public void ActivateSkipButton() => ScrollVisual?.ActivateSkipButton();

    [AnimatorEvent]
    public void DeactivateSkipButton() => ScrollVisual?.DeactivateSkipButton();
}
