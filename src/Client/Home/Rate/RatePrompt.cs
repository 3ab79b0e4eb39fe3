namespace MORV.Client;

/// <summary>Decides when the player may be asked to rate the game. A game that was bought in no store never asks.</summary>
public static class RatePrompt
{
    /// <summary>Opens the store's page. Null: there is no store.</summary>
    public static Action? OpenStorePage { get; set; }

    static RatePrompt() => AppStatics.OnReset(() => OpenStorePage = null);

    /// <summary>For the developer: the web page that the game settings name, in place of a store's.</summary>
    public static void InstallStandIn() =>
        OpenStorePage = () => Device.Open(Session.GameSettings.GetInfoForCommunityLink(CommunityLinkType.RateTheGame)?.m_url ?? "");

    /// <summary>On each board once, when it is complete.</summary>
    public static bool CanPromptToRateTheApp() =>
        SaveDataManager.Instance.GetRateTheGameState() is { NeverShow: false, IsGameRated: false, AlreadyPromptedForCurrentBoard: false } state
        && (state.CurrentBoardTID == tid.NULL || Session.HasCompletedBoard(state.CurrentBoardTID));

    /// <param name="forceShow">Whatever the player has answered before.</param>
    /// <returns>False: nobody is asked, and nobody is called.</returns>
    public static bool PromptToRateTheApp(bool forceShow, Action? onClosed)
    {
        if (OpenStorePage is not { } openStorePage || !Reachability.IsConnected || !(forceShow || CanPromptToRateTheApp())
            || UIManager.OpenTracked<RateTheGameUI>(MORVUISettings.Instance.m_rateTheGameUITID) is not { } screen)
            return false;
        screen.Initialize(openStorePage, onClosed);
        return true;
    }
}

/// <summary>Asks at a good moment of the story, and waits for the answer.</summary>
public sealed class ShowRateTheGameUIStep : CallbackStep
{
    protected override void Begin(BoardGameInstance game, Action complete)
    {
        if (!RatePrompt.PromptToRateTheApp(forceShow: true, complete))
            complete();
    }
}

/// <summary>The hub asks who comes home.</summary>
[ShownAtHome(HomePopUp.RateTheGame)]
internal sealed class RateTheGamePopUp : IHomePopUp
{
    public void TryShow() => RatePrompt.PromptToRateTheApp(forceShow: false, null);
}
