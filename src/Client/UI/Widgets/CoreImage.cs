namespace MORV.Client;

/// <summary>An image that releases its picture when it is destroyed.</summary>
public class CoreImage : Image
{
    /// <summary>Whether to free the picture when the image is destroyed, unless it is still used elsewhere. For large pictures.</summary>
    [FromLayout] private readonly bool m_UnloadAssets;

    protected override void OnDestroyed()
    {
        if (m_UnloadAssets && Sprite is not null)
            SpriteHelpers.UnloadUnused();
        Sprite = null;
    }
}
