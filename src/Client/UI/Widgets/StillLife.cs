namespace MORV.Client;

/// <summary>Shows a small 3D set that never moves. It is drawn once, with its own camera and lights, and then cleared away.</summary>
public sealed class StillLife : RawImage
{
    private const int LAYER = 28;

    private readonly int m_setTID;

    /// <summary>Draws a set into an image, whose owner gives the texture back. The set is switched off afterwards.</summary>
    public static void Draw(SceneObject set, RawImage image)
    {
        // The window's lamp would shine on it too, wherever it stood.
        set.IsActive = false;
        var otherLights = Scene.All<Light>().FindAll(light => light.Enabled);
        otherLights.ForEach(light => light.Enabled = false);
        set.IsActive = true;

        var pixels = image.Owner.Box!.SizeDelta * Math.Max(1, Device.ScreenSize.X / Theme.Number("canvas.width"));
        var camera = set.GetBelow<Camera>()!;
        set.SetLayerBelow(LAYER);
        (camera.Mask, camera.Background) = (1 << LAYER, default);
        image.Texture = camera.Target = image.Texture as RenderTarget ?? RenderTarget.Take((int)pixels.X, (int)pixels.Y);
        camera.DrawNow();

        set.IsActive = false;
        otherLights.ForEach(light => light.Enabled = true);
    }

    protected override void OnCreated()
    {
        if (AssetFactory.Instance.InstantiateAsset(m_setTID) is not { } set)
            return;
        Draw(set, this);
        set.Destroy();
    }

    protected override void OnDestroyed() => (Texture as RenderTarget)?.GiveBack();
}
