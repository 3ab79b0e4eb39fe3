using static MORV.Client.RewardsUI.Type;

namespace MORV.Tests;

public sealed class RewardsUITests : IDisposable
{
    private readonly GameRig m_game = new();

    private IEnumerable<DisplayInfo> Gold => AccountingHelpers.GetDisplayInfos(m_game.Session, [new SKUAmount(AccountingHelpers.GOLD_CURRENCY, 5)]);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Each_kind_of_reward_has_a_screen_with_a_title_of_its_own()
    {
        m_game.Enter(new HomePhase());
        HashSet<string> titles = [];
        foreach (var type in Enum.GetValues<RewardsUI.Type>())
        {
            RewardsUI.OpenUI(Gold, type);
            titles.Add(TextOf("RewardsUI/m_title"));
            m_game.Click("RewardsUI/m_back");
        }
        Assert.Equal(Enum.GetValues<RewardsUI.Type>().Length, titles.Count);
    }

    [Fact]
    public void A_reward_card_from_the_row_of_a_new_level_is_placed_in_the_middle()
    {
        new PlayerLevelUpShot().Show(m_game);
        m_game.Click("PlayerLevelUpUI/m_back");

        RewardsUI.OpenUI(Gold);
        m_game.App.Run(2);
        Assert.Equal(Device.ScreenSize.X / 2, UiDriver.Look().Find(sight => sight.Is("RewardsUI/RewardCard/Button")).Middle.X, 1f);
    }

    [Fact]
    public void A_card_for_the_hand_can_be_inspected_above_the_rewards()
    {
        m_game.Enter(new HomePhase());
        RewardsUI.OpenUI(AccountingHelpers.GetDisplayInfos(m_game.Session, [new SKUAmount("ZL-MORV2-CARD-SMALL-STEP", 1)]));
        m_game.Click("RewardsUI/RewardCard/Button", "InventoryCardInspectorUI/m_back", "RewardsUI/m_back");
    }

    [Fact]
    public void A_sequence_of_rewards_continues_with_the_player_and_does_not_wait_for_a_screen_that_is_gone()
    {
        m_game.Enter(new HomePhase());
        var rewards = new Sequence(Gold, [], Gold, Gold);
        rewards.Start();
        Assert.Equal(3, rewards.Left);

        m_game.Click("RewardsUI/m_back");
        m_game.App.Run(0.2f);
        Assert.Equal(1, rewards.Left); // the empty one was skipped

        UIManager.Instance.GetUI<RewardsUI>()!.Owner.IsActive = false;
        m_game.App.Run(0.2f);
        Assert.Equal((0, true), (rewards.Left, UIManager.Instance.IsOpen<RewardsUI>()));
    }

    [Fact]
    public void The_hub_waits_until_the_last_season_reward_is_shown()
    {
        m_game.Arrange(call => call.Session.PvPSaveData.SeasonCompleteInfo =
            new(TestContent.Id("leagues/chair"), TestContent.Id("leagues/stool"), call.UtcNow.AddDays(7).ToUnixSeconds()));
        m_game.Enter(new HomePhase());
        UiDriver.Click("RewardsUI/m_back");
        m_game.App.Run(0.6f);
        Assert.False(UIManager.Instance.IsOpen<RewardsUI>());
        UiDriver.Press(Key.Space);
        UiDriver.Press(Key.Back);
        m_game.App.Run(3);

        Assert.IsType<HomePhase>(GameManager.Instance.CurrentGamePhase);
        Assert.True(UIManager.Instance.IsOpen<RewardsUI>());
        Assert.False(UIManager.Instance.IsOpen<MessageBox>());
    }

    [Fact]
    public void A_loot_box_shows_its_name_its_promised_stars_and_its_amount()
    {
        m_game.Enter(new HomePhase());
        RewardsUI.OpenUI(AccountingHelpers.GetDisplayInfos(m_game.Session, [new SKUAmount("ZL-MORV2-LOOT-ANSWER", 2)]));
        m_game.Rest();
        Assert.Equal(("An Answer", "3–6", "2"),
            (TextOf("LabeledCard/m_labelText"), TextOf("LootBoxTile/m_starsMinMaxAmountText"), TextOf("LootBoxTile/m_amount")));

        m_game.App.Run(1); // until then a key only speeds up the chest
        m_game.Click("LootBoxTile/Button");
        Assert.NotNull(UIManager.Instance.GetUI<StoreItemDetailsUI>());
    }

    [Fact]
    public void The_rank_in_a_tournament_is_counted_from_one()
    {
        m_game.Enter(new HomePhase());
        RewardsUI.OpenUI(Gold, Tournament_SeasonEnd, placement: 0);
        Assert.Equal("Rank 1", TextOf("RewardsUI/m_placementText"));
    }

    [Fact]
    public void If_a_season_has_no_one_time_rewards_only_the_repeating_ones_are_shown()
    {
        var season = new PvPRewardsUISequence([], [new(AccountingHelpers.GOLD_CURRENCY, 5)], null);
        Assert.True(season.HasMoreRewards);
        Assert.Equal(RepeatingPvPLeagueRewards, season.NextElement().UIType);
        Assert.False(season.HasMoreRewards);
        Assert.Equal(Victory, season.NextElement().UIType);
    }

    [Fact]
    public void Tournaments_show_the_rewards_of_each_league_and_then_the_final_ones()
    {
        int cork = TestContent.Id("tournaments/hosts/the-cork"), heron = TestContent.Id("tournaments/hosts/old-heron");
        const int UNKNOWN_HOST = 1;
        List<SKUAmount> gold = [new(AccountingHelpers.GOLD_CURRENCY, 5)];
        var rewards = new TournamentRewardsUISequence(
            new() { [cork] = new() { [TestContent.Id("tournaments/leagues/noon")] = gold, [TestContent.Id("tournaments/leagues/high-noon")] = gold } },
            new() { [heron] = gold, [UNKNOWN_HOST] = gold }, new() { [heron] = 2 }, []);

        List<(RewardsUI.Type, long)> shown = [];
        while (rewards.HasMoreRewards)
        {
            var element = rewards.NextElement();
            shown.Add((element.UIType, element.Placement));
        }
        Assert.Equal([(Tournament_Wild, -1), (Tournament_Wild, -1), (Tournament_Elf, 2), (Tournament_SeasonEnd, -1)], shown);
        Assert.Equal(Victory, rewards.NextElement().UIType);
    }

    private sealed class Sequence(params IEnumerable<DisplayInfo>[] rewards) : RewardsUISequence(frameDelay: 3)
    {
        private readonly Queue<IEnumerable<DisplayInfo>> m_left = new(rewards);

        public int Left => m_left.Count;

        public override bool HasMoreRewards => Left > 0;

        public override SequenceElement NextElement() => new(m_left.Dequeue(), Treasure);
    }
}
