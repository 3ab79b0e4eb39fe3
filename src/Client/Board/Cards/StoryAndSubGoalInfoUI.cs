namespace MORV.Client;

/// <summary>Shows the story quest, and next to it the side quest.</summary>
public sealed class StoryAndSubGoalInfoUI : BoardStepUI
{
    [FromLayout] private readonly StoryGoalInfoUIEntry m_mainGoalInfo = null!, m_subGoalInfo = null!;

    public static StoryAndSubGoalInfoUI? OpenUI(
        BoardGameInstance game, BoardQuestGoalInstance goal, BoardQuestGoalInstance subGoal, Action? onClose = null)
    {
        var screen = Open<StoryAndSubGoalInfoUI>(MORVUISettings.Instance.StoryAndSubGoalInProgressUITID, game, onClose);
        screen?.Initialize(goal, subGoal, onClose);
        return screen;
    }

    /// <summary>Shows other quests on the open screen.</summary>
    /// <param name="onClose">Called once when the screen closes.</param>
    public void Initialize(BoardQuestGoalInstance goal, BoardQuestGoalInstance subGoal, Action? onClose)
    {
        OnClose = onClose;
        DisplayGoal(m_mainGoalInfo, goal);
        DisplayGoal(m_subGoalInfo, subGoal);
    }

    public void CloseUI() => UIManager.CloseUI(this);

    public void DisplayGoal(StoryGoalInfoUIEntry info, BoardQuestGoalInstance goal)
    {
        info.DisplayGoal(goal, Game, goal.IsCompleted);
        info.SetRewards(QuestRewards.Of(goal, Game));
    }

    [FromLayout]
    public void OnCloseUI() => CloseUI();
}
