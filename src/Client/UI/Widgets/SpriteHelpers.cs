namespace MORV.Client;

/// <summary>Takes pictures off, so that what waits in a pool doesn't keep them in memory.</summary>
public static class SpriteHelpers
{
    /// <summary>Where there is no such picture, the image is left empty.</summary>
    public static void UpdateSprite(Image? image, int tid)
    {
        ClearSprite(image);
        image?.ApplySprite(tid);
    }

    public static void ClearSprite(Image? image) => image?.Sprite = null;

    public static void ClearSprite(Plate? plate) => plate?.Sprite = null;

    /// <param name="values">A material, or a renderer's own values.</param>
    public static void ClearSprite(MaterialValues? values, string name) => values?.SetTexture(name, null);

    /// <summary>A widget has let go of its pictures: those that nobody else holds are freed. Many calls in a frame count as one.</summary>
    internal static void UnloadUnused()
    {
        if (Runnable.TrackedCount(nameof(UnloadUnused)) == 0)
            Runnable.Run(SweepNextFrame(), nameof(UnloadUnused));
    }

    private static IEnumerator SweepNextFrame()
    {
        yield return Wait.Frame;
        Content.Sweep();
    }
}
