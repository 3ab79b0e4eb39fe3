using System.Globalization;
using System.Text;
using MORV.Client;
using Newtonsoft.Json;

namespace Platform.Achievements;

/// <summary>What the book tells about one achievement.</summary>
/// <param name="State">0: unlocked, 1: revealed, 2: hidden.</param>
/// <param name="LastUpdated">In milliseconds since the Unix epoch.</param>
/// <param name="Type">0: standard, 1: incremental.</param>
/// <param name="Picture">A file of the content; null: none.</param>
public sealed record AchievementEntry(
    string ID, int State, long LastUpdated, int Type, string Name, string Description, long XP, int CurrentSteps, int TotalSteps,
    string? Picture = null);

/// <summary>Hears the book's answers. They come on a thread of its own.</summary>
public interface IAchievementListener
{
    void OnAchievementsLoaded(IReadOnlyList<AchievementEntry>? achievements, bool success);

    void OnImageLoaded(ImageData? image, string achievementID, bool success);

    void OnAchievementUpdated(string requestID, bool success);
}

/// <summary>
/// Keeps the achievements of each account in a file of this machine, which has no service for them. It is called on the game's
/// thread, and reads and writes on others.
/// </summary>
/// <param name="known">All that there are, with nothing achieved.</param>
internal sealed class AchievementRepository(Func<IReadOnlyList<AchievementEntry>> known)
{
    /// <summary>Of the files.</summary>
    public const string PREFIX = "Achievements_";

    private readonly Lock m_lock = new();
    private IAchievementListener m_listener = null!;

    /// <summary>Done when all that was reported is in the files. The game ends no sooner.</summary>
    private Task m_writing = Task.CompletedTask;

    private static string? CurrentFile => JsonCache.FileFromCID(PREFIX, LoginIDs.CID);

    public void Setup(IAchievementListener listener)
    {
        m_listener = listener;
        App.Current.Quitting += () => m_writing.Wait();
    }

    public void LoadAchievements()
    {
        var (all, file) = (known(), CurrentFile);
        App.Current.RunBeside(() => m_listener.OnAchievementsLoaded([.. all.Select(WithProgress(Read(file)))], success: true));
    }

    public void LoadAchievementImage(string achievementID, bool unlocked)
    {
        var (picture, content) = (known().FirstOrDefault(entry => entry.ID == achievementID)?.Picture, AssetFactory.Instance.Assets);
        App.Current.RunBeside(() =>
        {
            var bytes = picture is null ? null : content.ReadBytes(picture);
            m_listener.OnImageLoaded(bytes is null ? null : new(0, 0, null, bytes), achievementID, success: bytes is not null);
        });
    }

    /// <summary>A plain box tells how far each one is.</summary>
    public void ShowAchievementsUI() => MessageBox.Close("GOAL_ACHIEVEMENTS", madlibs: new MadlibBlock().AddWords("LIST", () => string.Join('\n',
        known().Select(WithProgress(Read(CurrentFile))).Select(entry => string.Create(CultureInfo.CurrentCulture, $"{entry.Name}: {Percent(entry)} %")))));

    /// <summary>Progress is never taken back.</summary>
    /// <param name="progress">In percent.</param>
    public void UpdateAchievement(string achievementID, string requestID, double progress)
    {
        var file = CurrentFile;
        var update = App.Current.RunBeside(() => m_listener.OnAchievementUpdated(requestID, Write(file, achievementID, progress)));
        m_writing = Task.WhenAll(m_writing, update);
    }

    private static int Percent(AchievementEntry entry) => entry.State == 0 ? 100 : entry.CurrentSteps * 100 / Math.Max(entry.TotalSteps, 1);

    private static Func<AchievementEntry, AchievementEntry> WithProgress(Dictionary<string, Progress> book) => entry =>
        book.GetValueOrDefault(entry.ID) is not { } reached ? entry : entry with
        {
            State = reached.Percent >= 100 ? 0 : entry.State,
            LastUpdated = reached.Time,
            CurrentSteps = (int)(reached.Percent / 100 * entry.TotalSteps),
        };

    private bool Write(string? file, string achievementID, double progress)
    {
        lock (m_lock)
        {
            var book = Read(file);
            if (book.GetValueOrDefault(achievementID)?.Percent >= progress)
                return true;
            book[achievementID] = new(progress, DateTimeOffset.UtcNow.ToUnixTimeMilliseconds());
            return file is not null && SafeFile.Write(file, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(book)));
        }
    }

    /// <param name="file">Null: nobody has logged in yet.</param>
    private Dictionary<string, Progress> Read(string? file)
    {
        if (file is null)
            return [];
        lock (m_lock)
        {
            try
            {
                return PlainJson.Read<Dictionary<string, Progress>>(Encoding.UTF8.GetString(SafeFile.Read(file) ?? [])) ?? [];
            }
            catch (JsonException)
            {
                return [];
            }
        }
    }

    /// <param name="Time">In milliseconds since the Unix epoch.</param>
    private sealed record Progress(double Percent, long Time);
}
