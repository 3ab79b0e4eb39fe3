namespace MORV.Client;

/// <inheritdoc/>
public sealed class SummoningScrollVFXAppearanceVisualProxy : AppearanceVisualProxy
{
    private SummoningScrollVFXAppearanceVisual? Light => Visual as SummoningScrollVFXAppearanceVisual;

    [AnimatorEvent]
    public void OnVFXComplete() => Light?.OnVFXComplete();

    [AnimatorEvent]
    public void OnEndComplete() => Light?.OnEndComplete();
}
