namespace MORV.Client;

/// <summary>The goal for having done all of a page; where there is none, how many of them are done.</summary>
public sealed class GoalEntryHeader : GoalEntry
{
    private readonly LocalizationText m_titleIfUnavailable = new();

    /// <summary>Where the reward for all would lie: says that there is none.</summary>
    private readonly SceneObject m_noRewardForAll = null!;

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
            ShowTexts(m_titleIfUnavailable, null, tab.NumEntriesCompleted, tab.NumEntries);
    }
}
