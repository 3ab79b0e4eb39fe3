namespace MORV.Tests;

public sealed class CombatSummaryUITests : IDisposable
{
    private const string BACK = "CombatSummaryUI/m_back";

    private readonly GameRig m_game = new();
    private int m_wentOn;

    public CombatSummaryUITests() => m_game.Enter(new HomePhase());

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Without_a_battle_there_is_still_a_way_on_which_is_taken_once()
    {
        Open([]);

        var summary = Scene.All<CombatSummaryUI>()[0];
        m_game.Click(BACK);
        summary.OnCloseUI(false);
        m_game.Rest();

        Assert.Equal(1, m_wentOn);
        Assert.False(UIManager.Instance.IsOpen<CombatSummaryUI>());
    }

    [Theory]
    [InlineData(false, false, 1, 0)]
    [InlineData(true, true, 0, 1)]
    [InlineData(false, true, 1, 1)] // the chest is open already
    public void A_hero_that_was_won_comes_out_of_a_chest_first_unless_the_player_is_on_the_way_elsewhere(
        bool skipsAtOnce, bool skipsThen, int rewardScreens, int wentOn)
    {
        var hero = m_game.Session.Loader.LoadAsset<CombatantTemplate>(TestContent.Id("heroes/lady-hareway"))!;
        var summary = Open([new AppearanceDisplayInfo(hero, hero.Appearance)]);

        summary.OnCloseUI(skipsAtOnce);
        summary.OnCloseUI(skipsThen);

        Assert.Equal((rewardScreens, wentOn), (Scene.All<RewardsUI>().Count(screen => screen.IsLive), m_wentOn));
        m_game.Rest();
        if (rewardScreens > 0)
            m_game.Click("RewardsUI/m_back");
        Assert.Equal(1, m_wentOn);
    }

    [Theory]
    [InlineData(true, "board")]
    [InlineData(false, "hub")]
    public void After_the_verdict_the_music_of_the_place_goes_on(bool isOnBoard, string playlist)
    {
        AudioManager.StartMusic("battle");
        AudioManager.StopMusic();
        CombatSummaryUI.OpenUI([], null, null, isOnBoard ? new BoardEncounterOwner(tid.NULL, null) : null, null, isWin: true, validationPassed: true, null);

        m_game.App.Run(4);

        Assert.Equal((playlist, true), (Mixer.Music()!.Current!.Name, Mixer.Music()!.IsPlaying));
    }

    [Fact]
    public void A_fight_against_the_guilds_boss_never_sounds_like_a_defeat()
    {
        List<string> played = [];
        Mixer.Played += played.Add;

        CombatSummaryUI.OpenUI([], null, null, new GuildBossFightEncounterOwner(), null, isWin: false, validationPassed: true, null);
        m_game.App.Run(0.1f);

        Assert.Contains("victory", played);
        Assert.DoesNotContain("defeat", played);
    }

    [Fact]
    public void The_way_elsewhere_lets_whatever_waits_for_the_summary_go_on()
    {
        Open([]);

        HomePhase.GoToDestination(HomePhase.Destination.Summoning);
        m_game.Rest();

        Assert.Equal(1, m_wentOn);
        Assert.Equal((false, true), (UIManager.Instance.IsOpen<CombatSummaryUI>(), UIManager.Instance.IsOpen<SummoningUI>()));
    }

    [Fact]
    public void The_summary_of_a_battle_doesnt_lead_back_who_is_on_the_way_elsewhere()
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
    public void Who_has_fallen_lies_in_the_picture_of_the_victory_too()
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
        battle.SetUp.PlayerOverrideProgression = new() { m_level = 12 };
        battle.Enter().AwaitChoice();
        battle.Combat.CSRWinCombat();
        battle.AwaitSummary();

        Assert.Equal(3, Hand.Look().Texts("CombatSummaryUI").Count(text => text == "Level 13"));
    }

    [Theory]
    [InlineData("the-paperweight", 0, "Mind “The Snow Stops”: When the snow stops, its heaviest blow comes next: Settle.")]
    [InlineData("the-paperweight", 60, "Mind “The Snow Stops”: When the snow stops, its heaviest blow comes next: Settle.")] // far stronger, but nobody better is at home
    [InlineData("the-index", 0, "Mind “See Also”: All the heroes’ cooldowns start again, even of skills that were ready. Comes once in 5 of the boss’s turns.")] // its only passive is that of all trinkets
    public void Whose_team_was_as_strong_as_can_be_hears_what_a_boss_does(string boss, int level, string advice)
    {
        var battle = new SampleBattle(m_game, 9, SampleBattle.FIVE_HEROES, level, $"pinlet {boss}").Enter();
        battle.AwaitChoice();
        Assert.Single(Scene.All<TrickSign>()); // the boss's bar has told of it before
        battle.Combat.CSRLoseCombat();
        battle.AwaitSummary();

        Assert.Equal(advice, TextOf("CombatSummaryUI/m_verdict"));
    }

    [Theory]
    [InlineData(1, "Mind “Running Wax”:")]
    [InlineData(0.25f, "Mind “Last Light”:")]
    [InlineData(0.05f, "Mind “Running Wax”:")] // it burns down before it could flicker
    public void Of_several_tricks_of_a_boss_the_team_hears_of_the_last_that_it_has_met(float health, string advice)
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
    public void Only_heroes_who_wait_at_home_are_advised(string atHome, string advice)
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
    public void Who_left_places_empty_hears_of_those_at_home_who_may_fight_there(string? onlyOf, string advice)
    {
        TeamShot.Unlock(m_game, "button", "sir-bristlecomb", "urg-nine-songs");
        Assert.Equal(advice, LoseAgainst("the-paperweight", onlyOf));
    }

    [Theory]
    [InlineData(false, "You have all it takes to raise Maud.")]
    [InlineData(true, "Bent, not torn. Smooth them flat and try again.")]
    public void During_a_climb_where_heroes_stay_as_they_are_nobody_is_told_to_raise_one(bool isClimbing, string advice)
    {
        m_game.Arrange(call => call.Changes.Give(call.Session.GameSettings.m_combatantXPCurrencyID, 100));
        m_game.Session.SetCurrentGameMode(isClimbing ? m_game.Session.TowerMode : null);

        Assert.Equal(advice, LoseAgainst("creaseman"));
    }

    [Fact]
    public void After_a_defeat_on_a_board_the_player_reads_whether_the_fight_comes_again()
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

    /// <returns>What the player then reads.</returns>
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
        CombatSummaryUI.OpenUI(rewards, null, null, null, null, isWin: true, validationPassed: true, () => m_wentOn++)!;
}
