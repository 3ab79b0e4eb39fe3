namespace MORV.Client;

/// <summary>A quest of the board: when it is given, while it runs, and when it is done. Each has a layout of its own.</summary>
public sealed class StoryGoalInfoUI : BoardStepUI
{
    private readonly StoryGoalInfoUIEntry m_goalInfo = null!;

    /// <summary>Only where a quest is given: the side quest that ends with it.</summary>
    private readonly Label? m_sideQuestText;

    public enum InfoType { Accept, Complete, InProgress }

    public BoardQuestGoalInstance? Goal { get; private set; }

    public static StoryGoalInfoUI? OpenUI(BoardGameInstance game, BoardQuestGoalInstance goal, InfoType type, Action? onClose = null)
    {
        var settings = MORVUISettings.Instance;
        var screen = Open<StoryGoalInfoUI>(type switch
        {
            InfoType.Accept => settings.m_storyGoalAcceptUITID,
            InfoType.Complete => settings.m_storyGoalCompleteUITID,
            InfoType.InProgress => settings.m_storyGoalInProgresUITID,
            _ => tid.NULL,
        }, game, onClose);
        screen?.Refresh(goal, type);
        return screen;
    }

    private void Refresh(BoardQuestGoalInstance goal, InfoType type)
    {
        Goal = goal;
        m_goalInfo.DisplayGoal(goal, Game, isDone: type == InfoType.Complete || (type == InfoType.InProgress && goal.IsCompleted));

        // Asked of the step: between two of them the new one isn't laid out yet.
        var step = Game.CurrentBoardInstance.Template.GetStoryStep(goal.StoryStepIndex);
        var side = step?.GetSideQuests(Game.CreateBoardParticipant()).FirstOrDefault().Quest;
        m_sideQuestText?.Owner.IsActive = side is not null;
        m_sideQuestText?.SetText("TABLE_SIDE_QUEST_ENDS", MadlibBlock.With("NAME", side?.Title));

        // What was granted just now can be more than the quest promises.
        List<DisplayInfo> rewards = type == InfoType.Complete ? [.. PlayerDataManager.Instance.BoardGoalCompleteInfos] : [];
        if (rewards.Count == 0)
            goal.GetRewardDisplayInfo(Game.CreateBoardParticipant(), rewards);
        m_goalInfo.SetRewards(rewards);
        RewardsHelper.CheckForStorageHowItWorks(rewards);
        if (type == InfoType.Complete)
            AudioManager.PlaySound("goal");
    }

    private void OnContinueClicked() => Collect(m_goalInfo.DisplayInfoList);
}
