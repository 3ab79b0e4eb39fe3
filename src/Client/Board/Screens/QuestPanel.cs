namespace MORV.Client;

/// <summary>A quest in a corner of the board: its name, its objective, and the progress as a number and a row of short bars.</summary>
public sealed class QuestPanel : Component
{
    [FromLayout] private readonly Label m_titleText = null!;
    [FromLayout] private readonly Label m_objectiveText = null!;
    [FromLayout] private readonly Image m_storyGoalIcon = null!;
    [FromLayout] private readonly Label m_storyGoalText = null!;
    [FromLayout] private readonly List<Meter> m_steps = [];

    public BoardQuestGoalInstance? Goal { get; private set; }

    /// <param name="goal">Null hides the panel.</param>
    public void Show(BoardQuestGoalInstance? goal)
    {
        Goal = goal;
        Owner.IsActive = goal is not null;
        if (goal is null)
            return;

        m_titleText.SetText(goal.Title);
        m_objectiveText.SetObjective(goal);
        m_storyGoalIcon.Sprite = DisplayDataUtils.GetIcon(goal.IconTID);
        m_storyGoalIcon.Color = Theme.Color(m_storyGoalIcon.Sprite is null ? "brassLight" : "white");
        m_storyGoalText.SetText("TABLE_QUEST_COUNT", MadlibBlock.With("CUR", goal.DisplayProgress).AddArg("MAX", goal.DisplayTarget));

        // If there are more steps than bars, a single bar shows the progress.
        var bars = goal.DisplayTarget <= m_steps.Count ? Math.Max(1, goal.DisplayTarget) : 1;
        foreach (var (index, step) in m_steps.Index())
        {
            step.Owner.IsActive = index < bars;
            step.SetMeter(Math.Max(0, (int)MathF.Round(100 * (goal.DisplayPercentage * bars - index))), 100);
        }
    }

    protected override void OnActivated()
    {
        if (Goal is not null)
            Show(Goal);
    }
}

internal static class QuestTexts
{
    public static void SetObjective(this Label label, BoardQuestGoalInstance goal) =>
        label.SetText(goal.Description, MadlibBlock.With("CUR", goal.DisplayProgress).AddArg("MAX", goal.DisplayTarget));
}
