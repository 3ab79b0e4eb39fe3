using Platform.DailyNews;

namespace MORV.Tests;

public sealed class HomePopUpTests : IDisposable
{
    private readonly GameRig m_game = new();
    private readonly List<string> m_shown = [];

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Pop_ups_come_one_after_another_and_only_over_the_bare_hub()
    {
        m_game.Enter(new HomePhase());
        HomeUI.QueueOrOpenPopUp(() => MessageBox.OK("HOME_MOTTO"));
        HomeUI.QueueOrOpenPopUp(null);
        HomeUI.QueueOrOpenPopUp(() => m_shown.Add("second"));
        HomeUI.QueueOrOpenPopUp(() => m_shown.Add("first"), pushToFront: true);
        m_game.App.Run(1);
        Assert.Equal(["first"], m_shown);

        m_game.Press(Key.Back);
        Assert.Equal(["first", "second"], m_shown);

        using (BlockHomeUIPopUps.Hold())
        {
            HomeUI.QueueOrOpenPopUp(() => m_shown.Add("third"));
            m_game.App.Run(0.5f);
            Assert.Equal(2, m_shown.Count);
        }
        m_game.App.Run(0.1f);
        Assert.Equal(3, m_shown.Count);
    }

    [Fact]
    public void Everything_that_is_due_greets_the_player_one_after_another()
    {
        m_game.Arrange(call =>
        {
            call.Changes.ChangeDailyRewards(tid.Of("rewards/daily"), rewards => rewards.m_lastRewardTime = call.UtcNow.AddDays(-1));
            call.Session.FinishBoards(9);
            BoardBot.Train(call.Session, 45);
        });
        OfferManager.Instance.UpdateCurrentOffers(force: true);
        NewsSettings.Instance!.BreakingNewsCriteria.Ranking = NewsArticle.Rank.Major;
        NewsListing.ClearDownloadedContent();
        DailyNewsUIManager.Instance.Clear();
        MORVDailyRewardsManager.Instance!.CheckForReward();
        m_game.RunUntil(() => NewsListing.HasBreakingNews && MORVDailyRewardsManager.Instance.RewardAvailable);

        m_game.Enter(new HomePhase());
        List<string> greetings = [];
        while (UiDriver.Look().Control("HomeUI/play") is null && greetings.Count < 10)
        {
            greetings.Add(UIManager.Instance.OpenUIs.First(static screen => screen.IsModal).Owner.Name.Replace("(Clone)", ""));
            m_game.Press(Key.Back);
        }

        Assert.Equal(["DailyRewardsNewUserUI", "RewardsUI", "CharacterOfferPopup", "FavourOfferPopup", "NewsArticleUI"], greetings);
    }

    [Fact]
    public void The_hub_can_be_used_if_a_board_is_completed_while_pop_ups_wait()
    {
        m_game.Enter(new HomePhase());
        using (BlockHomeUIPopUps.Hold())
        {
            UIManager.Instance.GetUI<HomeUI>()!.QueuePopUps();
            Assert.Null(UiDriver.Look().Control("HomeUI/m_map"));

            // A developer's command does this.
            AdventureMapUI.AdventureMapCompletedBoardTID = TestContent.Id("boards/candle-row");
        }
        m_game.App.Run(0.5f);

        Assert.NotNull(UiDriver.Look().Control("HomeUI/m_map"));
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.4f)]
    public void A_press_counts_at_once_where_the_mouse_rested_before_the_hub_was_ready(float frame)
    {
        m_game.Enter(new HomePhase());
        UiDriver.Hover("HomeUI/letters");
        var cover = UiDriver.Find<SceneObject>("HomeUI/m_blockerAnchor");
        cover.IsActive = true;
        m_game.App.Run(1, frame);

        cover.IsActive = false;
        m_game.App.Frame(frame);
        UiDriver.ClickAgain();
        m_game.App.Run(2, frame);

        Assert.True(UIManager.Instance.IsOpen<SummoningUI>());
    }

    [Fact]
    public void A_note_at_the_edge_does_not_delay_a_pop_up()
    {
        m_game.Enter(new HomePhase());
        m_game.Click("HomeUI/letters");
        GoalToaster.Instance.PopToast(MORVGoalManager.Instance.RegisteredGoals.OfType<MORVGoalInstance>().First());
        HomeUI.QueueOrOpenPopUp(() => m_shown.Add("with the page"));
        UiDriver.Press(Key.Back);
        m_game.App.Run(0.1f);
        Assert.Equal(["with the page"], m_shown);
    }

    [Fact]
    public void Outside_the_hub_a_pop_up_opens_at_once_even_over_another_page()
    {
        new BoardPlayer(m_game).Continue();
        m_game.Press(Key.H);
        HomeUI.QueueOrOpenPopUp(() => m_shown.Add("level"));
        Assert.Equal(["level"], m_shown);
    }

    [Fact]
    public void Leaving_the_hub_is_never_delayed_and_only_a_new_level_is_shown_elsewhere()
    {
        m_game.Enter(new HomePhase());
        GameManager.Instance.SetNextPhase(new BoardGamePhase(new(m_game.Session.CurrentCampaignBoard)));
        HomeUI.QueueOrOpenPopUp(() => m_shown.Add("results"), pushToFront: true);
        HomeUI.QueueOrOpenPopUp(() => m_shown.Add($"level, at home: {UIManager.Instance.IsOpen<HomeUI>()}"));

        m_game.RunUntil(() => m_shown.Count > 0);

        Assert.Equal(["level, at home: False"], m_shown);
    }

    [Fact]
    public void A_pop_up_that_fails_does_not_hold_up_the_others()
    {
        m_game.Enter(new HomePhase());
        HomeUI.QueueOrOpenPopUp(() => throw new InvalidOperationException("told to fail"));
        HomeUI.QueueOrOpenPopUp(() => m_shown.Add("next"));
        m_game.App.Run(1);
        Assert.Equal(["next"], m_shown);
        m_game.App.Errors.Clear();
    }
}
