namespace MORV.Client;

/// <summary>A milestone on the progress bar, with the progress of its part, and its reward, which is collected with a click.</summary>
public class GuidingGoalsProgressBarEntry : GoalEntry
{
    private int m_currentProgress, m_maxProgress;
    private MORVGoalTemplate? m_template;

    /// <summary>Whether the button for collecting the reward may be shown.</summary>
    public bool AllowCollectionView { get; set; } = true;

    public bool IsCompleteAndCollected => Goal is { IsCompleted: true, Collected: true };

    protected override string InvItemUIMarker => nameof(GuidingGoalsProgressBarEntry);

    protected override Action<EntryVisual>? EntryClickOverride => EntryClicked;

    public void Initialize(MORVGoalTemplate? goalTemplate, int curProgress, int maxProgress)
    {
        m_template = goalTemplate;
        m_currentProgress = Math.Max(0, curProgress);
        m_maxProgress = Math.Max(0, maxProgress);
        Goal = goalTemplate is null ? null : GuidingGoalsUI.FindGoal(goalTemplate);
        AllowButtonEvents();
        Refresh();
    }

    /// <summary>Does nothing, because a milestone needs other data.</summary>
    public override void Initialize(MORVGoalInstance? goal, GoalsUI? goalsUI, GoalTabContents? tabContents)
    {
    }

    public override void Refresh()
    {
        if (m_template is not { } template)
            return;
        base.Refresh();
        ShowButtons(
            collect: AllowCollectionView && Goal is { RewardsCollectable: true }, go: false, collected: IsCompleteAndCollected);
        ShowTexts(template.Title, template.Description, Math.Min(m_currentProgress, m_maxProgress), m_maxProgress);
        UpdateRewardsList(Goal?.Collected == true);
    }

    public override void UpdateRewardsList(bool collected) => ShowFirstReward<AppearanceDisplayInfo>(m_template, collected);

    public override void Clear()
    {
        base.Clear();
        m_template = null;
        AllowCollectionView = true;
    }

    public void EntryClicked(EntryVisual entry)
    {
        if (AllowCollectionView && Goal is { RewardsCollectable: true })
            CompleteGoal();
        else
            entry.DefaultClickAction();
    }
}
