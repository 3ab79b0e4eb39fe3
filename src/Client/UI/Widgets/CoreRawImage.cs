namespace MORV.Client;

/// <summary>A raw image that lets go of its texture when it is destroyed.</summary>
public class CoreRawImage : RawImage
{
    /// <summary>For a large picture: it leaves the memory then, unless another still shows it.</summary>
    private readonly bool m_UnloadAssets;

    protected override void OnDestroyed()
    {
        if (m_UnloadAssets && Texture is not null)
            SpriteHelpers.UnloadUnused();
        Texture = null;
    }
}
