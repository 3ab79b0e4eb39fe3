namespace MORV.Client;

/// <summary>Asks at a good moment of the story, whatever was answered before, and waits for the answer.</summary>
public sealed class ShowRateTheGameUIStep : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete)
    {
        if (MORVMarketingManager.Instance?.PromptToRateTheApp(forceShow: true, complete) != true)
            complete();
    }
}

/// <summary>The hub asks who comes home.</summary>
[ShownAtHome(PopUpRank.RateTheGame)]
internal sealed class RateTheGamePopUp : IAnnouncement
{
    public void TryShow() => MORVMarketingManager.Instance?.PromptToRateTheApp(forceShow: false, null);
}
