/// <summary>Shows pictures and materials by id. If there is no target or no such picture, nothing changes.</summary>
public static class DisplayDataUtils
{
    /// <param name="tid">The id of the picture itself, or of a <see cref="SpriteDisplayData"/>.</param>
    public static Sprite? GetIcon(int tid) =>
        AssetFactory.Instance.LoadAsset<Sprite>(tid) ?? AssetCacher.Instance.CacheAsset<SpriteDisplayData>(tid)?.UISprite;

    /// <summary>Shows the picture, and activates the image.</summary>
    public static void ApplySprite(this Image? image, int tid)
    {
        if (image is not null && GetIcon(tid) is { } sprite)
            SpriteDisplayData.Apply(image, sprite);
    }

    [PublicAPI]
    public static void ApplySprite(this WorldSprite? target, int tid)
    {
        if (target is not null && GetIcon(tid) is { } sprite)
            target.Sprite = sprite;
    }

    /// <param name="values">A material, or the values of a single renderer.</param>
    [PublicAPI]
    public static void ApplySprite(this MaterialValues? values, string propertyName, int tid)
    {
        if (values is not null && GetIcon(tid) is { } sprite)
            values.SetTexture(propertyName, sprite.Texture);
    }

    /// <summary>Sets the material, and activates the image.</summary>
    public static void ApplyMaterial(this Image? image, int tid)
    {
        if (image is not null)
            AssetCacher.Instance.CacheAsset<MaterialDisplayData>(tid)?.Apply(image);
    }
}
