namespace MORV.Client;

/// <summary>An image that lets go of its picture when it is destroyed.</summary>
public class CoreImage : Image
{
    /// <summary>For a large picture: it leaves the memory then, unless another still shows it.</summary>
    private readonly bool m_UnloadAssets;

    protected override void OnDestroyed()
    {
        if (m_UnloadAssets && Sprite is not null)
            SpriteHelpers.UnloadUnused();
        Sprite = null;
    }
}
