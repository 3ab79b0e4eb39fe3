using Platform.Goals;

namespace MORV.Shared;

/// <summary>A task of a story step. Its progress depends on what the token does on tiles.</summary>
public abstract class BoardQuest : PolymorphicObject, IGoalAsset
{
    private readonly LocalizationText? m_title;
    private readonly LocalizationText? m_description;
    [TemplateIDField] private readonly int m_iconTID;

    /// <summary>The picture on the quest's screen; 0 for the board's own picture.</summary>
    [TemplateIDField] public int m_pictureTID;

    private readonly LocalizationText? m_completedTitle;
    private readonly LocalizationText? m_completedDescription;
    private readonly LocalizationText? m_acceptDescription;
    public int m_target = 1;
    public TileTypeMovementCounter? m_progressCounter;

    public LocalizationText? Title => m_title;
    public LocalizationText? Description => m_description;
    public int IconTID => m_iconTID;
    public string PlatformAchievementID => "";
    public int Target => m_target;
    public ProgressCounter? ProgressCounter => m_progressCounter;
    public LocalizationText? CompletedTitle => m_completedTitle;
    public LocalizationText? CompletedDescription => m_completedDescription;
    public LocalizationText? AcceptDescription => m_acceptDescription;
    public abstract GoalSettings.GoalType GoalType { get; }
    public abstract bool HasReward { get; }

    public abstract void GetRewardDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> displayInfos);

    public abstract void AwardRewards(EventParticipant participant, PlayerChanges changes, string source);

    public override void Check(ContentReport report)
    {
        if (m_progressCounter is null)
            report.Error(this, nameof(m_progressCounter), "a quest needs something to count");
    }
}

/// <summary>A quest that moves the story on when it is concluded.</summary>
public class BoardStoryQuest : BoardQuest
{
    private readonly GoalRewardList m_rewardsList = [];

    /// <summary>-1 for the next step in the list.</summary>
    [DefaultValueImporter(-1)] private readonly int m_nextStoryStepIndex = -1;

    public GoalRewardList Rewards => m_rewardsList;
    public int NextStoryStepIndex => m_nextStoryStepIndex;

    public override GoalSettings.GoalType GoalType => GoalSettings.GoalType.BoardStory;
    public override bool HasReward => m_rewardsList.Count > 0;

    public int GetNextStoryStep(int currentStepIndex) => m_nextStoryStepIndex == -1 ? currentStepIndex + 1 : m_nextStoryStepIndex;

    public override void GetRewardDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> displayInfos) =>
        m_rewardsList.GetDisplayInfo(participant, displayInfos);

    public override void AwardRewards(EventParticipant participant, PlayerChanges changes, string source) =>
        m_rewardsList.Award(participant, changes, source);
}

public sealed class BoardStoryQuestList : PolymorphicListBase<BoardStoryQuest>;
