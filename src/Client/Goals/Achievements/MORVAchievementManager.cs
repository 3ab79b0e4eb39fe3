using Platform.Achievements;
using Platform.Goals;

namespace MORV.Client;

/// <summary>Reports the player's progress with all goals that stand for an achievement.</summary>
[StartsWithGame(StartOrder.Achievements)]
public sealed class MORVAchievementManager : AchievementManager
{
    private const int REVEALED = 1, INCREMENTAL = 1;

    private List<string>? m_goalIDs;

    public static MORVAchievementManager? MORVInstance => Instance as MORVAchievementManager;

    /// <summary>Remembers goals that the service has completed by itself. They are reported once the goals have been loaded.</summary>
    public void RegisterAutoCompleteIDs(IEnumerable<string> goalIDs) => m_goalIDs = [.. goalIDs];

    public void ProcessAutoCompletedGoals()
    {
        var goalIDs = m_goalIDs;
        m_goalIDs = null;
        foreach (var id in goalIDs ?? [])
        {
            if (GoalManager.Instance.FindFirstGoalForID(id) is { Asset.PlatformAchievementID: { Length: > 0 } achievement })
                ReportProgress(achievement, 100, null);
        }
    }

    public void OnProgressAdvanced(GoalInstance goal, int progress)
    {
        if (!goal.Collected && goal.Target > 0 && goal.Asset.PlatformAchievementID is { Length: > 0 } achievement)
            ReportProgress(achievement, goal.DisplayPercentage * 100.0, null);
    }

    protected override void OnCreateInstance()
    {
        base.OnCreateInstance();
        GoalManager.Instance.RegisterGoalProgressAdvancedEvent(OnProgressAdvanced);
    }

    protected override IAchievementSystem CreateSystem() => new GPAchievementSystem(new(KnownAchievements));

    private static IReadOnlyList<AchievementEntry> KnownAchievements() =>
    [
        .. from goal in GoalManager.Instance.RegisteredGoals
           where goal.Asset.PlatformAchievementID.Length > 0
           select new AchievementEntry(
               goal.Asset.PlatformAchievementID, REVEALED, 0, INCREMENTAL, Write(goal, goal.Title), Write(goal, goal.Description), 0, 0,
               Math.Max(goal.DisplayTarget, 1), PictureOf(goal)),
    ];

    private static string Write(GoalInstance goal, LocalizationText? text) =>
        text?.GetStringWithFormat(MadlibBlock.With("MAX", goal.DisplayTarget)) ?? "";

    /// <summary>The picture of the goal's first reward.</summary>
    private static string? PictureOf(GoalInstance goal)
    {
        List<DisplayInfo> rewards = [];
        goal.Asset.GetRewardDisplayInfo(new(Session), rewards);
        var sprite = rewards.OfType<MORVDisplayInfo>().FirstOrDefault()?.SpriteTID ?? tid.NULL;
        return AssetFactory.Instance.Assets.PathOf(sprite) is { } path ? $"{path}.png" : null;
    }
}
