namespace MORV.Client;

/// <summary>Keeps a canvas at least as large as it was designed: a narrow window makes it taller, a wide one wider.</summary>
public sealed class CanvasScaler : Component
{
    protected override void OnActivated() => OnUpdate();

    protected override void OnUpdate()
    {
        var (canvas, screen) = (Owner.Get<Canvas>()!, Device.ScreenSize);
        canvas.Match = screen.X * canvas.ReferenceSize.Y > canvas.ReferenceSize.X * screen.Y ? 1 : 0;
    }
}
