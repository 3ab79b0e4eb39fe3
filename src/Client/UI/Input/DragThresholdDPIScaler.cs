namespace MORV.Client;

/// <summary>Lets a press become a drag after the same way on every screen, however fine its pixels are.</summary>
public sealed class DragThresholdDPIScaler : Component
{
    private const float STANDARD_DPI = 100;

    /// <summary>In pixels, on a screen that doesn't tell how fine it is.</summary>
    private readonly int m_defaultDragThreshold = 40;

    /// <summary>In pixels, at <see cref="STANDARD_DPI"/>.</summary>
    private readonly int m_standardDragThreshold = 5;

    protected override void OnCreated() => OnUpdate();

    // The window may be moved to another screen.
    protected override void OnUpdate()
    {
        var pixels = (int)MathF.Round(Device.Dpi / STANDARD_DPI * m_standardDragThreshold);
        Ui.DragThreshold = pixels > 0 ? pixels : m_defaultDragThreshold;
    }
}
