namespace MORV.Client;

/// <inheritdoc/>
public sealed class SummoningScrollAppearanceVisualProxy : AppearanceVisualProxy
{
    private SummoningScrollAppearanceVisual? Letter => Visual as SummoningScrollAppearanceVisual;

    [AnimatorEvent]
    public void OnScrollArrivalComplete() => Letter?.OnScrollArrivalComplete();

    [AnimatorEvent]
    public void OnVFXComplete() => Letter?.OnVFXComplete();

    [AnimatorEvent]
    public void OnEndComplete() => Letter?.OnEndComplete();

    [AnimatorEvent]
    public void ActivateSkipButton() => Letter?.ActivateSkipButton();

    [AnimatorEvent]
    public void DeactivateSkipButton() => Letter?.DeactivateSkipButton();
}
