namespace Engine;

/// <summary>A flat picture in the world, on its owner's x and y axes, seen from both sides. 100 pixels are one unit.</summary>
public sealed class WorldSprite : Renderer
{
    internal const float PixelsPerUnit = 100;

    public Sprite? Sprite { get; set; }
    public Color Color { get; set; } = new(1, 1, 1);

    private protected override Bounds FindBounds()
    {
        if (Sprite.OrNone() is not { } sprite) return base.FindBounds();
        var corner = -sprite.Size * sprite.Pivot / PixelsPerUnit;
        return Around(new(new(corner, 0), new(corner + sprite.Size / PixelsPerUnit, 0)));
    }
}
