namespace Engine;

internal sealed class FolderSource(string folder) : FileSource
{
    public override string Place => folder;

    public override IEnumerable<string> Files => Directory.Exists(folder)
        ? Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/'))
        : [];

    public override bool Has(string file) => IsSafe(file) && File.Exists(Path.Combine(folder, file));

    public override string? Find(string path, string extension)
    {
        if (extension.Length > 0)
            return File.Exists(Path.Combine(folder, path + extension)) ? path + extension : null;

        var directory = Path.Combine(folder, Path.GetDirectoryName(path)!);
        var name = Path.GetFileName(path);
        if (!Directory.Exists(directory))
            return null;
        return Directory.EnumerateFiles(directory, $"{name}.*")
            .Where(file => Path.GetFileNameWithoutExtension(file) == name)
            .Order(StringComparer.Ordinal)
            .Select(file => path + Path.GetExtension(file))
            .FirstOrDefault();
    }

    public override Stream Open(string file) => File.OpenRead(Path.Combine(folder, file));
}
