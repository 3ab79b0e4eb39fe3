namespace MORV.Client;

/// <summary>Adapts the distance at which a press becomes a drag to the pixel density, so that it feels the same on every screen.</summary>
public sealed class DragThresholdDPIScaler : Component
{
    private const float STANDARD_DPI = 100;

    /// <summary>The distance in pixels on screens whose pixel density is unknown.</summary>
    [FromLayout] private readonly int m_defaultDragThreshold = 40;

    /// <summary>The distance in pixels at <see cref="STANDARD_DPI"/>.</summary>
    [FromLayout] private readonly int m_standardDragThreshold = 5;

    protected override void OnCreated() => OnUpdate();

    // Checked in every frame, because the window may be moved to another screen.
    protected override void OnUpdate()
    {
        var pixels = (int)MathF.Round(Device.Dpi / STANDARD_DPI * m_standardDragThreshold);
        Ui.DragThreshold = pixels > 0 ? pixels : m_defaultDragThreshold;
    }
}
