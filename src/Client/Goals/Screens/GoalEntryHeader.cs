namespace MORV.Client;

/// <summary>The header of a page. It shows the goal for completing all the others or, if there is none, how many are complete.</summary>
public sealed class GoalEntryHeader : GoalEntry
{
    [FromLayout] private readonly LocalizationText m_titleIfUnavailable = new();

    /// <summary>Shown in place of the reward if there is none for completing all goals.</summary>
    [FromLayout] private readonly SceneObject m_noRewardForAll = null!;

    protected override string InvItemUIMarker => nameof(GoalEntryHeader);

    public override void Refresh()
    {
        base.Refresh();
        m_noRewardForAll.IsActive = ActiveGoal is null;
        if (ActiveGoal is not null)
            return;

        Rewards.ForEach(reward => reward.Owner.IsActive = false);
        ShowButtons(collect: false, go: false);
        UpdateRewardsList(collected: true);
        if (GoalsUI?.CurrTabContents is { } tab)
            ShowTexts(m_titleIfUnavailable, m_titleIfUnavailable, tab.NumEntriesCompleted, tab.NumEntries);
    }
}
