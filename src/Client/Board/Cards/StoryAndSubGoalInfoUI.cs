namespace MORV.Client;

/// <summary>Shows the story quest, and next to it the side quest.</summary>
public sealed class StoryAndSubGoalInfoUI : BoardStepUI
{
    [FromLayout] private readonly StoryGoalInfoUIEntry m_mainGoalInfo = null!, m_subGoalInfo = null!;

    public static StoryAndSubGoalInfoUI? OpenUI(
        BoardGameInstance game, BoardQuestGoalInstance goal, BoardQuestGoalInstance subGoal, Action? onClose = null)
    {
        var screen = Open<StoryAndSubGoalInfoUI>(MORVUISettings.Instance.StoryAndSubGoalInProgressUITID, game, onClose);
        screen?.DisplayGoal(screen.m_mainGoalInfo, goal);
        screen?.DisplayGoal(screen.m_subGoalInfo, subGoal);
        return screen;
    }

    private void DisplayGoal(StoryGoalInfoUIEntry info, BoardQuestGoalInstance goal)
    {
        info.DisplayGoal(goal, Game, goal.IsCompleted);
        info.SetRewards(QuestRewards.Of(goal, Game));
    }

    [FromLayout]
    private void OnCloseUI() => UIManager.CloseUI(this);
}
