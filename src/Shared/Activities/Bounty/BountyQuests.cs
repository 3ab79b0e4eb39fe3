namespace MORV.Shared;

/// <summary>A story quest whose rewards depend on the player.</summary>
public sealed class BountyBoardMainQuest : BoardStoryQuest
{
    public RewardsProvider? m_rewardsProvider;

    public override bool HasReward => m_rewardsProvider is not null;

    public override void GetRewardDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> displayInfos) =>
        AccountingHelpers.GetDisplayInfos(participant.Session!, m_rewardsProvider?.GetRewards(participant)).ForEach(displayInfos.Add);

    public override void AwardRewards(EventParticipant participant, PlayerChanges changes, string source) =>
        changes.Grant(m_rewardsProvider?.GetRewards(participant), source);
}

/// <summary>A side quest that pays only once per bounty, even if several of its steps offer it.</summary>
public sealed class BountyBoardSideQuest : BoardSideQuest
{
    public override bool ShouldCollect(GameSession session, BoardSideQuestGoalInstance goal) =>
        session.GetBounty(goal.BoardTID) is { HasCollectedSideQuestRewards: false };

    public override void OnComplete(GameSession session, BoardSideQuestGoalInstance goal) =>
        session.GetBounty(goal.BoardTID)?.MarkSideQuestRewardsCollected();
}

/// <summary>Provides the side quest that belongs to this board's bounty.</summary>
public sealed class BountyBoardSideQuestProvider : BoardSideQuestProvider
{
    public override IReadOnlyList<(BoardSideQuest Quest, int ID)> GetSideQuests(EventParticipant participant) =>
        participant.GetBounty() is { } bounty && GetSideQuestByID(participant.Session!, bounty.SideQuestIndex) is { } quest
            ? [(quest, bounty.SideQuestIndex)]
            : [];

    public override int GetSideQuestIDCount(GameSession session) => session.BountyBoardSettings.SideQuests.Count;

    public override BoardSideQuest? GetSideQuestByID(GameSession session, int id) => session.BountyBoardSettings.GetSideQuest(id);
}

public sealed class BountyBoardMainQuestRewardsProvider : RewardsProvider
{
    public override IReadOnlyList<SKUAmount> GetRewards(EventParticipant participant) =>
        participant.Session?.BountyBoardSettings.GetMainQuestLoot(participant) ?? [];
}

public sealed class BountyBoardSideQuestRewardsProvider : RewardsProvider
{
    public override IReadOnlyList<SKUAmount> GetRewards(EventParticipant participant) => participant.GetBounty()?.SideQuestRewards ?? [];
}

/// <summary>The level of the enemies, which depends on the player's.</summary>
public sealed class BountyBoardProgressionState : ProgressionDataProvider
{
    public override SerializedProgressionState? GetProgression(EventParticipant? participant) => participant?.Session is { } session
        ? participant.LoadAsset<BaseEnemyDifficultyList>(session.BountyBoardSettings.EnemyDifficultyListTID)
            ?.GetProgression(session.UserSaveData.PlayerProgression.Level)
        : null;
}

internal static class BountyParticipantExtensions
{
    /// <summary>Returns the bounty of the board on which the rule runs.</summary>
    public static BountyBoardSaveData.BountySaveData? GetBounty(this EventParticipant participant) =>
        participant.GetDataByType<BoardInstanceEventData>()?.CurrentBoardInstance is { } board
            ? board.GameSession.GetBounty(board.BoardTemplateTID)
            : null;
}
