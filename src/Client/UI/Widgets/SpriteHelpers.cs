namespace MORV.Client;

/// <summary>Removes pictures from widgets, so that pooled objects don't keep them in memory.</summary>
public static class SpriteHelpers
{
    /// <summary>Shows a picture. If it doesn't exist, the image is empty.</summary>
    public static void UpdateSprite(Image? image, int tid)
    {
        ClearSprite(image);
        image?.ApplySprite(tid);
    }

    public static void ClearSprite(Image? image) => image?.Sprite = null;

    [PublicAPI]
    public static void ClearSprite(WorldSprite? sprite) => sprite?.Sprite = null;

    /// <param name="values">A material, or the values of a single renderer.</param>
    [PublicAPI]
    public static void ClearSprite(MaterialValues? values, string name) => values?.SetTexture(name, null);

    /// <summary>Frees all pictures that are no longer used. Several calls within a frame count as one.</summary>
    internal static void UnloadUnused()
    {
        if (Runnable.TrackedCount(nameof(UnloadUnused)) == 0)
            Runnable.Run(UnloadNextFrame(), nameof(UnloadUnused));
    }

    private static IEnumerator UnloadNextFrame()
    {
        yield return Wait.Frame;
        Content.UnloadUnused();
    }
}
