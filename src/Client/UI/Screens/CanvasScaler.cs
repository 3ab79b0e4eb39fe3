namespace MORV.Client;

/// <summary>Keeps a canvas at least as large as its design size: a narrow window makes it taller, a wide one wider.</summary>
public sealed class CanvasScaler : Component
{
    /// <summary>The size of a window pixel in canvas units.</summary>
    public float ScaleFactor { get; private set; } = 1;

    public void UpdateScreenRatios()
    {
        var canvas = Owner.Get<Canvas>()!;
        var screen = Device.ScreenSize;
        var refScreenRatio = canvas.ReferenceSize.X / canvas.ReferenceSize.Y;
        var actualScreenRatio = MathF.Floor(screen.X / screen.Y * 100) / 100;
        var isWider = refScreenRatio < actualScreenRatio;
        canvas.Match = isWider ? 1 : 0;
        ScaleFactor = isWider ? canvas.ReferenceSize.Y / screen.Y : canvas.ReferenceSize.X / screen.X;
    }

    protected override void OnActivated() => UpdateScreenRatios();

    protected override void OnUpdate() => UpdateScreenRatios();
}
