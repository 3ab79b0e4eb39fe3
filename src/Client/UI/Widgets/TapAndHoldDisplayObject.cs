namespace MORV.Client;

/// <summary>A ring that fills up while a control is held.</summary>
public sealed class TapAndHoldDisplayObject : Component
{
    [FromLayout] private readonly Image? m_fillImage;

    /// <param name="progress">The time held, as a fraction of the time required.</param>
    public void SetFill(float progress) => m_fillImage?.Fill = progress;
}
