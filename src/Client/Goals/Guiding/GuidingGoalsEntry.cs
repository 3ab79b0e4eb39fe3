using Platform.Goals;

namespace MORV.Client;

/// <summary>A row in the list of guiding goals: the current goal, or a later one that is still locked.</summary>
public sealed class GuidingGoalsEntry : GoalEntry
{
    [FromLayout] private readonly SceneObject m_fillBarAndProgress = null!, m_completeNotification = null!, m_lock = null!, m_nextArrow = null!;
    [FromLayout] private readonly CoreButton m_tap = null!;

    private GuidingGoalsUI? m_guidingGoalsUI;
    private MORVGoalTemplate? m_goalTemplate;

    public MORVGoalTemplate? GoalTemplate => m_goalTemplate;

    protected override string InvItemUIMarker => "GuidingGoalEntry";

    private bool HasMoreToTell => Goal?.Template?.ExtendedDescription is { } more && !more.IsNullOrEmpty();

    /// <param name="goalInstance">Null if the goal is locked.</param>
    public void Initialize(MORVGoalInstance? goalInstance, MORVGoalTemplate? goalTemplate, GuidingGoalsUI? guidingGoalsUI)
    {
        Goal = goalInstance;
        m_goalTemplate = goalTemplate;
        m_guidingGoalsUI = guidingGoalsUI;
        AllowButtonEvents();
        Refresh();
    }

    /// <summary>Does nothing, because a row of this list needs other data.</summary>
    public override void Initialize(MORVGoalInstance? goal, GoalsUI? goalsUI, GoalTabContents? tabContents)
    {
    }

    public override void Refresh()
    {
        if (m_goalTemplate is not { } template)
            return;

        base.Refresh();
        if (Goal is null)
        {
            // The player's real progress isn't shown for a locked goal.
            ShowTexts(template.Title, template.Description, 0, GetDisplayTarget(template), template.ProgressCounter);
            UpdateRewardsList(collected: false);
        }

        var canCollect = Goal is { IsCompleted: true, Collected: false };
        ShowButtons(canCollect, go: !canCollect && Goal?.CanGoToProgressLocation() == true);
        m_fillBarAndProgress.IsActive = Goal is not null;
        m_lock.IsActive = Goal is null;
        m_completeNotification.IsActive = Goal is null;
        m_tap.Enabled = HasMoreToTell;
        m_guidingGoalsUI?.UpdateShowArrow(this);
    }

    public override void UpdateRewardsList(bool collected) => ShowFirstReward<MORVDisplayInfo>(m_goalTemplate, collected);

    public override void Clear()
    {
        base.Clear();
        m_guidingGoalsUI = null;
        m_goalTemplate = null;
    }

    public void ShowArrow(bool value) => m_nextArrow.IsActive = value;

    public override void OnCollectButton()
    {
        m_guidingGoalsUI?.SuspendRefresh(true);
        base.OnCollectButton();
    }

    public override void OnGoButton()
    {
        if (ActiveGoal is not null)
            GuidingGoalsUI.LeaveFor(ActiveGoal);
    }

    [FromLayout]
    public void OnTap()
    {
        if (HasMoreToTell)
            GuidingGoalsInspectorUI.OpenUI(this);
    }

    protected override void OnGoalCollected(GoalInstance goal)
    {
        base.OnGoalCollected(goal);
        m_guidingGoalsUI?.SuspendRefresh(false);
    }

    /// <summary>Returns the target as an unlocked goal would show it.</summary>
    private static int GetDisplayTarget(MORVGoalTemplate template) =>
        template.ProgressCounter?.GetDisplayTarget(new MORVGoalInstance(template, GoalSettings.GoalType.Guiding)) ?? template.Target;
}
