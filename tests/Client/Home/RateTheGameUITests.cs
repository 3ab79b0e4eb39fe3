namespace MORV.Tests;

public sealed class RateTheGameUITests : IDisposable
{
    private readonly GameRig m_game = new();
    private int m_pagesOpened;

    private static RateTheGameSaveData State => SaveDataManager.Instance.GetRateTheGameState();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_player_is_asked_once_a_board_until_they_rate()
    {
        m_game.Enter(new HomePhase());
        Assert.False(RatePrompt.PromptToRateTheApp(forceShow: true, null)); // no store
        RatePrompt.OpenStorePage = () => m_pagesOpened++;

        // The first time only notes the board.
        Ask();
        Assert.Equal((m_game.Session.CurrentCampaignBoard, true), (State.CurrentBoardTID, State.IsFirstTimeEver));
        Assert.False(RatePrompt.CanPromptToRateTheApp());

        Complete(State.CurrentBoardTID);
        Ask();
        Assert.False(Hand.The<SceneObject>("RateTheGameUI/m_neverButton").IsActive);
        m_game.Click("RateTheGameUI/m_back");
        Assert.False(State.IsFirstTimeEver || RatePrompt.CanPromptToRateTheApp());

        RatePrompt.PromptToRateTheApp(forceShow: true, null);
        m_game.Rest();
        Assert.True(Hand.The<SceneObject>("RateTheGameUI/m_neverButton").IsActive);
        m_game.Click("RateTheGameUI/rate");
        Assert.Equal((1, true, false), (m_pagesOpened, State.IsGameRated, RatePrompt.CanPromptToRateTheApp()));
    }

    private void Ask()
    {
        Assert.True(RatePrompt.PromptToRateTheApp(forceShow: false, null));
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
        RatePrompt.OpenStorePage = () => { };
        SaveDataManager.Instance.ApplyRateTheGameState(new() { CurrentBoardTID = game.Session.CurrentCampaignBoard, IsFirstTimeEver = false });
        RatePrompt.PromptToRateTheApp(forceShow: true, null);
        game.App.Run(0.6f);
    }
}
