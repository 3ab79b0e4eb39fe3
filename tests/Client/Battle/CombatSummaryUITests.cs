namespace MORV.Tests;

public sealed class CombatSummaryUITests : IDisposable
{
    private const string BACK = "CombatSummaryUI/m_back";

    private readonly GameRig m_game = new();
    private int m_timesClosed;

    public CombatSummaryUITests() => m_game.Enter(new HomePhase());

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Without_a_battle_the_summary_can_still_be_left_and_only_once()
    {
        Open([]);

        var summary = Scene.All<CombatSummaryUI>()[0];
        m_game.Click(BACK);
        summary.OnCloseUI(false);
        m_game.Rest();

        Assert.Equal(1, m_timesClosed);
        Assert.False(UIManager.Instance.IsOpen<CombatSummaryUI>());
    }

    [Theory]
    [InlineData(false, false, 1, 0)]
    [InlineData(true, true, 0, 1)]
    [InlineData(false, true, 1, 1)] // the chest has already been opened
    public void Rewards_come_out_of_a_chest_first_unless_the_player_has_chosen_another_destination(
        bool skipsAtOnce, bool skipsThen, int rewardScreens, int timesClosed)
    {
        var summary = Open([.. AccountingHelpers.GetDisplayInfos(m_game.Session, new SKUAmount("ZL-MORV2-BASIC-2", 5))]);

        summary.OnCloseUI(skipsAtOnce);
        summary.OnCloseUI(skipsThen);

        Assert.Equal((rewardScreens, timesClosed), (Scene.All<RewardsUI>().Count(screen => screen.IsLive), m_timesClosed));
        m_game.Rest();
        if (rewardScreens > 0)
            m_game.Click("RewardsUI/m_back");
        Assert.Equal(1, m_timesClosed);
    }

    [Theory]
    [InlineData(true, "Fairly won")]
    [InlineData(false, "Look what turned up")]
    public void The_rewards_of_a_lost_fight_are_not_called_won(bool isWin, string title)
    {
        CombatSummaryUI.OpenUI(
            [.. AccountingHelpers.GetDisplayInfos(m_game.Session, new SKUAmount(AccountingHelpers.GOLD_CURRENCY, 5))], talentModifications: null,
            combat: null, encounterOwner: null, nextLevel: null, isWin, validationPassed: true, onContinue: null);
        m_game.Rest();

        m_game.Click(BACK);

        Assert.Contains(title, UiDriver.Look().Texts("RewardsUI"));
    }

    [Fact]
    public void Every_reward_is_named_once_whichever_tile_it_has()
    {
        string[] won = [AccountingHelpers.GOLD_CURRENCY, "ZL-MORV2-PLAYERXP", "ZL-MORV2-LOOK-TITLE-FRIEND-OF-GERALD"];
        var trophies = m_game.Session.Loader.Require<PvPDescriptorTemplate>(TestContent.Id("descriptors/trophies"));

        Open([.. AccountingHelpers.GetDisplayInfos(m_game.Session, won.Select(sku => new SKUAmount(sku, 5))), trophies.CreateDisplayInfo(5, 5, 100)]);
        m_game.Click(BACK);
        m_game.Rest();

        var names = UiDriver.Look().Texts("m_displayInfoList").Where(text => text.Length > 0 && char.IsLetter(text[0]));
        Assert.Equal(["Gold", "Renown", "Friend of Gerald", "Trophies"], names);
    }

    [Theory]
    [InlineData("candle-row", "board")]
    [InlineData("the-post-road", "road")]
    [InlineData(null, "hub")]
    public void After_the_verdict_the_music_of_the_place_goes_on(string? board, string playlist)
    {
        AudioManager.StartMusic("battle");
        AudioManager.StopMusic();
        CombatSummaryUI.OpenUI(
            [], talentModifications: null, combat: null, board is null ? null : new BoardEncounterOwner(TestContent.Id($"boards/{board}"), null), nextLevel: null,
            isWin: true, validationPassed: true, onContinue: null);

        m_game.App.Run(4);

        Assert.Equal((playlist, true), (Mixer.Music()!.Current!.Name, Mixer.Music()!.IsPlaying));
    }

    [Theory]
    [InlineData(true, "Victory", "victory")]
    [InlineData(false, "Defeat", "defeat")]
    public void A_fight_against_the_guilds_boss_is_won_or_lost_like_any_other(bool isWin, string heading, string sound)
    {
        List<string> played = [];
        Mixer.Played += played.Add;

        CombatSummaryUI.OpenUI(
            [], talentModifications: null, combat: null, new GuildBossFightEncounterOwner(), nextLevel: null,
            isWin, validationPassed: true, onContinue: null);
        m_game.App.Run(0.1f);

        Assert.Equal([heading], UiDriver.Look().Texts("CombatSummaryUI").Where(text => text is "Victory" or "Defeat"));
        Assert.Equal([sound], played.Where(name => name is "victory" or "defeat"));
    }

