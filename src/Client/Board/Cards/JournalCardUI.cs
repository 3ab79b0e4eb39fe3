namespace MORV.Client;

/// <summary>A page of the story, and the little that came with it.</summary>
public sealed class JournalCardUI : BoardCardUI
{
    private readonly DisplayInfoListVisual m_rewards = null!;

    public static void OpenUI(BoardGameInstance game, JournalCardTemplate card, Action onClose)
    {
        if (Open<JournalCardUI>(MORVUISettings.Instance.m_journalCardUITID, game, onClose) is not { } screen)
            return;
        screen.ShowCard("TABLE_JOURNAL", card);
        screen.m_rewards.Initialize(card.m_rewards, nameof(JournalCardUI));
        screen.Page.Tell();
    }

    /// <summary>Of a page that is still being written, the first press shows the rest.</summary>
    private void OnContinueClicked()
    {
        if (!Page.FinishTelling())
            Collect(m_rewards);
    }
}
