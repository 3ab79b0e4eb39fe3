namespace MORV.Client;

/// <summary>A journal card: a page of the story, with a small reward.</summary>
public sealed class JournalCardUI : BoardCardUI
{
    [FromLayout] private readonly DisplayInfoListVisual m_rewards = null!;

    public static void OpenUI(BoardGameInstance game, JournalCardTemplate card, Action onClose)
    {
        if (Open<JournalCardUI>(MORVUISettings.Instance.JournalCardUITID, game, onClose) is not { } screen)
            return;
        screen.ShowCard("TABLE_JOURNAL", card);
        screen.m_rewards.Initialize(card.Rewards, nameof(JournalCardUI));
        screen.Page.Tell();
    }

    [FromLayout]
    private void OnContinueClicked() => Collect(m_rewards);
}
