namespace MORV.Client;

/// <summary>An avatar has two places in a layout: one for square pictures, and one for all others.</summary>
public static class AvatarImages
{
    /// <summary>Gives both the picture, and shows the one that fits it. No picture counts as square.</summary>
    /// <param name="addedCheck">False hides both.</param>
    public static void SetAvatarSprite(Image? squareImage, Image? nonSquareImage, Sprite? sprite, bool addedCheck = true)
    {
        var size = sprite?.Size ?? Vector2.Zero;
        var isSquare = MathF.Round(size.X) == MathF.Round(size.Y);
        squareImage?.Sprite = sprite;
        nonSquareImage?.Sprite = sprite;
        squareImage?.Owner.IsActive = addedCheck && isSquare;
        nonSquareImage?.Owner.IsActive = addedCheck && !isSquare;
    }
}
