namespace MORV.Client;

/// <summary>Switches off a renderer within a screen while an <see cref="AutoHideOverlay"/> lies above it.</summary>
public sealed class AutoHideUnderModal : Component
{
    /// <summary>The renderer to switch. If null, the one on the same object.</summary>
    [FromLayout] private readonly Renderer? m_renderer;

    protected override void OnActivated()
    {
        Evaluate(AutoHideOverlay.HighestOverlay);
        AutoHideOverlay.OnOverlayChanged += Evaluate;
    }

    protected override void OnDeactivated() => AutoHideOverlay.OnOverlayChanged -= Evaluate;

    protected override void OnParentChanged() => Evaluate(AutoHideOverlay.HighestOverlay);

    private void Evaluate(float highestOverlay)
    {
        if ((m_renderer ?? Owner.Get<Renderer>()) is { } renderer)
            renderer.Enabled = highestOverlay <= AutoHideOverlay.CalculateHierarchyOrder(renderer.Owner);
    }
}
