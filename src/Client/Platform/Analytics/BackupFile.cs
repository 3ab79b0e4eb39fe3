using System.Text;

namespace Platform.Reporting;

/// <summary>Keeps events that couldn't be sent, one a line.</summary>
internal sealed class BackupFile
{
    public const long MAX_FILE_SIZE = 1_048_576;
    public const string BACKUP_FILENAME = "BackupAnalytics";

    /// <summary>An app without one keeps nothing.</summary>
    public static bool HasFolder => Device.DataFolder.Length > 0;

    public static string BackupFilePath => Path.Combine(OS.GetStableFilesDirectory(), BACKUP_FILENAME);

    public static bool ValidateSize(long size) => size < MAX_FILE_SIZE;

    /// <summary>Takes them out of the file.</summary>
    /// <returns>Null: there is no file, or it can't be read now.</returns>
    public List<Event>? Load()
    {
        if (!HasFolder || !File.Exists(BackupFilePath))
            return null;
        try
        {
            List<Event> events = [.. File.ReadLines(BackupFilePath, Encoding.UTF8).Select(EventSerializer.FromString).OfType<Event>()];
            return Delete() ? events : null;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Analytics.SubSys.Warning($"{BACKUP_FILENAME} can't be read", fault);
            return null;
        }
    }

    /// <returns>False: the file is full, or can't be written.</returns>
    public bool Save(IReadOnlyList<Event> events)
    {
        if (!HasFolder)
            return false;
        var lines = Encoding.UTF8.GetBytes(string.Concat(events.Select(it => $"{it}\n")));
        var file = new FileInfo(BackupFilePath);
        if (!ValidateSize(lines.Length + (file.Exists ? file.Length : 0)))
            return false;
        try
        {
            var options = new FileStreamOptions { Mode = FileMode.Append, Access = FileAccess.Write };
            if (!OperatingSystem.IsWindows())
                options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            using var stream = file.Open(options);
            stream.Write(lines);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Analytics.SubSys.Warning($"{BACKUP_FILENAME} can't be written", fault);
            return false;
        }
    }

    /// <returns>False also where there was none.</returns>
    public bool Delete() => HasFolder && SafeFile.Delete(BackupFilePath);
}
