namespace MORV.Client;

/// <summary>Shows a small 3D set that never moves. It is drawn once, with its own camera and lights, and then cleared away.</summary>
public sealed class StillLife : RawImage
{
    private const int LAYER = 28;

    private readonly int m_setTID;

    protected override void OnCreated()
    {
        // The window's lamp would shine on it too, wherever it stood.
        var otherLights = Scene.All<Light>().FindAll(light => light.Enabled);
        otherLights.ForEach(light => light.Enabled = false);
        if (AssetFactory.Instance.InstantiateAsset(m_setTID) is { } set)
        {
            var pixels = Owner.Box!.SizeDelta * Math.Max(1, Device.ScreenSize.X / Theme.Number("canvas.width"));
            var camera = set.GetBelow<Camera>()!;
            set.SetLayerBelow(LAYER);
            (camera.Mask, camera.Background) = (1 << LAYER, default);
            Texture = camera.Target = RenderTarget.Take((int)pixels.X, (int)pixels.Y);
            camera.DrawNow();
            set.Destroy();
        }
        otherLights.ForEach(light => light.Enabled = true);
    }

    protected override void OnDestroyed() => (Texture as RenderTarget)?.GiveBack();
}
