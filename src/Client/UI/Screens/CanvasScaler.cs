namespace MORV.Client;

/// <summary>Keeps a canvas at least as large as it was designed: a narrow window makes it taller, a wide one wider.</summary>
public sealed class CanvasScaler : Component
{
    /// <summary>Units of the canvas to a pixel of the window.</summary>
    public float ScaleFactor { get; private set; } = 1;

    public void UpdateScreenRatios()
    {
        var (canvas, screen) = (Owner.Get<Canvas>()!, Device.ScreenSize);
        var refScreenRatio = canvas.ReferenceSize.X / canvas.ReferenceSize.Y;
        var actualScreenRatio = MathF.Floor(screen.X / screen.Y * 100) / 100;
        var isWider = refScreenRatio < actualScreenRatio;
        canvas.Match = isWider ? 1 : 0;
        ScaleFactor = isWider ? canvas.ReferenceSize.Y / screen.Y : canvas.ReferenceSize.X / screen.X;
    }

    protected override void OnActivated() => UpdateScreenRatios();

    protected override void OnUpdate() => UpdateScreenRatios();
}
