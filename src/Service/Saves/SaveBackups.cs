using System.Globalization;
using SQLite;

namespace MORV.Service;

/// <summary>The checked copies of the store, one for each of the last days on which the game was played.</summary>
/// <remarks>A copy's name begins with a running number, which gives the order, because the time after it may be wrong.</remarks>
internal sealed class SaveBackups(string dataFolder)
{
    public const string FOLDER = "copies";

    private const int DAYS_KEPT = 3;
    private const string TIME_FORMAT = "yyyy-MM-dd_HHmm";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(SaveBackups));

    private readonly string m_folder = Path.Combine(dataFolder, FOLDER);

    public bool Exist => All().Count > 0;

    /// <returns>Null if there is none.</returns>
    public Backup? FindNewestGood() => All().Find(copy => IsGood(copy.File));

    /// <summary>Makes a copy, which replaces an earlier one of the same store and day. It is discarded if it is damaged or has no player.</summary>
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

    /// <summary>Moves the copies away, so that those of a new game don't displace them.</summary>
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
            SaveStore.DemandPlainTables(database);
            if (database.ExecuteScalar<string>("PRAGMA integrity_check") != "ok")
                throw new InvalidDataException("it has failed the integrity check");

            // Don't read the containers with the game's classes: an old copy may need a migration first.
            var containers = database.Query<ContainerRow>("SELECT * FROM containers");
            containers.ForEach(container => container.Check());
            return containers.Count > 0;
        }
        catch (Exception fault) when (fault is SQLiteException or SaveFaultException or InvalidDataException)
        {
            sm_log.Warning($"{Path.GetFileName(file)} isn't a usable copy", fault);
            return false;
        }
    }

    /// <returns>Null if the copy can't be read, or was made before stores had an origin.</returns>
    private static string? StoreOf(Backup copy)
    {
        try
        {
            using var database = new SQLiteConnection(copy.File, SQLiteOpenFlags.ReadOnly);
            SaveStore.DemandPlainTables(database);
            return database.Find<Commits>(0)?.Origin;
        }
        catch (Exception fault) when (fault is SQLiteException or SaveFaultException)
        {
            return null;
        }
    }

    /// <summary>Returns all copies, the newest first.</summary>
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
