namespace MORV.Client;

/// <summary>A story step that asks the player to rate the game, whatever they answered before, and waits for the answer.</summary>
public sealed class ShowRateTheGameUIStep : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete)
    {
        if (MORVMarketingManager.Instance?.PromptToRateTheApp(forceShow: true, complete) != true)
            complete();
    }
}

/// <summary>Asks the player to rate the game when they come home.</summary>
[ShownAtHome(PopUpRank.RateTheGame)]
internal sealed class RateTheGamePopUp : IPopUp
{
    private bool m_isDone;

    /// <summary>Whether the player has answered. The question opens only once the store can be reached.</summary>
    public bool IsOver => m_isDone;

    public void TryShow()
    {
        if (MORVMarketingManager.Instance?.PromptToRateTheApp(forceShow: false, () => m_isDone = true) != true)
            m_isDone = true;
    }
}
