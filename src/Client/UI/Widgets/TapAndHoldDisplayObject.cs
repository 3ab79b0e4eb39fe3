namespace MORV.Client;

/// <summary>Fills up while a control is pressed and held.</summary>
public sealed class TapAndHoldDisplayObject : Component
{
    private readonly Image? m_fillImage;

    /// <param name="progress">The time held, as a part of the time that it takes.</param>
    public void SetFill(float progress) => m_fillImage?.Fill = progress;
}
