using System.Text;
using Newtonsoft.Json;

namespace Platform.Achievements;

/// <summary>What the book tells about one achievement.</summary>
/// <param name="State">0: unlocked, 1: revealed, 2: hidden.</param>
/// <param name="LastUpdated">In milliseconds since the Unix epoch.</param>
/// <param name="Type">0: standard, 1: incremental.</param>
public sealed record AchievementEntry(
    string ID, int State, long LastUpdated, int Type, string Name, string Description, long XP, int CurrentSteps, int TotalSteps);

/// <summary>Hears the book's answers. They come on a thread of its own.</summary>
public interface IAchievementListener
{
    void OnAchievementsLoaded(IReadOnlyList<AchievementEntry>? achievements, bool success);

    void OnImageLoaded(byte[]? image, string achievementID, bool success);

    void OnAchievementUpdated(string requestID, bool success);
}

/// <summary>Keeps the player's achievements in a file of this machine, which has no service for them.</summary>
/// <param name="known">All that there are, with nothing achieved. Asked on the game's thread.</param>
internal sealed class AchievementBook(string file, Func<IReadOnlyList<AchievementEntry>> known)
{
    private readonly Lock m_lock = new();
    private IAchievementListener m_listener = null!;

    public void Setup(IAchievementListener listener) => m_listener = listener;

    public void LoadAchievements()
    {
        var all = known();
        Task.Run(() => m_listener.OnAchievementsLoaded([.. all.Select(WithProgress(Read()))], success: true));
    }

    /// <summary>It has no pictures.</summary>
    public void LoadAchievementImage(string achievementID, bool unlocked) =>
        Task.Run(() => m_listener.OnImageLoaded(null, achievementID, success: false));

    /// <summary>Progress is never taken back.</summary>
    /// <param name="progress">In percent.</param>
    public void UpdateAchievement(string achievementID, string requestID, double progress) => Task.Run(() =>
    {
        bool isWritten;
        lock (m_lock)
        {
            var book = Read();
            if (book.GetValueOrDefault(achievementID)?.Percent >= progress)
                isWritten = true;
            else
            {
                book[achievementID] = new(progress, DateTimeOffset.UtcNow.ToUnixTimeMilliseconds());
                isWritten = SafeFile.Write(file, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(book)));
            }
        }
        m_listener.OnAchievementUpdated(requestID, isWritten);
    });

    private static Func<AchievementEntry, AchievementEntry> WithProgress(Dictionary<string, Progress> book) => entry =>
        book.GetValueOrDefault(entry.ID) is not { } reached ? entry : entry with
        {
            State = reached.Percent >= 100 ? 0 : entry.State,
            LastUpdated = reached.Time,
            CurrentSteps = (int)(reached.Percent / 100 * entry.TotalSteps),
        };

    private Dictionary<string, Progress> Read()
    {
        lock (m_lock)
        {
            try
            {
                return JsonConvert.DeserializeObject<Dictionary<string, Progress>>(Encoding.UTF8.GetString(SafeFile.Read(file) ?? [])) ?? [];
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
