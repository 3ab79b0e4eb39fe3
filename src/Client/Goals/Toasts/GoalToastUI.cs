using static MORV.Shared.GoalSettings;

namespace MORV.Client;

/// <summary>
/// A notification at the edge of the screen which says that a goal is complete. It disappears by itself, and a click leads to the goal.
/// </summary>
public sealed class GoalToastUI : Component
{
    private const string GOAL_COMPLETE_PARAM = "goalComplete";

    [FromLayout] private readonly Label m_titleText = null!;

    private MORVGoalInstance m_goal = null!;

    /// <returns>Null if it can't be opened.</returns>
    public static GoalToastUI? OpenUI(MORVGoalInstance goal)
    {
        var toast = UIManager.OpenTracked<GoalToastUI>(MORVUISettings.Instance.GoalToastUITID);
        toast?.Initialize(goal);
        return toast;
    }

    public void Initialize(MORVGoalInstance goal)
    {
        m_goal = goal;
        var values = MadlibBlock.With("AMT", goal.DisplayTarget).AddArg("CUR", goal.DisplayProgress).AddArg("MAX", goal.DisplayTarget);
        goal.Template?.ProgressCounter?.AddMadlibs(values);
        m_titleText.SetText(goal.Title, values);
        Pop();
    }

    public void Pop()
    {
        UIUtils.SetTrigger(Owner.Get<Animator>(), GOAL_COMPLETE_PARAM);
        AudioManager.PlaySound("goal");
    }

    /// <summary>
    /// Whether clicks are ignored now. The goals would cover something that has to finish first: a tutorial, a reward screen, or whatever is
    /// happening on a board.
    /// </summary>
    public static bool IgnoreClick() => ITutorialService.IsTeaching
        || BlockGoalToasterPopUps.IsBlocking
        || (GameManager.Instance.CurrentGamePhase is BoardGamePhase { BoardGame: { } game } phase
            && (!phase.Initialized || game.Processor is { IsProcessing: true }));

    public void CloseUI() => UIManager.CloseUI(this);

    [FromLayout]
    public void OnClicked()
    {
        if (IgnoreClick())
            return;
        Component? goals = m_goal.Type switch
        {
            GoalType.Guiding => GuidingGoalsUI.OpenUI(),
            GoalType.Guild => GoalsUI.OpenUI(MORVUISettings.Instance.GuildGoalsUITID, GoalType.Guild),
            _ => GoalsUI.OpenUI(m_goal.Type),
        };

        // Goals are often completed on another screen, which would hide the list of goals.
        if (goals is not null)
            UIManager.CloseAllAbove(goals);
    }

    /// <summary>Called at the end of the animation.</summary>
    [AnimatorEvent]
    public void OnGoalExit() => CloseUI();
}
