namespace MORV.Shared;

/// <summary>A quest that only gives rewards. The service grants them as soon as it is complete.</summary>
public class BoardSideQuest : BoardQuest
{
    public RewardsProvider? m_rewardsProvider;
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_registrationRequirementsTID;

    public override GoalSettings.GoalType GoalType => GoalSettings.GoalType.BoardSideQuest;
    public override bool HasReward => m_rewardsProvider is not null;

    public bool CanRegister(EventParticipant participant) => RequirementsHelper.TestRequirement(m_registrationRequirementsTID, participant);

    public virtual bool ShouldCollect(GameSession session, BoardSideQuestGoalInstance goal) => true;

    public virtual void OnComplete(GameSession session, BoardSideQuestGoalInstance goal)
    {
    }

    public override void GetRewardDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> displayInfos) =>
        AccountingHelpers.GetDisplayInfos(participant.Session!, m_rewardsProvider?.GetRewards(participant)).ForEach(displayInfos.Add);

    public override void AwardRewards(EventParticipant participant, PlayerChanges changes, string source) =>
        changes.Grant(m_rewardsProvider?.GetRewards(participant), source);
}

public sealed class BoardSideQuestList : PolymorphicListBase<BoardSideQuest>;

/// <summary>Provides the side quests of a story step.</summary>
public abstract class BoardSideQuestProvider : PolymorphicObject
{
    /// <summary>Returns the side quests that are currently available.</summary>
    public abstract IReadOnlyList<(BoardSideQuest Quest, int ID)> GetSideQuests(EventParticipant participant);

    [PublicAPI]
    public abstract int GetSideQuestIDCount(GameSession session);

    public abstract BoardSideQuest? GetSideQuestByID(GameSession session, int id);
}

/// <summary>Side quests that are listed in the story step. Their ids are their indexes in the list.</summary>
public sealed class SerializedBoardSideQuestProvider : BoardSideQuestProvider
{
    public BoardSideQuestList m_sideQuests = [];

    public override IReadOnlyList<(BoardSideQuest Quest, int ID)> GetSideQuests(EventParticipant participant) =>
        [.. m_sideQuests.Select((quest, id) => (quest, id)).Where(side => side.quest?.CanRegister(participant) == true)];

    public override int GetSideQuestIDCount(GameSession session) => m_sideQuests.Count;

    public override BoardSideQuest? GetSideQuestByID(GameSession session, int id) => m_sideQuests.ElementAtOrDefault(id);
}
