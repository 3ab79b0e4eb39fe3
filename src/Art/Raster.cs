namespace MORV.Art;

/// <summary>An RGBA picture, top row first. Its colours aren't premultiplied, so the alpha channel can hold heights instead.</summary>
internal sealed record Raster(int Width, int Height, byte[] Pixels)
{
    public static Raster Draw(int width, int height, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        draw(surface.Canvas);
        using var image = surface.Snapshot();
        return new(width, height, Desktop.Pictures.Pixels.Read(image));
    }

    /// <summary>Sets the alpha channel to the brightness of another picture: white is the surface, black the deepest cut.</summary>
    public Raster Carved(Raster depth)
    {
        for (var at = 0; at < Pixels.Length; at += 4)
            Pixels[at + 3] = depth.Pixels[at];
        return this;
    }

    public void Save(string file)
    {
        using var image = SKImage.FromPixelCopy(new(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), Pixels);
        using var pixels = image.PeekPixels();
        using var stream = File.Create(file);
        pixels.Encode(stream, new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 2));
    }
}
