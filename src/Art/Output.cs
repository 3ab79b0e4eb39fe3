namespace MORV.Art;

/// <summary>Writes the files of one piece of work, each to the path from which the game loads it.</summary>
internal sealed class Output(string folder)
{
    public List<string> Files { get; } = [];

    /// <summary>Returns the full path for a file that is about to be written, and creates its folder.</summary>
    public string PathFor(string file)
    {
        var path = System.IO.Path.Combine(folder, file);
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(path)!);
        Files.Add(file);
        return path;
    }

    public void Text(string file, string text) => File.WriteAllText(PathFor(file), text + "\n");

    public void Picture(string path, int width, int height, Action<SKCanvas> draw) => Picture(path, Raster.Draw(width, height, draw));

    public void Picture(string path, Raster picture) => picture.Save(PathFor(path + ".png"));
}
