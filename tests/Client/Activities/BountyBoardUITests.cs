using Platform.Login;
using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

public sealed class BountyBoardUITests : IDisposable
{
    private const string BOUNTIES = "HomeUI/m_bounties/m_button";

    private readonly GameRig m_game = new();

    private static bool HasNews() => UiDriver.Find<Image>("HomeUI/m_bounties/seal").IsLive;

    private static List<string> Texts => UiDriver.Look().Texts("BountyBoardHomeUI");

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_hub_keeps_bounties_and_tower_closed_until_the_story_has_opened_them()
    {
        new Traveller(m_game, boardsDone: 3).OnFriday();

        Assert.False(UiDriver.Find<ButtonObjects>(BOUNTIES).Interactable);
        Assert.False(UiDriver.Find<ButtonObjects>("HomeUI/m_tower/m_button").Interactable);
    }

    [Fact]
    public void The_last_attempt_starts_a_bounty_hunt_that_can_be_left_and_resumed_and_finished()
    {
        var player = new Traveller(m_game, boardsDone: 4);
        m_game.RunUntil(HasNews, 15);
        m_game.Click(BOUNTIES, "ResourcesUI/m_fullScreenPanel/m_closeAnchor");
        Traveller.ReachTheHub(m_game);
        m_game.RunUntil(() => !HasNews());
        m_game.Arrange(call => call.Session.BoardSaveData.BountyBoardData.m_attemptsRemaining = 1);

        m_game.Click(BOUNTIES, "notice2/m_buttonGroup");
        player.GetReadyToRoll();
        m_game.Click("ResourcesUI/m_home");
        Assert.Contains("Tries today: 0 of 3", Texts);
        Assert.False(UiDriver.Find<ButtonObjects>("notice1/m_buttonGroup").Interactable);

        m_game.Click("notice2/m_buttonGroup");
        player.PlayUntil<BountyBoardHomeUI>();
        Assert.Single(Texts, "Caught");
        Assert.Null(UiDriver.Look().Control("notice2/m_buttonGroup"));

        m_game.Advance(TimeSpan.FromDays(1));
        m_game.RunUntil(() => Texts.Contains("Tries today: 3 of 3"), 15);
        Assert.DoesNotContain("Caught", Texts);

        // The player has seen the new notices arrive.
        m_game.Click("ResourcesUI/m_fullScreenPanel/m_closeAnchor");
        Traveller.ReachTheHub(m_game);
        m_game.RunUntil(() => !HasNews());
    }

    [Fact]
    public void A_notice_that_was_replaced_just_before_the_click_costs_no_attempt_and_offers_no_retry()
    {
        _ = new Traveller(m_game, boardsDone: 4);
        m_game.Click(BOUNTIES);
        m_game.Service.Arrange(LoginIDs.CID, call => call.Session.BoardSaveData.BountyBoardData.Bounties[0].m_id = "next");

        m_game.Click("notice1/m_buttonGroup");
        Assert.Equal("That notice has been taken down", Labels.TextOf("MessageBox/m_titleText"));
        Assert.Single(Scene.All<MessageBox>()[0].Buttons, button => button.IsLive);

        m_game.Click("MessageBox/confirm");
        Traveller.ReachTheHub(m_game);
        Assert.Equal(3, m_game.Session.BoardSaveData.BountyBoardData.AttemptsRemaining);
        m_game.AssertInStep();
    }

    [Fact]
    public void The_last_quest_of_a_hunt_promises_the_rewards_of_the_notice_and_names_the_box()
    {
        var player = new Traveller(m_game, boardsDone: 4);
        m_game.Click(BOUNTIES);
        m_game.Arrange(call => call.Session.BoardSaveData.BountyBoardData.Bounties[0].m_rewards =
            [new("ZL-MORV2-BOX-DICE", 1), new("ZL-MORV2-PLAYERXP", 250)]);
        m_game.Click("notice1/m_buttonGroup");
        player.GetReadyToRoll();
        var game = m_game.Session.BoardGame!;
        var quest = new BoardStoryQuestGoalInstance(game.CurrentBoardInstance.Template.GetStoryQuest(1, 0)!, game.BoardTID, 1, 0);

        StoryGoalInfoUI.OpenUI(game, quest, StoryGoalInfoUI.InfoType.Accept);
        m_game.App.Run(1);
        Assert.Equal(["1", "250"], UiDriver.Look().Where(sight => sight.Path.Contains("m_displayInfoList") && sight.Text != "").Select(sight => sight.Text));
        m_game.Press(Key.Back);

        UnitTestHelpers.GetVariable<List<DisplayInfo>>(PlayerDataManager.Instance, "m_boardGoalCompleteInfos")!
            .AddRange(AccountingHelpers.GetDisplayInfos(m_game.Session, new SKUAmount("ZL-MORV2-PLAYERXP", 250)));
        StoryGoalInfoUI.OpenUI(game, quest, StoryGoalInfoUI.InfoType.Complete);
        m_game.App.Run(1);
        Assert.Contains(UiDriver.Look(), sight => sight.Text == "Reward, with what lay in the Dice Cup");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Leaving_a_hunt_that_has_outlived_its_notices_needs_a_confirmation_and_a_restart_offers_it_again(bool changedWhileClosed)
    {
        var player = new Traveller(m_game, boardsDone: 4);
        m_game.Click(BOUNTIES, "notice1/m_buttonGroup");
        player.GetReadyToRoll();
        var data = () => m_game.Session.BoardSaveData.BountyBoardData;
        var board = m_game.Session.BoardGame!.BoardTID;
        var generation = data().Generation;
        m_game.Advance(TimeSpan.FromHours(9));
        if (!changedWhileClosed)
        {
            m_game.RunUntil(() => data().Generation > generation, 15);
            m_game.Click("ResourcesUI/m_home", "MessageBox/cancel");
            Assert.Equal(board, m_game.Session.BoardGame?.BoardTID);
        }

        m_game.RestartFromTitle(goesOn: true);
        Assert.Equal(board, m_game.Session.BoardGame?.BoardTID);
        m_game.RunUntil(() => data().Generation > generation, 15);
        Assert.NotNull(data().FindBountyByBoardTID(board));
        m_game.AssertInStep();
    }
}
