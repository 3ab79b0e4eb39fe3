/// <summary>Puts the picture that an id names where it is seen. Without a target, or such a picture, nothing changes.</summary>
public static class DisplayDataUtils
{
    /// <param name="tid">Of the picture itself, or of a <see cref="SpriteDisplayData"/>.</param>
    public static Sprite? GetIcon(int tid) =>
        AssetFactory.Instance.LoadAsset<Sprite>(tid) ?? AssetCacher.Instance.CacheAsset<SpriteDisplayData>(tid)?.UISprite;

    /// <summary>Switches the image on.</summary>
    public static void ApplySprite(this Image? image, int tid)
    {
        if (image is not null && GetIcon(tid) is { } sprite)
            SpriteDisplayData.Apply(image, sprite);
    }

    public static void ApplySprite(this Plate? plate, int tid)
    {
        if (plate is not null && GetIcon(tid) is { } sprite)
            plate.Sprite = sprite;
    }

    /// <param name="values">A material, or the values of one renderer.</param>
    public static void ApplySprite(this MaterialValues? values, string propertyName, int tid)
    {
        if (values is not null && GetIcon(tid) is { } sprite)
            values.SetTexture(propertyName, sprite.Texture);
    }

    /// <summary>Switches the image on.</summary>
    public static void ApplyMaterial(this Image? image, int tid)
    {
        if (image is not null)
            AssetCacher.Instance.CacheAsset<MaterialDisplayData>(tid)?.Apply(image);
    }
}