    [Fact]
    public void Leaving_for_another_destination_still_calls_back_the_code_that_waits_for_the_summary()
    {
        Open([]);

        HomePhase.GoToDestination(HomePhase.Destination.Summoning);
        m_game.Rest();

        Assert.Equal(1, m_timesClosed);
        Assert.Equal((false, true), (UIManager.Instance.IsOpen<CombatSummaryUI>(), UIManager.Instance.IsOpen<SummoningUI>()));
    }

    [Fact]
    public void The_summary_of_a_battle_does_not_lead_back_a_player_who_has_chosen_another_destination()
    {
        var battle = new SampleBattle(m_game, 5, SampleBattle.THREE_HEROES, 1, "pinlet").Enter();
        battle.AwaitChoice();
        battle.Combat.CSRLoseCombat();
        battle.AwaitSummary();

        HomePhase.GoToDestination(HomePhase.Destination.Summoning);
        m_game.Rest();

        Assert.True(UIManager.Instance.IsOpen<SummoningUI>());
    }

    [Fact]
    public void Fallen_heroes_also_lie_on_the_ground_in_the_picture_of_the_victory()
    {
        var battle = new SampleBattle(m_game, 5, SampleBattle.THREE_HEROES, 1, "pinlet").Enter();
        battle.AwaitChoice();
        battle.Combat.CSRSetCombatantHealth(CombatTeamID.Player, 1, 0);
        battle.Combat.CSRWinCombat();
        battle.AwaitSummary();

        Assert.Equal("Not all of them are standing. Enough are.", TextOf("CombatSummaryUI/m_verdict"));
        Assert.Equal([false, true, false], battle.Combat.AllCombatants.Where(fighter => fighter.OriginalTeam == CombatTeamID.Player)
            .OrderBy(hero => hero.PositionIndex)
            .Select(hero => ((CombatantAppearanceVisual)hero.Visual!).Owner.GetBelow<AnimatorWrapper>()!.GetBool("bDead")));
    }

    [Fact]
    public void Heroes_are_shown_at_the_level_at_which_they_fought()
    {
        var battle = new SampleBattle(m_game, 20, SampleBattle.THREE_HEROES, 1, "pinlet");
        battle.SetUp.PlayerOverrideProgression = new() { m_level = 12 }; // levels count from 0
        battle.Enter().AwaitChoice();
        battle.Combat.CSRWinCombat();
        battle.AwaitSummary();

        Assert.Equal(3, UiDriver.Look().Texts("CombatSummaryUI").Count(text => text == "Level 13"));
    }

    [Theory]
    [InlineData("the-paperweight", 0, "Mind “The Snow Stops”: When the snow stops, its heaviest blow comes next: Settle.")]
    [InlineData("the-paperweight", 60, "Mind “The Snow Stops”: When the snow stops, its heaviest blow comes next: Settle.")] // the boss is far stronger, but the player has no better heroes
    [InlineData("the-index", 0, "Mind “See Also”: Restarts all the heroes’ cooldowns, even for skills that were ready. The boss does this once every 5 of its turns.")] // its only passive is the one that all trinkets have
    public void A_team_that_could_not_be_improved_is_told_what_the_boss_does(string boss, int level, string advice)
    {
        var battle = new SampleBattle(m_game, 9, SampleBattle.FIVE_HEROES, level, $"pinlet {boss}").Enter();
        battle.AwaitChoice();
        Assert.Single(Scene.All<TrickSign>()); // the boss's bar has already shown it
        battle.Combat.CSRLoseCombat();
        battle.AwaitSummary();

        Assert.Equal(advice, TextOf("CombatSummaryUI/m_verdict"));
    }

    [Theory]
    [InlineData(1, "Mind “Running Wax”:")]
    [InlineData(0.25f, "Mind “Last Light”:")]
    [InlineData(0.05f, "Mind “Running Wax”:")] // it is beaten before it could flicker
    public void If_a_boss_has_several_tricks_the_team_is_told_the_last_one_that_it_has_met(float health, string advice)
    {
        var battle = new SampleBattle(m_game, 9, SampleBattle.FIVE_HEROES, 4, "pinlet hills/the-long-candle").Enter();
        battle.AwaitChoice();
        battle.Combat.TutorialBlockDeathForTeam(CombatTeamID.Enemy, true);
        var boss = battle.Combat.GetCombatantAtPosition(CombatTeamID.Enemy, 1)!;
        boss.StatsContainer!.AddHealth((int)(boss.MaxHealth * (health - 1)));
        battle.Combat.ForceNextCombatant(boss);
        battle.PlayByItself();
        m_game.RunUntil(() => battle.Combat.GetTurnCount(boss) > 1, 60);
        battle.Combat.CSRLoseCombat();
        battle.AwaitSummary();

        Assert.StartsWith(advice, TextOf("CombatSummaryUI/m_verdict"));
    }

