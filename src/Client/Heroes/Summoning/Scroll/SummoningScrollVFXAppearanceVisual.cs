namespace MORV.Client;

/// <summary>The light that comes out of a scroll.</summary>
public sealed class SummoningScrollVFXAppearanceVisual : AppearanceVisual
{
    private SummoningScrollOffscreenRenderer? Rig => OffscreenRenderer as SummoningScrollOffscreenRenderer;

    [AnimatorEvent]
    public void OnVFXComplete() => Rig?.VFXComplete();

    [AnimatorEvent]
    public void OnEndComplete() => Rig?.ScrollOpeningComplete();
}
