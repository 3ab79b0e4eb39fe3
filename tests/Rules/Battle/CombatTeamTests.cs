namespace MORV.Tests;

public sealed class CombatTeamTests
{
    [Fact]
    public void Large_teams_are_shown_back_line_first_and_fight_in_groups_of_five()
    {
        var sides = new BattleBuilder().Enemy(attack: 9999, speed: 999);
        var hero = TestContent.Id("heroes/maud-lanternhand");
        var team = new CombatTeam(
            [hero, 0, 0, hero, 0, 0, 0, 0, 0, 0, 0, hero, 0, 0, 0], minimumRank: true) { UseStandardDisplayOrder = true };
        var setUp = sides.SetUp();
        setUp.PlayerTeam = team;

        var shown = team.GetCombatantsInDisplayOrder(sides.Session, null, CombatTeamID.Player);
        var battle = sides.Start(setUp: setUp).PlayToTheEnd();

        Assert.Equal([team.Combatants[3], null, team.Combatants[0], null, null], shown[..5]);
        Assert.Equal([0, 3, 1], battle.AllPlayerCombatants.Select(fighter => fighter.PositionIndex));
        Assert.Equal((2, CombatEndState.Defeat), (battle.WaveManager.PlayerWaveIndex, battle.EndState));
    }

    [Fact]
    public void A_foe_with_replaced_skills_has_dice_for_them()
    {
        var sides = new BattleBuilder().Hero().Enemy();
        var wave = sides.Card.Waves[0]!;
        wave.m_progression = new ConstantProgressionDataProvider { m_progression = new() };
        sides.Session.Loader.Require<CombatantTemplate>(wave.Combatants[0]!.m_combatantTID).m_skillsList.AddRange(
            [null!, TestContent.Library.Get<CombatantTemplate>("heroes/maud-lanternhand").m_baseSkills]);

        Assert.All(sides.Start().Enemy().ActivatableSkills, skill => Assert.NotNull(skill.Dice));
    }

    [Theory]
    [InlineData(0, "recommended/nature")]
    [InlineData(1, "recommended/fire")]
    public void Heroes_are_recommended_for_the_current_wave(int forWave, string expected)
    {
        var setUp = new CombatPhaseInitInfo();
        setUp.Init(
            TestPlayer.New().Session, TestContent.Library.Get<EncounterCardTemplate>("encounters/stool-stair/moth-stool"), playerTeam: null,
            defaultProgression: null, forWave: forWave);

        Assert.Equal(TestContent.Id(expected), setUp.RecommendedHeroesTID);
    }

    [Theory]
    [InlineData("", 1)]
    [InlineData("{ m_waveIndex: 2 }", 2)]
    [InlineData("{ m_waveIndex: 0 }", 1)] // an empty wave
    [InlineData("{ m_waveIndex: 2, m_requirementsTID: 'dungeons/halls/opening' }", 1)]
    public void An_encounter_is_represented_by_its_first_wave_unless_another_replaces_it(string replacement, int expected)
    {
        var templates = new TestTemplates(TestContent.Library);
        var card = templates.Read<EncounterCardTemplate>($"{{ m_waves: [null, {{}}, {{}}], m_overrideWaves: [{replacement}] }}");

        Assert.Equal(expected, card.Waves.IndexOf(card.GetFirstAvailableWave(TestPlayer.New().Session)));
    }

    [Theory]
    [InlineData("{ m_enemyCombatantsList: { m_combatants: [{}] } }", 0)]
    [InlineData("{ m_runes: ['runes/encounters/spoilsport'] }", 1)]
    public void An_encounter_without_waves_is_an_error_unless_a_designer_has_staged_its_enemies(string settings, int errors)
    {
        var templates = new TestTemplates(TestContent.Library);
        var report = new ContentReport(templates);

        templates.Read<EncounterCardTemplate>($"{{ m_combatOverrideSettings: {settings} }}").Check(report);

        Assert.Equal(errors, report.Errors.Count);
    }

