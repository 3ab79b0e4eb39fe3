using System.Globalization;
using System.Text;
using MORV.Client;
using Newtonsoft.Json;

namespace Platform.Achievements;

/// <summary>One achievement, as the <see cref="AchievementRepository"/> reports it.</summary>
/// <param name="State">0: unlocked, 1: revealed, 2: hidden.</param>
/// <param name="LastUpdated">In milliseconds since the Unix epoch.</param>
/// <param name="Type">0: standard, 1: incremental.</param>
/// <param name="Picture">A file of the content; null if there is none.</param>
public sealed record AchievementEntry(
    string ID, int State, long LastUpdated, int Type, string Name, string Description, long XP, int CurrentSteps, int TotalSteps,
    string? Picture = null);

/// <summary>Receives the repository's answers, which arrive on other threads.</summary>
public interface IAchievementListener
{
    void OnAchievementsLoaded(IReadOnlyList<AchievementEntry>? achievements, bool success);

    void OnImageLoaded(ImageData? image, string achievementID, bool success);

    void OnAchievementUpdated(string requestID, bool success);
}

/// <summary>
/// Stores the achievements of each account in a file on this machine, which has no service for them. It is called on the game's thread, and
/// reads and writes on others.
/// </summary>
/// <param name="known">Returns all achievements without any progress.</param>
internal sealed class AchievementRepository(Func<IReadOnlyList<AchievementEntry>> known)
{
    /// <summary>The beginning of the files' names.</summary>
    public const string PREFIX = "Achievements_";

    private readonly Lock m_lock = new();
    private IAchievementListener m_listener = null!;

    /// <summary>Complete when everything that was reported has been written. The game doesn't end before that.</summary>
    private Task m_writing = Task.CompletedTask;

    private static string? CurrentFile => JsonCache.FileFromCID(PREFIX, LoginIDs.CID);

    public void Setup(IAchievementListener listener)
    {
        m_listener = listener;
        App.Current.Quitting += () => m_writing.Wait();
    }

    public void LoadAchievements()
    {
        var all = known();
        var file = CurrentFile;
        App.Current.RunInBackground(() => m_listener.OnAchievementsLoaded([.. all.Select(WithProgress(Read(file)))], success: true));
    }

    public void LoadAchievementImage(string achievementID, bool unlocked)
    {
        var picture = known().FirstOrDefault(entry => entry.ID == achievementID)?.Picture;
        var content = AssetFactory.Instance.Assets;
        App.Current.RunInBackground(() =>
        {
            var bytes = picture is null ? null : content.ReadBytes(picture);
            m_listener.OnImageLoaded(bytes is null ? null : new(0, 0, null, bytes), achievementID, success: bytes is not null);
        });
    }

    /// <summary>Shows the progress of each achievement in a message box.</summary>
    public void ShowAchievementsUI() => MessageBox.Close("GOAL_ACHIEVEMENTS", madlibs: new MadlibBlock().AddWords("LIST", () => string.Join('\n',
        known().Select(WithProgress(Read(CurrentFile))).Select(entry => string.Create(CultureInfo.CurrentCulture, $"{entry.Name}: {Percent(entry)} %")))));

    /// <summary>Ignores progress that is lower than before.</summary>
    /// <param name="progress">In percent.</param>
    public void UpdateAchievement(string achievementID, string requestID, double progress)
    {
        var file = CurrentFile;
        var update = App.Current.RunInBackground(() => m_listener.OnAchievementUpdated(requestID, Write(file, achievementID, progress)));
        m_writing = Task.WhenAll(m_writing, update);
    }

    private static int Percent(AchievementEntry entry) => entry.State == 0 ? 100 : entry.CurrentSteps * 100 / Math.Max(entry.TotalSteps, 1);

    private static Func<AchievementEntry, AchievementEntry> WithProgress(Dictionary<string, Progress> saved) => entry =>
        saved.GetValueOrDefault(entry.ID) is not { } reached ? entry : entry with
        {
            State = reached.Percent >= 100 ? 0 : entry.State,
            LastUpdated = reached.Time,

            // Goals report a rounded percentage. 7 of 10 steps would otherwise become 6.
            CurrentSteps = (int)Math.Round(reached.Percent / 100 * entry.TotalSteps, 3),
        };

    private bool Write(string? file, string achievementID, double progress)
    {
        lock (m_lock)
        {
            var saved = Read(file);
            if (saved.GetValueOrDefault(achievementID)?.Percent >= progress)
                return true;
            saved[achievementID] = new(progress, DateTimeOffset.UtcNow.ToUnixTimeMilliseconds());
            return file is not null && SafeFile.Write(file, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(saved)));
        }
    }

    /// <param name="file">Null if nobody has logged in yet.</param>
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
