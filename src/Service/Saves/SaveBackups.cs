using System.Globalization;
using SQLite;

namespace MORV.Service;

/// <summary>A checked copy of the store from each of the last days of play.</summary>
/// <remarks>A copy's name begins with a running number, which gives the order: the time after it may be wrong.</remarks>
internal sealed class SaveBackups(string dataFolder)
{
    public const string FOLDER = "copies";

    private const int DAYS_KEPT = 3;
    private const string TIME_FORMAT = "yyyy-MM-dd_HHmm";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(SaveBackups));

    private readonly string m_folder = Path.Combine(dataFolder, FOLDER);

    public bool Exist => All().Count > 0;

    /// <returns>Null: there is none.</returns>
    public Backup? FindNewestGood() => All().Find(copy => IsGood(copy.File));

    /// <summary>Takes the place of an earlier one of the same day and the same store. One that fails its check, or has no player, displaces none.</summary>
    public void Make(SaveStore store, DateTime utcNow)
    {
        var making = Path.Combine(Directory.CreateDirectory(m_folder).FullName, "copy.new");
        try
        {
            File.Delete(making);
            store.CopyTo(making);
            SaveFolder.Flush(making);
            if (!IsGood(making))
                return;

            var all = All();
            var earlier = all.FindAll(copy => StoreOf(copy) is not { } origin || origin == store.Origin);
            var name = string.Create(CultureInfo.InvariantCulture, $"{(all.FirstOrDefault()?.Number ?? 0) + 1:d6}_");
            File.Move(making, Path.Combine(m_folder, $"{name}{utcNow.ToString(TIME_FORMAT, CultureInfo.InvariantCulture)}.db"));
            var kept = earlier.Where(copy => copy.Time.Date != utcNow.Date).DistinctBy(copy => copy.Time.Date).Take(DAYS_KEPT - 1);
            foreach (var copy in earlier.Except(kept))
                File.Delete(copy.File);
        }
        finally
        {
            File.Delete(making);
        }
    }

    /// <summary>So that those of a new game don't displace them.</summary>
    public void MoveInto(string folder)
    {
        if (Directory.Exists(m_folder))
            Directory.Move(m_folder, Path.Combine(folder, FOLDER));
    }

    private static bool IsGood(string file)
    {
        try
        {
            using var database = new SQLiteConnection(file, SQLiteOpenFlags.ReadOnly);
            if (database.ExecuteScalar<string>("PRAGMA integrity_check") != "ok")
                throw new InvalidDataException("its pages don't fit together");

            // Not as the game's classes: an old copy may need a migration first.
            var containers = database.Query<ContainerRow>("SELECT * FROM containers");
            containers.ForEach(container => container.Check());
            return containers.Count > 0;
        }
        catch (Exception fault) when (fault is SQLiteException or SaveFaultException or InvalidDataException)
        {
            sm_log.Warning($"{Path.GetFileName(file)} is no good copy", fault);
            return false;
        }
    }

    /// <returns>Null: it is from before stores had an origin, or can't be read.</returns>
    private static string? StoreOf(Backup copy)
    {
        try
        {
            using var database = new SQLiteConnection(copy.File, SQLiteOpenFlags.ReadOnly);
            return database.Find<Commits>(0)?.Origin;
        }
        catch (SQLiteException)
        {
            return null;
        }
    }

    /// <summary>The newest first.</summary>
    private List<Backup> All() => Directory.Exists(m_folder)
        ? [.. Directory.GetFiles(m_folder, "*.db").Select(Parse).OfType<Backup>().OrderByDescending(copy => copy.Number)]
        : [];

    private static Backup? Parse(string file) =>
        Path.GetFileNameWithoutExtension(file).Split('_', 2) is [var first, var rest] && int.TryParse(first, out var number)
        && DateTime.TryParseExact(rest, TIME_FORMAT, CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
            ? new(file, number, DateTime.SpecifyKind(time, DateTimeKind.Utc))
            : null;

    public sealed record Backup(string File, int Number, DateTime Time);
}
