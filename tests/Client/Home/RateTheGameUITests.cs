using Platform.Utility;

namespace MORV.Tests;

public sealed class RateTheGameUITests : IDisposable
{
    private readonly GameRig m_game = new();
    private int m_pagesOpened;

    private static MORVMarketingManager Marketing => MORVMarketingManager.Instance!;

    private static RateTheGameSaveData State => SaveDataManager.Instance.GetRateTheGameState();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_player_is_asked_for_a_rating_once_per_board_until_they_rate()
    {
        m_game.Enter(new HomePhase());
        Assert.False(Marketing.PromptToRateTheApp(forceShow: true, null)); // no store
        AppStore.Page = _ => m_pagesOpened++;

        // The first call only remembers the board.
        Ask();
        Assert.Equal((m_game.Session.CurrentCampaignBoard, true), (State.CurrentBoardTID, State.IsFirstTimeEver));
        Assert.False(Marketing.CanPromptToRateTheApp);

        Complete(State.CurrentBoardTID);
        Ask();
        Assert.False(UiDriver.Find<SceneObject>("RateTheGameUI/m_neverButton").IsActive);
        m_game.Click("RateTheGameUI/m_back");
        Assert.False(State.IsFirstTimeEver || Marketing.CanPromptToRateTheApp);

        Marketing.PromptToRateTheApp(forceShow: true, null);
        m_game.Rest();
        Assert.True(UiDriver.Find<SceneObject>("RateTheGameUI/m_neverButton").IsActive);
        m_game.Click("RateTheGameUI/rate");
        Assert.Equal((1, true, false), (m_pagesOpened, State.IsGameRated, Marketing.CanPromptToRateTheApp));

        // The story asks nevertheless.
        new ShowRateTheGameUIStep().StartStep(null!);
        m_game.Rest();
        Assert.True(UIManager.Instance.IsOpen<RateTheGameUI>());
    }

    [Fact]
    public void Declining_for_an_earlier_board_does_not_count_for_the_last_one()
    {
        AppStore.Page = _ => { };
        SaveDataManager.Instance.ApplyRateTheGameState(new() { CurrentBoardTID = m_game.Session.CurrentCampaignBoard });
        _ = new Traveller(m_game, m_game.Session.BoardSettings.CampaignBoardTIDs.Count);
        m_game.Click("RateTheGameUI/m_back");

        m_game.Enter(new HomePhase());
        m_game.Click("RateTheGameUI/m_back");

        m_game.Enter(new HomePhase());
        Assert.False(UIManager.Instance.IsOpen<RateTheGameUI>());
    }

    private void Ask()
    {
        Assert.True(Marketing.PromptToRateTheApp(forceShow: false, null));
        m_game.Rest();
    }

    private void Complete(int boardTID) => m_game.Session.AddBoardState(new()
    {
        m_boardTID = boardTID,
        m_storyStepIndex = m_game.Session.Loader.Require<BoardTemplate>(boardTID).StoryStepCount,
    });
}

internal sealed class RateTheGameShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        AppStore.Page = _ => { };
        SaveDataManager.Instance.ApplyRateTheGameState(new() { CurrentBoardTID = game.Session.CurrentCampaignBoard, IsFirstTimeEver = false });
        MORVMarketingManager.Instance!.PromptToRateTheApp(forceShow: true, null);
        game.App.Run(0.6f);
    }
}
