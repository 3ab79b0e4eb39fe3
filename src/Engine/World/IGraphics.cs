namespace Engine;

/// <summary>What pictures need of a graphics card, and of someone who reads and writes their files.</summary>
public interface IGraphics
{
    /// <summary>RGBA with plain (not multiplied) colours, highest row first; null when the file is damaged. Called on any thread.</summary>
    byte[]? Decode(ReadOnlySpan<byte> file, int width, int height);

    byte[] ToPng(Texture texture);

    void Blit(Texture from, RenderTarget? to, Material? through, int pass);

    /// <summary>One picture of one camera, now.</summary>
    /// <param name="inPlaceOfWindow">Gets what the window would.</param>
    void Draw(Camera camera, RenderTarget? inPlaceOfWindow = null);

    /// <summary>Saves what the window shows as a PNG.</summary>
    void SaveScreenshot(string file);
}

/// <summary>The headless one: knows only their sizes.</summary>
internal sealed class HeadlessGraphics : IGraphics
{
    /// <summary>One pixel, fully transparent.</summary>
    private static readonly byte[] sm_empty = Convert.FromBase64String("iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==");

    public byte[]? Decode(ReadOnlySpan<byte> file, int width, int height) => [];

    public byte[] ToPng(Texture texture) => sm_empty;

    public void Blit(Texture from, RenderTarget? to, Material? through, int pass) { }

    public void Draw(Camera camera, RenderTarget? inPlaceOfWindow) { }

    public void SaveScreenshot(string file) { }
}