    [Theory]
    [InlineData("ivo-blackcurtain", "Mind the Noon. Heroes of Gloom end it.")]
    [InlineData("button", "Bent, not torn. Smooth them flat and try again.")]
    public void Only_heroes_who_are_at_home_are_recommended(string atHome, string advice)
    {
        TeamShot.Unlock(m_game, "ysk-of-the-long-grass", "sir-bristlecomb");
        m_game.Arrange(call => call.Changes.Apply(new TeamsModifications { NewBoardTeam = IDsOf(SampleBattle.FIVE_HEROES) }));
        m_game.Arrange(call => call.Session.Combatants.Where(hero => hero.m_unlocked).ToList().ForEach(hero => hero.Progress.m_level = 9));
        TeamShot.Unlock(m_game, atHome);
        var battle = new BoardPlayer(m_game).FightAtFirstGate();
        battle.InitInfo.RecommendedHeroesTID = TestContent.Id("recommended/dark");
        battle.CSRLoseCombat();
        m_game.RunUntil(() => UIManager.Instance.IsOpen<CombatSummaryUI>(), 60);

        Assert.Equal(advice, TextOf("CombatSummaryUI/m_verdict"));
    }

    [Theory]
    [InlineData(null, "There was room for 2 more, and Button was at home.")]
    [InlineData("descriptors/factions/wild", "There was room for 2 more, and Button was at home.")]
    public void A_team_with_empty_places_is_told_which_heroes_at_home_could_have_joined(string? onlyOf, string advice)
    {
        TeamShot.Unlock(m_game, "button", "sir-bristlecomb", "urg-nine-songs");
        Assert.Equal(advice, LoseAgainst("the-paperweight", onlyOf));
    }

    [Theory]
    [InlineData(false, "You have enough to raise Maud.")]
    [InlineData(true, "Bent, not torn. Smooth them flat and try again.")]
    public void During_a_tower_run_where_heroes_cannot_be_upgraded_no_upgrade_is_suggested(bool isClimbing, string advice)
    {
        m_game.Arrange(call => call.Changes.Give(call.Session.GameSettings.CombatantXPCurrencyID, 100));
        m_game.Session.SetCurrentGameMode(isClimbing ? m_game.Session.TowerMode : null);

        Assert.Equal(advice, LoseAgainst("creaseman"));
    }

    [Fact]
    public void After_a_defeat_on_a_board_the_player_is_told_whether_the_fight_comes_again()
    {
        var player = new BoardPlayer(m_game);
        Assert.Equal("Nothing is lost. The next throw leads on.", ReadAfterDefeat());

        player.Throw(6);
        player.Continue();
        Assert.Equal("Nothing is lost. They wait for you at the gate.", ReadAfterDefeat());

        string? ReadAfterDefeat()
        {
            CombatSummaryUI.OpenUI(
                [], null, null, new BoardEncounterOwner(player.Game.BoardTID, null), null, isWin: false, validationPassed: true, null);
            m_game.Rest();
            var text = TextOf("CombatSummaryUI/m_afterDefeat");
            m_game.Click(BACK);
            return text;
        }
    }

    [Fact]
    public void A_reward_leads_to_the_list_of_places_that_have_more_of_it()
    {
        new BoardPlayer(m_game).FightAtFirstGate().SetAutoPlay(true);
        m_game.RunUntil(() => UiDriver.Look().Control(BACK) is not null, 300);
        m_game.Click(BACK, "RewardsUI/m_displayInfoList/Button", "CurrencyInspectorUI/m_findButtonsObjects");
        Assert.True(UIManager.Instance.IsOpen<FindAnyItemUI>());
    }

    /// <returns>The advice that the player gets.</returns>
    private string? LoseAgainst(string foe, string? onlyOf = null)
    {
        var setUp = TeamShot.SetUp(m_game.Session, foe);
        setUp.PlayerTeam = new LocalPlayerTeam(m_game.Session, IDsOf(SampleBattle.THREE_HEROES));
        setUp.AllowedHeroDescriptorTIDs = onlyOf is null ? null : [TestContent.Id(onlyOf)];
        var phase = m_game.Enter(new CombatPhase(setUp));
        m_game.RunUntil(() => phase.Combat!.ActiveCombatant is { Waiting: true }, 60);
        phase.Combat!.CSRLoseCombat();
        m_game.RunUntil(() => UIManager.Instance.IsOpen<CombatSummaryUI>(), 60);
        return TextOf("CombatSummaryUI/m_verdict");
    }

    private List<string> IDsOf(string heroes) => [.. heroes.Split(' ').Select(hero => m_game.Session.Hero(hero).InventoryID)];

    private CombatSummaryUI Open(IReadOnlyList<DisplayInfo> rewards) =>
        CombatSummaryUI.OpenUI(
            rewards, talentModifications: null, combat: null, encounterOwner: null, nextLevel: null, isWin: true, validationPassed: true,
            () => m_timesClosed++)!;
}
