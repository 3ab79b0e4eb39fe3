using System.Text;

namespace Platform.Reporting;

/// <summary>A file that keeps events that couldn't be sent, one in each line.</summary>
internal sealed class BackupFile
{
    public const long MAX_FILE_SIZE = 1_048_576;
    public const string BACKUP_FILENAME = "BackupAnalytics";

    /// <summary>Whether there is a data folder. Without one, no events are kept.</summary>
    public static bool HasFolder => Device.DataFolder.Length > 0;

    public static string BackupFilePath => Path.Combine(OS.GetStableFilesDirectory(), BACKUP_FILENAME);

    public static bool ValidateSize(long size) => size < MAX_FILE_SIZE;

    /// <summary>Reads the events, and deletes the file.</summary>
    /// <returns>Null if there is no file, or if it can't be read or deleted.</returns>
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

    /// <returns>False if the file is full or can't be written.</returns>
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

    /// <returns>False also if there was no file.</returns>
    public bool Delete() => HasFolder && SafeFile.Delete(BackupFilePath);
}
