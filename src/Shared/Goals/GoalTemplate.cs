using MORV.Shared;

namespace Platform.Goals;

/// <summary>An authored goal.</summary>
[CreateETLObjectType("goal")]
public class GoalTemplate : TemplateObject, IGoalAsset
{
    public ProgressCounter? m_progressCounter;
    public int m_target = 1;

    /// <summary>The steps of the goal. Screens show the first one that isn't collected in place of the goal.</summary>
    [TemplateIDField(typeof(GoalTemplate))] public List<int> m_subgoals = [];

    private readonly GoalRewardList m_rewardsList = [];
    private readonly LocalizationText? m_title;
    private readonly LocalizationText? m_description;
    [TemplateIDField] private readonly int m_iconTID;
    public PlatformAchievementID? m_platformAchievementID;

    public LocalizationText? Title => m_title;
    public LocalizationText? Description => m_description;
    public int IconTID => m_iconTID;
    public string PlatformAchievementID => m_platformAchievementID?.m_GooglePlayAchievementID ?? "";
    public int Target => m_target;
    public ProgressCounter? ProgressCounter => m_progressCounter;
    public bool HasReward => m_rewardsList.Count > 0;
    public IReadOnlyList<GoalReward> RewardList => m_rewardsList;

    public IEnumerable<IGoalAsset> GetSubgoals(AssetLoader loader) =>
        m_subgoals.Select(loader.LoadAsset<GoalTemplate>).OfType<GoalTemplate>().Where(subgoal => subgoal != this);

    public void GetRewardDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> displayInfos) =>
        m_rewardsList.GetDisplayInfo(participant, displayInfos);

    public void AwardRewards(EventParticipant participant, PlayerChanges changes, string source) =>
        m_rewardsList.Award(participant, changes, source);

    public override void Check(ContentReport report)
    {
        if (m_progressCounter is null)
            report.Error(this, nameof(m_progressCounter), "a goal needs something to count");
        if (m_target < 1)
            report.Error(this, nameof(m_target), "must be at least 1, otherwise the goal is reached before it begins");
    }
}

/// <summary>The ids that an achievement has on the different platforms.</summary>
public sealed class PlatformAchievementID : AutoPropertyBase
{
    public string m_GooglePlayAchievementID = "";
    public string m_GameCenterAchievementID = "";
}
