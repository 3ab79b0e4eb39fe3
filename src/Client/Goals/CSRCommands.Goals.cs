using static MORV.Shared.GoalSettings;

namespace MORV.Client;

// Commands that put goals into any state that a developer needs.
public sealed partial class CSRCommands
{
    private const string GOAL = "Goal", GOALS = "Goals";

    private static MORVGoalManager Goals => MORVGoalManager.Instance;

    private static IEnumerable<MORVGoalInstance> RegisteredGoals => Goals.RegisteredGoals.OfType<MORVGoalInstance>();

    private static IEnumerable<CSRParameterValue> RegisteredGoalsAsInputs() => RegisteredGoals.Select(goal =>
        new CSRParameterValue(goal.ID, $"{goal.ID} {TitleOf(goal)} ({goal.DisplayPercentage * 100:0.##}%)", goal.ID));

    private static string? TitleOf(MORVGoalInstance goal) => goal.Title?.GetStringWithFormat(
        MadlibBlock.With("AMT", goal.DisplayTarget).AddArg("CUR", goal.DisplayProgress).AddArg("MAX", goal.DisplayTarget));

    [CSRCommand(m_category = GOAL, m_description = "Sets the progress of the goal with the given ID")]
    private void SetGoalProgress(string goalID, int progress) => Goals.CSRSetGoalProgress(goalID, progress);

    [CSRCommand(m_category = GOAL, m_description = "Force a goal into the collected state.  Does NOT grant associated rewards")]
    private void SetGoalCollected(string goalID) => Goals.CSRSetGoalCollected(goalID);

    [CSRCommand(m_category = GOAL, m_description = "Resets the goal back to its initial state")]
    private void ResetGoal(string goalID) => Goals.CSRResetGoal(goalID);

    [CSRCommand(m_category = GOALS, m_docsURL = DOC_URL, m_description = "Print out goal ids for currently active goals")]
    private void PrintGoals()
    {
        foreach (var goal in RegisteredGoals.Where(goal => !goal.Collected))
        {
            var status = goal.IsCompleted ? "Complete" : "InProgress";
            CSR.SubSys.Status($"type({goal.Type}) - id({goal.ID}) - status({status}) - title({TitleOf(goal)})");
        }
    }

    [CSRCommand(m_category = GOALS, m_docsURL = DOC_URL, m_description = "Advances timer until goals are reset.")]
    private void AdvanceTimeToGoalReset([CSRParameterIntRange(0, 24)] int hours, [CSRParameterIntRange(0, 60)] int mins) =>
        Goals.CSRAdvanceTimeToGoalReset(hours, mins);

    [CSRCommand(m_category = GOALS, m_docsURL = DOC_URL, m_description = "Resets daily goals.")]
    private void ResetDailyGoals() => Goals.CSRResetDailyGoals();

    [CSRCommand(m_category = GOALS, m_docsURL = DOC_URL, m_description = "Completes all daily goals.")]
    private void CompleteAllDailyGoals() => CompleteGoals(GoalType.Daily);

    [CSRCommand(m_category = GOALS, m_docsURL = DOC_URL, m_description = "Completes all goals of the given type.")]
    private void CompleteGoals([CSRParameterEnum(typeof(GoalType))] GoalType goalType)
    {
        if (goalType is GoalType.BoardStory or GoalType.BoardSideQuest)
            CSR.SubSys.Error("Only a board can complete its quests. CompleteStoryQuest does so for the story quest of the current board");
        else
            Goals.CSRCompleteGoalsOfType(goalType);
    }

    [CSRCommand(m_category = GOALS, m_docsURL = DOC_URL, m_description = "Completes all weekly goals.")]
    private void CompleteAllWeeklyGoals() => CompleteGoals(GoalType.Weekly);

    [CSRCommand(m_category = GOALS, m_docsURL = DOC_URL, m_description = "Completes all monthly goals.")]
    private void CompleteAllMonthlyGoals() => CompleteGoals(GoalType.Monthly);

    [CSRCommand(m_category = GOALS, m_docsURL = DOC_URL, m_description = "Completes the current guiding goal.")]
    private void CompleteCurrentGuidingGoal()
    {
        if (RegisteredGoals.FirstOrDefault(goal => goal.Type == GoalType.Guiding && !goal.IsCompleted) is { } next)
            Goals.CSRSetGoalProgress(next.ID, next.DisplayTarget);
    }

    [CSRCommand(m_category = GOALS, m_docsURL = DOC_URL, m_description = "Completes all guiding goals.")]
    private void CompleteAllGuidingGoals() => Goals.CSRCompleteAllGuidingGoals(new CSRNetworkErrorHandler(CompleteAllGuidingGoals));

    [CSRCommand(m_category = GOALS, m_docsURL = DOC_URL, m_description = "Sets player playtime to 0 and resets all playtime goals")]
    private void ResetPlaytimeGoals() => Goals.CSRResetPlaytimeGoals();

    [CSRCommand(m_category = GOALS, m_docsURL = DOC_URL, m_description = "Sets player playtime in mins, for use in evaluating playtime goals")]
    private void SetPlaytime(int numMins) => Goals.CSRSetPlaytime(numMins);

    [CSRCommand(m_category = GOALS, m_docsURL = DOC_URL, m_description = "Resets all guiding goals")]
    private void ResetGuidingGoals() => Goals.CSRResetGuidingGoals();

    [CSRCommand(m_category = GOALS, m_docsURL = DOC_URL,
        m_description = "Show a GoalToastUI for the given goal. Set force to true to ignore limitations like combat.")]
    private void ShowGoalToast(
        [CSRParameterOption(typeof(CSRCommands), nameof(RegisteredGoalsAsInputs))] string goalID, [CSRParameterBool] bool force = false)
    {
        if (RegisteredGoals.FirstOrDefault(goal => goal.ID == goalID) is not { } named)
            return;
        if (force)
        {
            GoalToaster.Instance.PopToast(named);
            return;
        }
        GoalToaster.Instance.OnGoalCompleted(named);
        GoalToaster.Instance.TryPopToast();
    }

    [CSRCommand(m_category = GOALS, m_docsURL = DOC_URL,
        m_description = "Forces a goal's progress to a specified value.  Ignores standard goal progress logic")]
    private void ForceGoalProgress(
        [CSRParameterOption(typeof(CSRCommands), nameof(RegisteredGoalsAsInputs))] string goalID,
        [CSRParameterIntRange(0, int.MaxValue)] int progress)
    {
        if (string.IsNullOrEmpty(goalID))
            CSR.SubSys.Error("No goal id specified");
        else if (BoardQuestGoalInstance.DoesIDMatchStoryQuestFormat(goalID) && GameManager.Instance.CurrentGamePhase is BoardGamePhase)
            CSR.SubSys.Error("Forcing story quest progress while on the board is not allowed");
        else
            Goals.CSRForceGoalProgress(goalID, progress);
    }
}
