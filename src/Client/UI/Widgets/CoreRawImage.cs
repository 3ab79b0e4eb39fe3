namespace MORV.Client;

/// <summary>A raw image that releases its texture when it is destroyed.</summary>
public class CoreRawImage : RawImage
{
    /// <summary>Whether to free the texture when the image is destroyed, unless it is still used elsewhere. For large pictures.</summary>
    [FromLayout] private readonly bool m_UnloadAssets;

    protected override void OnDestroyed()
    {
        if (m_UnloadAssets && Texture is not null)
            SpriteHelpers.UnloadUnused();
        Texture = null;
    }
}
