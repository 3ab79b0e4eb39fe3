namespace Engine;

/// <summary>Draws pictures on the graphics card, and reads and writes picture files.</summary>
public interface IGraphics
{
    /// <summary>Returns RGBA with straight alpha, top row first; null if the file is damaged. Called on any thread.</summary>
    byte[]? Decode(ReadOnlySpan<byte> file, int width, int height);

    byte[] ToPng(Texture texture);

    void Blit(Texture from, RenderTarget? to, Material? through, int pass);

    /// <summary>Draws one picture of a camera at once.</summary>
    /// <param name="inPlaceOfWindow">Receives the picture that would otherwise go to the window.</param>
    void Draw(Camera camera, RenderTarget? inPlaceOfWindow = null);

    /// <summary>Saves what the window shows as a PNG.</summary>
    void SaveScreenshot(string file);
}

/// <summary>The implementation for headless apps, where pictures have a size but no contents.</summary>
internal sealed class HeadlessGraphics : IGraphics
{
    /// <summary>A PNG with one fully transparent pixel.</summary>
    private static readonly byte[] sm_empty = Convert.FromBase64String("iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==");

    public byte[]? Decode(ReadOnlySpan<byte> file, int width, int height) => [];

    public byte[] ToPng(Texture texture) => sm_empty;

    public void Blit(Texture from, RenderTarget? to, Material? through, int pass) { }

    public void Draw(Camera camera, RenderTarget? inPlaceOfWindow) { }

    public void SaveScreenshot(string file) { }
}
