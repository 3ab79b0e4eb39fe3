using static MORV.Shared.GoalSettings;

namespace MORV.Client;

/// <summary>A note at the edge: a goal is complete. It goes by itself, and a click leads to the goal.</summary>
public sealed class GoalToastUI : Component
{
    private const string GOAL_COMPLETE_PARAM = "goalComplete";

    private readonly Label m_titleText = null!;

    private MORVGoalInstance m_goal = null!;

    /// <returns>Null: it can't be opened.</returns>
    public static GoalToastUI? OpenUI(MORVGoalInstance goal)
    {
        var toast = UIManager.OpenTracked<GoalToastUI>(MORVUISettings.Instance.m_goalToastUITID);
        toast?.Initialize(goal);
        return toast;
    }

    public void Initialize(MORVGoalInstance goal)
    {
        m_goal = goal;
        var values = MadlibBlock.With("AMT", goal.DisplayTarget).AddArg("CUR", goal.DisplayProgress).AddArg("MAX", goal.DisplayTarget);
        goal.Template?.m_progressCounter?.AddMadlibs(values);
        m_titleText.SetText(goal.Title, values);
        Pop();
    }

    public void Pop()
    {
        UIUtils.SetTrigger(Owner.Get<Animator>(), GOAL_COMPLETE_PARAM);
        AudioManager.PlaySound("goal");
    }

    /// <summary>
    /// The goals would take the place of what has to come to its end first: a lesson, gains, or whatever moves on a board or lies over it.
    /// </summary>
    public static bool IgnoreClick() => ITutorialService.IsTeaching
        || BlockGoalToasterPopUps.IsBlocking
        || (GameManager.Instance.CurrentGamePhase is BoardGamePhase { BoardGame: { } game } phase
            && (!phase.Initialized || game.Processor is { IsProcessing: true } || UIManager.Instance.IsTableBlocked));

    public void CloseUI() => UIManager.CloseUI(this);

    private void OnClicked()
    {
        if (IgnoreClick())
            return;
        Component? goals = m_goal.Type switch
        {
            GoalType.Guiding => GuidingGoalsUI.OpenUI(),
            GoalType.Guild => GoalsUI.OpenUI(MORVUISettings.Instance.m_guildGoalsUITID, GoalType.Guild),
            _ => GoalsUI.OpenUI(m_goal.Type),
        };

        // Many a goal is reached on a page that would hide them.
        if (goals is not null)
            UIManager.CloseAllAbove(goals);
    }

    /// <summary>The end of its animation says so.</summary>
    [AnimatorEvent]
    private void OnGoalExit() => CloseUI();
}