    [Theory]
    [InlineData(2, -1, 5)]
    [InlineData(2, 0, 0)] // has a rank already
    [InlineData(0, -1, -1)]
    [InlineData(3, -1, -1)] // not in the table
    public void A_stored_team_gets_ranks_for_its_old_stars(int stars, int rank, int expected)
    {
        var session = TestPlayer.New().Session;
        session.UseSettings(new GameSettings().With("m_starToRankTable",
            [new StarRankConversion { m_fromStar = 0, m_toRank = 1 }, new StarRankConversion { m_fromStar = 2, m_toRank = 5 }]));
        var team = new CombatTeam();
        team.Place(CombatTeam.NewRecord(TestContent.Id("heroes/maud-lanternhand"), new ProgressionSaveData(0, 0, stars, rank)), 1);

        team.CheckForPersistDataUpdates(session);

        Assert.Equal(expected, team.Combatants[1]!.Progress.HeroRank);
    }

    [Theory]
    [InlineData(-1, 3)] // the board team
    [InlineData(2, 2)]
    [InlineData(5, 3)] // more than the player has
    public void A_console_battle_uses_only_heroes_that_the_player_has(int randomTeamSize, int heroes)
    {
        var setUp = CombatHelpers.CreateTestCombatInitInfo(
            TestPlayer.New().Session, TestContent.Id("encounters/candle-row/two-pinlets"), randomTeamSize)!;

        Assert.Equal(heroes, setUp.PlayerTeam!.Combatants.Distinct().Count(hero => hero is { m_unlocked: true }));
    }

    [Fact]
    public void A_team_brings_what_its_heroes_wear_and_counts_it_as_power()
    {
        var session = TestPlayer.New().Session;
        var team = new LocalPlayerTeam(session, session.BoardTeam);
        var hero = team.Combatants[0]!;
        var dressed = CombatantInstance.CreateUICombatant(session, hero, inventory: team.Inventory)!;
        var bare = CombatantInstance.CreateUICombatant(session, hero)!;

        Assert.NotNull(dressed.AttackSkill!.Dice);
        Assert.True(dressed.ItemPowerRating > 0);
        Assert.Equal(bare.PowerRating + dressed.ItemPowerRating, dressed.PowerRating);

        team.RemoveCombatant(session, hero.InventoryID);
        Assert.DoesNotContain(team.Inventory, item => item.EquippedToCombatant == hero.InventoryID);
        Assert.Equal(0, team.FreeCombatantIndex);
    }

    [Theory]
    [InlineData(0, "0 1 - 3 -")] // its own place
    [InlineData(5, "0 1 - 3 -")] // no place at all
    [InlineData(1, "- 0 - 3 -")] // whoever stood there leaves
    public void A_hero_who_is_moved_within_a_team_is_never_lost(int to, string expected)
    {
        var session = TestPlayer.New().Session;
        var team = new LocalPlayerTeam(session, session.BoardTeam);
        var heroes = team.Combatants.ToList();

        team.MoveCombatantToIndex(session, heroes[0]!.InventoryID, to);

        Assert.Equal(expected, string.Join(' ', team.Combatants.Select(hero => hero is null ? "-" : $"{heroes.IndexOf(hero)}")));
    }

    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 1)]
    public void A_foe_who_fell_in_an_earlier_attack_is_left_out_of_the_fight_but_not_of_the_picture(bool includeDead, int foes)
    {
        var sides = new BattleBuilder().Hero().Enemy().Enemy();
        var wave = sides.Card.Waves[0]!;
        wave.m_overrideHealthCombatant = wave.Combatants[0]!.m_combatantTID;
        wave.m_overrideHealthPerc = 0;

        var team = sides.SetUp().EnemyTeam!.GetCombatTeam(sides.Session, null, 0, rng: null, includeDead)!;

        Assert.Equal(foes, team.Combatants.Count(foe => foe is not null));
    }

    [Fact]
    public void Each_team_of_a_defence_has_its_own_power()
    {
        var session = TestPlayer.New().Session;
        var heroes = session.BoardTeam.Where(id => !InventoryHelpers.IsBadInventoryID(id)).ToList();
        var defence = new PvPDefenseTeam(session, [heroes[0], InventoryHelpers.BAD_INVENTORY_GUID_STR, heroes[1], InventoryHelpers.BAD_INVENTORY_GUID_STR]);

        var teams = new SimpleCombatTeamSequence(session, defence, 2);

        var powers = Enumerable.Range(0, teams.TeamCount).Select(index => teams.GetCombatTeam(session, null, index, null, false)!.GetTeamPower(session)).ToList();
        Assert.Equal([defence.Power - powers[1], defence.Power - powers[0]], powers);
        Assert.DoesNotContain(0, powers);
    }
}
