namespace MORV.Client;

/// <summary>The goal for having done all of a page; where there is none, how many of them are done.</summary>
public sealed class GoalEntryHeader : GoalEntry
{
    private readonly LocalizationText m_titleIfUnavailable = new();

    protected override string InvItemUIMarker => nameof(GoalEntryHeader);

    public override void Refresh()
    {
        base.Refresh();
        if (ActiveGoal is not null)
            return;

        Rewards.ForEach(reward => reward.Owner.IsActive = false);
        ShowButtons(collect: false, go: false);
        UpdateRewardsList(collected: true);
        if (GoalsUI?.CurrTabContents is { } tab)
            ShowTexts(m_titleIfUnavailable, null, tab.NumEntriesCompleted, tab.NumEntries);
    }
}
