using static MORV.Tests.BattleBuilder;

namespace MORV.Tests;

public sealed class TurnLoopTests
{
    private static readonly string sm_heavyBlow = Skill(
        "test/weakest-foe", "$type: 'DamageSkillAction', m_statTID: 'stats/attack', m_scalarList: [200]",
        "m_cooldownTurnsList: [2], m_defaultPriority: 10, m_skillSelectionRule: { $type: 'CooledDownRule' }");

    [Theory]
    [InlineData(30, 20, CombatTeamID.Player, 67)]
    [InlineData(100, 100, CombatTeamID.Player, 100)] // between equals the player's side comes first
    [InlineData(100, 101, CombatTeamID.Enemy, 99)]
    public void Initiative_bars_fill_together_until_one_is_full(int hero, int enemy, CombatTeamID first, int others)
    {
        var battle = new BattleBuilder().Hero(speed: hero).Enemy(speed: enemy).Start().PlayTurns();

        Assert.Equal(first, battle.ActionRecords[0].TeamID);
        Assert.Equal(others, battle.AllCombatants.Max(fighter => fighter.CurrentInitiative));
    }

    [Fact]
    public void A_battle_in_which_nobody_can_act_is_lost_and_one_that_nobody_can_win_is_abandoned()
    {
        Assert.Equal(CombatEndState.Defeat, new BattleBuilder().Hero(speed: 0).Enemy(speed: 0).Simulate().EndState);
        Assert.Equal(CombatSimulationResults.SimStatus.NoPlayerTeam, new BattleBuilder().Enemy().Simulate().Status);

        var harmless = new BattleBuilder().Hero(attack: 0).Enemy(attack: 0);
        var endless = CombatSimulator.StartSimulation(harmless.SetUp(), null, harmless.Session, maxUpdates: 50);
        Assert.Equal((CombatSimulationResults.SimStatus.ExceededUpdateCount, EncounterResultType.Loss), (endless.Status, endless.Result));
    }

    [Fact]
    public void A_cooldown_of_two_blocks_two_turns_of_its_owner_and_stunned_ones_do_not_count()
    {
        var battle = new BattleBuilder().Hero(skills: [Strike(), sm_heavyBlow]).Enemy(health: 9999, speed: 0).Start().PlayTurns(2);
        battle.Hero().IsStunned = true;
        battle.PlayTurns(3).Hero().IsStunned = false;

        Assert.Equal([1, 0, 0, 1, 0], battle.PlayTurns(3).ActionRecords.Select(record => record.SkillIndex));
    }

    [Theory]
    [InlineData("CooledDownRule", 0, false, 1)]
    [InlineData("HasTargetWithSub85HealthRule", 0, false, 0)] // nobody is hurt yet
    [InlineData("CooledDownRule", 1, false, 0)] // to be learnt on the second level, and the fighters are on the first
    [InlineData("CooledDownRule", 0, true, 0)]
    public void The_computer_chooses_learned_skills_that_are_worth_using_and_the_basic_attack_if_provoked(
        string rule, int unlockLevel, bool isProvoked, int played)
    {
        var battle = new BattleBuilder().Hero(skills: [Strike(), sm_heavyBlow.Replace("CooledDownRule", rule)]).Enemy(speed: 0).Start();
        ((List<DiceSlotInfo>)battle.Hero().ActivatableSkills[1].SlotInfo!.SlotInfos).Add(new() { m_unlockLevel = unlockLevel });
        battle.Hero().SetProvoked(battle.Enemy(), isProvoked);

        Assert.Equal(played, battle.PlayTurns().ActionRecords[0].SkillIndex);
    }

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(true, true, true)]
    public void A_locked_cooldown_is_cleared_only_by_force(bool isHeld, bool force, bool isReady)
    {
        var battle = new BattleBuilder().Hero(skills: [Strike(), sm_heavyBlow]).Enemy(health: 9999, speed: 0).Start().PlayTurns();
        var hero = battle.Hero();
        hero.BlockCooldowns = isHeld;
        battle.PlayTurns(isHeld ? 5 : 1);

        hero.ClearSkillCooldowns(force);

        Assert.Equal(isReady, hero.ActivatableSkills[1].CanActivate);
    }

    [Theory]
    [InlineData("0,1,0,1,2,0,0,0;1,1,0,1,2,0,0,0;")] // the heavy blow twice in a row
    [InlineData("0,1,0,1,2,0,0,0;1,1,0,7,2,0,0,0;")] // a skill that it doesn't have
    [InlineData("0,1,0,1,2,0,0,0;1,1,4,1,2,9,0,0;")] // somebody else
    public void An_action_record_that_no_player_could_have_made_is_skipped(string forged)
    {
        var sides = new BattleBuilder().Hero(skills: [Strike(), sm_heavyBlow]).Enemy(health: 80, speed: 0);

        Assert.Equal(2, sides.Simulate(forged).Summary!.NumActions);
    }

    [Fact]
    public void An_action_record_cannot_target_a_fighter_whom_the_skill_cannot_reach()
    {
        var sides = new BattleBuilder().Hero().Hero(speed: 0).Enemy(health: 20, speed: 0);

        // The record tells the hero to attack a friend.
        Assert.Equal("0,1,0,0,2,0,0,0;", sides.Simulate("0,1,0,0,1,1,0,0;").Summary!.ActionRecords);
    }

    [Fact]
    public void An_action_record_does_not_choose_for_an_enemy()
    {
        var sides = new BattleBuilder().Hero(health: 40, speed: 0).Enemy(skills: [Strike(), sm_heavyBlow]);

        Assert.Equal("0,2,0,1,1,0,2,0;", sides.Simulate("0,2,0,0,1,0,0,0;").Summary!.ActionRecords);
    }

    [Fact]
    public void Quitting_before_anybody_has_acted_is_replayed_as_quitting()
    {
        var sides = new BattleBuilder().Hero().Enemy(speed: 0);
        var battle = sides.Start(new TestStage());
        battle.Hero().IsStunned = true;
        battle.RunUntil(() => battle.ActiveCombatant is not null);
        battle.OnPlayerQuitCombat();
        battle.RunUntil(() => battle.CurrentStep != battle.ExecutingCombatStep);

        Assert.Equal(CombatEndState.PlayerQuit, sides.Simulate(battle.CreateSummary().ActionRecords).EndState);
    }

    [Fact]
    public void The_console_passes_a_turn_and_wins_a_wave_while_the_player_chooses()
    {
        var battle = new BattleBuilder().Hero().Enemy(speed: 0).Start(new TestStage());
        battle.RunUntil(() => battle.ActiveCombatant is { Waiting: true });
        battle.ExecutingCombatStep.CSRClearSelectedSkill();
        battle.RunUntil(() => battle is { CurrentTurn: 1, ActiveCombatant.Waiting: true });

        battle.KillTeam(CombatTeamID.Enemy);
        battle.ExecutingCombatStep.OnCSRWinWave();
        battle.RunUntil(() => battle.CurrentStep != battle.ExecutingCombatStep);

        Assert.Equal((CombatEndState.Victory, -1), (battle.EndState, battle.CurrentActionCount));
        Assert.True(battle.CreateSummary().CSRAdjusted);
    }

    [Fact]
    public void The_fighter_whom_the_console_lets_act_alone_has_no_more_turns_once_it_is_dead()
    {
        var sides = new BattleBuilder().Hero(speed: 10).Hero().Enemy(speed: 100);
        var setUp = sides.SetUp();
        setUp.CSRCombat = true;
        setUp.CSRControlCombatantTeam = CombatTeamID.Player;
        setUp.CSRControlCombatantPosition = 0;
        var battle = sides.Start(setUp: setUp).PlayTurns(3);
        Assert.All(battle.ActionRecords, record => Assert.Equal((CombatTeamID.Player, 0), (record.TeamID, record.PositionIndex)));

        battle.KillCombatant(battle.Hero());

        Assert.NotEqual(CombatEndState.None, battle.PlayToTheEnd().EndState);
    }

    [Fact]
    public void The_console_wins_even_against_enemies_who_cannot_die()
    {
        var battle = new BattleBuilder().Hero().ImmortalEnemy().Start().PlayTurns();

        battle.WaveManager.CSRSkipRemainingWaves();

        Assert.Equal(CombatEndState.Victory, battle.PlayTurns().EndState);
    }

    [Fact]
    public void An_ordinary_turn_allocates_nothing_but_its_record()
    {
        const int turns = 1000;
        var battle = new BattleBuilder().Hero(health: 99999, crit: 50).Enemy(health: 99999).Start().PlayTurns(10);

        var before = GC.GetAllocatedBytesForCurrentThread();
        battle.PlayTurns(turns);

        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / turns, 0, 80);
    }

    [Fact]
    public void Auto_play_takes_over_the_selected_skill_at_once_and_ends_only_with_the_next_turn()
    {
        var battle = new BattleBuilder().Hero(skills: [Strike(), sm_heavyBlow]).Enemy(health: 999, speed: 0).Start(new TestStage());
        TestStage.Choose(battle, 1, target: null);
        battle.SetAutoPlay(true);
        battle.SetAutoPlay(false);
        battle.PlayTurns(0);
        TestStage.Choose(battle, 0, battle.Enemy());

        Assert.Equal("0,1,0,1,2,0,1,0;1,1,0,0,2,0,0,0;", battle.PlayTurns(0).CreateSummary().ActionRecords);
    }

    [Fact]
    public void A_pause_delays_the_next_turn_until_everyone_who_requested_it_has_released_it()
    {
        var battle = new BattleBuilder().Hero().Enemy().Start();
        battle.Paused = true;
        battle.Paused = true;
        battle.Paused = false;
        for (var update = 0; update < 20; update++)
            battle.Update();
        Assert.Equal(-1, battle.CurrentTurn);

        battle.Paused = false;
        Assert.Equal(0, battle.PlayTurns().CurrentTurn);

        // A lesson stops the battle within a turn, before anything is chosen.
        battle.TutorialHoldUpTurn = true;
        for (var update = 0; update < 20; update++)
            battle.Update();
        Assert.Single(battle.ActionRecords);
        battle.TutorialHoldUpTurn = false;
        Assert.Equal(2, battle.PlayTurns(0).ActionRecords.Count);
    }

    [Fact]
    public void Quitting_while_a_skill_is_chosen_ends_the_battle_once()
    {
        var battle = new BattleBuilder().Hero().Enemy().Start(new TestStage());
        var endings = 0;
        battle.OnEnded += () => endings++;
        TestStage.Choose(battle, 0, target: null);

        battle.OnPlayerQuitCombat();
        battle.RunUntil(() => battle.HasCompleted);

        Assert.Equal((1, "1;"), (endings, CombatActionRecord.Minify(battle.ActionRecords)));
    }

    [Theory]
    [InlineData(100)]
    [InlineData(20)] // the blow would have won the battle
    public void Quitting_during_an_attack_reports_the_same_wounds_as_the_replay(int health)
    {
        var late = Skill("test/weakest-foe",
            "$type: 'DamageSkillAction', m_statTID: 'stats/attack', m_scalarList: [100], m_executeAtTime: 1");
        var sides = new BattleBuilder().Hero(skills: late).Enemy(health: health);
        sides.Owner.EnemyStartingHealth = new() { [0] = 1 };
        var battle = sides.Start(new TestStage());
        TestStage.Choose(battle, 0, battle.Enemy());
        battle.RunUntil(() => battle.ExecutingCombatStep.TurnStep == CombatTurnStep.ExecuteSkill);

        battle.OnPlayerQuitCombat();
        battle.RunUntil(() => battle.HasCompleted);

        var told = battle.CreateSummary();
        Assert.Equal((CombatEndState.PlayerQuit, 20), (battle.EndState, told.EnemyTeamDamageTaken![0]));
        Assert.Equivalent(sides.Simulate(told.ActionRecords).Summary!.EnemyTeamHealthPercentages, told.EnemyTeamHealthPercentages);
    }

    [Fact]
    public void Quitting_while_the_last_foe_is_dying_is_a_victory()
    {
        var battle = new BattleBuilder().Hero().Enemy(health: 1).Start(new TestStage());
        TestStage.Choose(battle, 0, battle.Enemy());
        battle.RunUntil(() => battle.EndState == CombatEndState.Victory);

        battle.OnPlayerQuitCombat();

        Assert.Equal(CombatEndState.Victory, battle.PlayTurns().EndState);
    }

    [Fact]
    public void Quitting_during_the_turn_of_a_stunned_fighter_reports_the_same_wounds_as_the_replay()
    {
        var sides = new BattleBuilder().Hero().Enemy(speed: 99);
        sides.Owner.EnemyStartingHealth = new() { [0] = 1 };
        sides.Owner.EnemyWaveRunes.Add(sides.Rune(
            "TurnStartTrigger", Skill("targeting/self", "$type: 'DamageSkillAction', m_statTID: 'stats/attack', m_scalarList: [50]")));
        var battle = sides.Start(new TestStage(), SetUp());
        TestStage.Choose(battle, 0, battle.Enemy());
        battle.RunUntil(() => battle.ActiveCombatant == battle.Enemy());

        battle.OnPlayerQuitCombat();
        battle.RunUntil(() => battle.HasCompleted);

        var told = battle.CreateSummary();
        var replay = CombatSimulator.StartSimulation(SetUp(), told.ActionRecords, sides.Session);
        Assert.Equivalent(replay.Summary!.EnemyTeamHealthPercentages, told.EnemyTeamHealthPercentages);

        CombatPhaseInitInfo SetUp()
        {
            var setUp = sides.SetUp();
            setUp.AddInitialAugment(TestContent.Id("augments/stun"), 9, CombatTeamID.Enemy, consumeOnApplication: false);
            return setUp;
        }
    }

    [Theory]
    [InlineData("ExtraActionSkillAction", 1)]
    [InlineData("ExtraTurnSkillAction", 2)]
    public void A_fighter_with_an_extra_action_or_turn_acts_again_before_the_bars_move(string action, int turns)
    {
        var again = Skill("targeting/self", $"$type: '{action}'",
            "m_cooldownTurnsList: [5], m_defaultPriority: 10, m_skillSelectionRule: { $type: 'CooledDownRule' }");
        var battle = new BattleBuilder().Hero(skills: [Strike(), again]).Enemy(speed: 99).Start().PlayTurns(turns);

        Assert.Equal((80, 99, 100), (battle.Enemy().CurrentHealth, battle.Enemy().CurrentInitiative, battle.Hero().CurrentHealth));
    }

    [Fact]
    public void The_next_wave_starts_with_empty_bars_and_empty_waves_are_skipped()
    {
        var sides = new BattleBuilder().Hero().Hero(speed: 90).Enemy(health: 20).NextWave().NextWave().Enemy(health: 40).NextWave();
        var battle = sides.Start().PlayTurns(2);

        Assert.Equal(
            (2, 2, 2), (battle.WaveManager.EnemyWaveIndex, battle.WaveManager.EnemyWaveNumber, battle.WaveManager.EnemyWaveCount));
        Assert.Equal([0, 0], battle.ActionRecords.Select(record => record.PositionIndex));
        Assert.Equal(CombatEndState.Victory, battle.PlayTurns().EndState);
        Assert.Equal(60, battle.CreateSummary().PlayerDamage);
    }

    [Fact]
    public void The_talents_of_a_wave_end_with_it()
    {
        var sides = new BattleBuilder().Hero().Enemy(health: 20).NextWave().Enemy();
        var talent = sides.Read<TalentTemplate>(
            """
            { m_talentBehavior: { $type: 'TriggeredActionTalentComponent', m_trigger: { $type: 'WaveStartedTrigger' },
              m_primaryTargetRuleTID: 'targeting/foes',
              m_actions: [{ $type: 'DamageSkillAction', m_actionTargets: 'PrimaryTargets', m_statTID: 'stats/attack', m_scalarList: [100] }] } }
            """);
        sides.Session.Loader.Require<CombatantTemplate>(sides.Card.Waves[0]!.Combatants[0]!.m_combatantTID)
            .m_enemyPassiveTalentTIDs.Add(talent.TID);

        // The talent strikes when its own wave arrives, and when the heroes do.
        var battle = sides.Start().PlayTurns();
        Assert.Equal(60, battle.Hero().CurrentHealth);

        battle.PlayTurns();
        Assert.Equal((1, 60), (battle.WaveManager.EnemyWaveIndex, battle.Hero().CurrentHealth));
    }

    [Fact]
    public void A_wave_that_dies_on_arrival_costs_nobody_a_turn()
    {
        var sides = new BattleBuilder().Hero().Enemy(health: 20).NextWave().Enemy(health: 60, speed: 0).NextWave().Enemy(health: 20);
        sides.Owner.Runes.Add(sides.Rune("CombatantSpawnTrigger", Skill(
            "targeting/self", "$type: 'DamageSkillAction', m_statTID: 'stats/attack', m_scalarList: [100]")));

        var battle = sides.Start().PlayTurns();

        Assert.Equal((1, 20, 1), (battle.WaveManager.EnemyWaveIndex, battle.Enemy().CurrentHealth, battle.ActionRecords.Count));

        // The last one ends the battle in the same way.
        battle.PlayToTheEnd();
        Assert.Equal((CombatEndState.Victory, 2), (battle.EndState, battle.ActionRecords.Count));
    }

    [Fact]
    public void The_limit_for_draining_initiative_is_reset_with_each_turn_of_its_owner()
    {
        var battle = new BattleBuilder().Hero().Enemy(speed: 0).Start();
        int Drain()
        {
            battle.Hero().ApplyInitiative(100, null);
            return battle.Hero().RemoveInitiative(100, null);
        }

        Assert.Equal([50, 0], [Drain(), Drain()]);
        battle.PlayTurns();
        Assert.Equal(50, Drain());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // as on the ziggurat
    public void The_last_turn_of_a_boss_loses_the_battle_even_if_it_falls_in_it(bool isOnlyLaterWaveFought)
    {
        var sides = new BattleBuilder().Hero(attack: 0);
        if (isOnlyLaterWaveFought)
            sides.Enemy().NextWave();

        // Others have turns too, which don't count.
        sides.Enemy(health: 40, skills: Skill(
            "targeting/self", "$type: 'DamageSkillAction', m_statTID: 'stats/attack', m_scalarList: [100]")).Enemy(attack: 0);
        sides.Card.m_numBossTurns = 2;
        sides.Card.Waves[^1]!.Combatants[0]!.m_highLightInUI = true;
        var setUp = sides.SetUp();
        setUp.Init(sides.Session, sides.Card, setUp.PlayerTeam, defaultProgression: null, forWave: sides.Card.Waves.Count - 1);

        var battle = sides.Start(setUp: setUp).PlayToTheEnd();

        Assert.Equal((CombatEndState.Defeat, false), (battle.EndState, battle.Enemy().IsAlive));
    }

    [Theory]
    [InlineData(true, new[] { 20, 20, 20, 20, 20, 30, 30, 40, 40, 60, 60, 100, 100, 200, 200, 200 })]
    [InlineData(false, new[] { 20, 20, 20, 20, 20, 20, 20, 20, 20, 20, 20, 20, 20, 20, 20, 20 })]
    public void Sudden_death_begins_after_five_rounds_and_grows_every_second_where_the_mode_has_it(bool hasIt, int[] expected)
    {
        var sides = new BattleBuilder().Hero(health: 9999).Enemy(health: 9999, speed: 100);
        sides.Owner.SuddenDeath = hasIt;
        var battle = sides.Start();

        var damage = expected.Select(_ => battle.Enemy().CurrentHealth - battle.PlayTurns(2).Enemy().CurrentHealth);

        Assert.Equal(expected, damage);
        Assert.Equal(hasIt, battle.SuddenDeathMultiplier > 1);
    }

    [Theory]
    [InlineData("nature", 75)]
    [InlineData("water", 84)]
    [InlineData("fire", 80)]
    public void Fire_does_more_damage_to_one_element_and_less_to_another(string element, int health)
    {
        var battle = new BattleBuilder().Hero().Enemy(speed: 0).Start();
        battle.Hero().Template!.m_descriptorTIDs.Add(TestContent.Id("descriptors/elements/fire"));
        battle.Enemy().Template!.m_descriptorTIDs.Add(TestContent.Id($"descriptors/elements/{element}"));

        Assert.Equal(health, battle.PlayTurns().Enemy().CurrentHealth);
    }

    [Theory]
    [InlineData("true", "test/weakest-foe", 80)]
    [InlineData("false", "test/weakest-foe", 100)]
    [InlineData("true", "targeting/self", 100)] // its own attack would only hurt itself
    public void Only_attacks_that_allow_it_are_countered_and_only_by_fighters_who_can_reach_the_attacker(string allows, string reach, int health)
    {
        var answer = Skill(reach, "$type: 'DamageSkillAction', m_statTID: 'stats/attack', m_scalarList: [100]");
        var blow = Skill(
            "test/weakest-foe", "$type: 'DamageSkillAction', m_statTID: 'stats/attack', m_scalarList: [100]",
            $"m_allowCounterAttacks: {allows}, m_skillSelectionRule: {{ $type: 'CooledDownRule' }}");
        var battle = new BattleBuilder().Hero(skills: blow).Enemy(speed: 0, skills: answer).Start();
        battle.Enemy().StatsContainer!.AddStatModification(new(TestContent.Id("stats/counter"), 100, StatModification.Source.Other));

        Assert.Equal((health, 80), (battle.PlayTurns().Hero().CurrentHealth, battle.Enemy().CurrentHealth));
    }

    [Fact]
    public void A_new_wave_begins_without_the_sudden_death_of_the_last()
    {
        var sides = new BattleBuilder().Hero(health: 9999).Enemy(health: 9999, speed: 100).NextWave().Enemy();
        sides.Owner.SuddenDeath = true;
        var battle = sides.Start().PlayTurns(14);
        Assert.True(battle.SuddenDeathMultiplier > 1);

        battle.KillTeam(CombatTeamID.Enemy);

        Assert.Equal((1, 1), (battle.PlayTurns().WaveManager.EnemyWaveIndex, battle.SuddenDeathMultiplier));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1.25f)] // the enemy fights with its full health at most, so it has lost no more
    public void A_battle_started_from_the_summary_starts_with_new_figures(float startingHealth)
    {
        var sides = new BattleBuilder().Hero().Enemy(health: 50, attack: 100, speed: 60);
        sides.Owner.EnemyStartingHealth = new() { [0] = startingHealth, [1] = 0.5f };
        var battle = sides.Start(new TestStage());
        battle.SetAutoPlay(true);
        battle.RunUntil(() => battle.CurrentStep == battle.ShowSummary);
        var first = battle.CreateSummary();

        battle.RestartCombatWithInitInfo(sides.SetUp());
        battle.RunUntil(() => battle.CurrentStep == battle.ExecutingCombatStep);

        Assert.Equal(new Dictionary<int, float> { [0] = 1 - 0.6f, [1] = 0.5f }, first.EnemyTeamHealthPercentages);
        Assert.Equal(new Dictionary<int, long> { [0] = 20, [1] = 0 }, first.EnemyTeamDamageTaken);
        Assert.Equal((CombatEndState.None, -1, 0, 2),
            (battle.EndState, battle.CurrentActionCount, battle.EnemyTeamDamageTaken.Count, battle.AllCombatants.Count));
    }

    [Theory]
    [InlineData(0.4f, true, 92)] // 91.2, raised
    [InlineData(-1f, true, 228)]
    [InlineData(0f, true, null)]
    [InlineData(0f, false, 228)]
    public void Heroes_keep_their_wounds_between_battles_if_the_mode_says_so(float left, bool persists, int? health)
    {
        var sides = new BattleBuilder().Hero(health: 228).Hero().Enemy();
        var setUp = sides.SetUp();
        setUp.HealthPersistsAcrossCombats = persists;
        setUp.PlayerTeam!.Combatants[0]!.m_remainingHealthPerc = left;

        Assert.Equal(health, sides.Start(setUp: setUp).GetCombatantAtPosition(CombatTeamID.Player, 0)?.CurrentHealth);
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 0)] // the fallen of the first wave would leave the second empty for good
    public void Enemies_keep_their_wounds_only_in_a_battle_of_one_wave(bool secondWave, int positionsKept)
    {
        var sides = new BattleBuilder().Hero(attack: 500).Enemy(health: 1);
        (secondWave ? sides.NextWave() : sides).Enemy(health: 99999, attack: 9999);
        sides.Owner.EnemyStartingHealth = new() { [0] = 1, [1] = 1 };

        var fought = sides.Simulate();

        Assert.Equal((CombatEndState.Defeat, positionsKept), (fought.EndState, fought.Summary!.EnemyTeamHealthPercentages!.Count));
    }

    [Theory]
    [InlineData(false, 0.5f, 0)]
    [InlineData(true, 1, 1)] // the tower also stores the health of summoned fighters, all of which has to be lost again
    public void A_fighter_summoned_into_the_place_of_a_fallen_one_does_not_heal_it(bool isStored, float first, float second)
    {
        var sides = new BattleBuilder().Hero().Enemy();
        sides.Owner.EnemyStartingHealth = new() { [0] = 0.5f, [1] = 0 };
        var battle = sides.Start(new TestStage());
        battle.RunUntil(() => battle.CurrentStep == battle.ExecutingCombatStep);
        var kind = battle.Enemy().CombatantTID;
        battle.KillCombatant(CombatTeamID.Enemy, 0);
        Assert.NotNull(battle.WaveManager.SummonEnemyCombatant(kind, 0, null));
        Assert.NotNull(battle.WaveManager.SummonEnemyCombatant(kind, 1, null));
        if (isStored)
            sides.Owner.EnemyStartingHealth = new() { [0] = 1, [1] = 1 };

        battle.CSRLoseCombat();
        battle.RunUntil(() => battle.CurrentStep == battle.ShowSummary);

        Assert.Equal(new Dictionary<int, float> { [0] = first, [1] = second }, battle.EnemyTeamHealthPerc);
    }

    [Fact]
    public void Speed_callbacks_are_called_until_they_are_removed_even_if_they_remove_themselves()
    {
        var battle = new BattleBuilder().Hero().Enemy().Start();
        var heard = new List<CombatPlaySpeed>();
        LinkedListNode<Action<CombatPlaySpeed>> once = new(null!);
        once.Value = _ => battle.RemoveSpeedCallback(once);
        battle.AddSpeedCallback(once);
        battle.AddSpeedCallback(new(heard.Add));

        battle.PlaySpeedClicked();
        battle.PlaySpeedClicked();

        Assert.Equal([CombatPlaySpeed.TwoX, CombatPlaySpeed.FourX], heard);
        Assert.Null(once.List);
    }

    [Fact]
    public void The_console_changes_initiative_in_both_directions_and_marks_the_battle()
    {
        var battle = new BattleBuilder().Hero().Enemy().Start();
        Assert.False(battle.CreateSummary().CSRAdjusted);

        battle.CSRSetCombatantInitiative(CombatTeamID.All, -1, 90);
        battle.CSRSetCombatantInitiative(CombatTeamID.Player, 0, 5);
        battle.CSRSetCombatantHealth(CombatTeamID.Enemy, 0, 7);

        var drained = Math.Min(85, battle.Settings.m_maxInitiativeDrainPerTurn);
        Assert.Equal((90 - drained, 90, 7), (battle.Hero().CurrentInitiative, battle.Enemy().CurrentInitiative, battle.Enemy().CurrentHealth));
        Assert.True(battle.CreateSummary().CSRAdjusted);
    }

    [Fact]
    public void An_enemy_that_has_defeated_a_whole_team_takes_its_extra_actions_and_the_replay_agrees()
    {
        var killAndAgain = Skill(
            "test/weakest-foe",
            "$type: 'ExtraActionSkillAction', m_actionTargets: 'Caster' }, "
            + "{ $type: 'DamageSkillAction', m_statTID: 'stats/attack', m_scalarList: [100]",
            "m_cooldownTurnsList: [9], m_defaultPriority: 10, m_skillSelectionRule: { $type: 'CooledDownRule' }");
        var sides = new BattleBuilder().Hero(health: 1, speed: 0).Hero(speed: 999, skills: [Strike(), sm_heavyBlow])
            .Enemy(health: 20, skills: [Strike(), killAndAgain]);
        var setUp = sides.SetUp();
        var heroes = setUp.PlayerTeam!.Combatants;
        setUp.PlayerTeam = new CombatTeam([heroes[0]!.CombatantTID, 0, 0, 0, 0, heroes[1]!.CombatantTID], minimumRank: true);

        var battle = sides.Start(new TestStage(), setUp);
        TestStage.Choose(battle, 0, battle.Enemy());
        var records = battle.PlayTurns(0).CreateSummary().ActionRecords;

        Assert.Equal("0,2,0,1,1,0,2,0;1,2,0,0,0,-1,2,0;2,1,0,0,2,0,0,0;", records);
        Assert.Equal(records, CombatSimulator.StartSimulation(setUp, records, sides.Session).Summary!.ActionRecords);
    }

    [Fact]
    public void The_first_turn_waits_for_the_entrance_of_the_fighters_only_on_screen()
    {
        var sides = new BattleBuilder().Hero().Enemy();
        var entrance = new EndlessEntrance();
        var sequence = sides.Read<SkillSequenceTemplate>("{}");
        sequence.StepList.Add(entrance);
        sides.Session.Loader.Require<CombatantTemplate>(sides.Card.Waves[0]!.Combatants[0]!.m_combatantTID).m_appearance =
            new CombatantAppearance { m_spawnInSequenceTID = sequence.TID };
        Assert.Equal(CombatEndState.Victory, sides.Simulate().EndState);

        var battle = sides.Start(new TestStage());
        battle.RunUntil(() => entrance.Frames == 30);
        Assert.Null(battle.ActiveCombatant);

        entrance.IsCutShort = true;
        battle.RunUntil(() => battle.ActiveCombatant is not null);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0.25f)]
    [InlineData(3, 0.625f)] // one wave of two, and a quarter of the second
    [InlineData(6, 0)] // a victory counts as nothing
    public void The_progress_of_a_battle_is_measured_in_waves(int turns, float share)
    {
        var battle = new BattleBuilder().Hero().Enemy(health: 40, speed: 0).NextWave().Enemy(health: 80, speed: 0).Start();

        Assert.Equal(share, battle.PlayTurns(turns).GetAnalyticsPercDamage());
    }

    [Theory]
    [InlineData(CombatTeamID.Player, 1, 0)]
    [InlineData(CombatTeamID.Enemy, -1, 0)]
    [InlineData(CombatTeamID.All, 0, 1)]
    public void The_dice_of_each_side_are_rolled_in_a_direction_of_their_own(CombatTeamID side, float x, float z)
    {
        var sides = new BattleBuilder();
        sides.Session.UseSettings(new CombatSettings { m_playerDiceRotation = new(0, 90, 0), m_enemyDiceRotation = new(0, -90, 0) });

        var thrown = Vector3.Transform(Vector3.UnitZ, new CombatInstance(sides.Session, new()).GetDiceRotation(side));

        Assert.Equal(0, Vector3.Distance(new(x, 0, z), thrown), 0.001f);
    }

    private sealed class EndlessEntrance : SkillSequenceStep
    {
        public int Frames { get; private set; }
        public bool IsCutShort { get; set; }

        public override StepResult Execute(SkillSequenceStepPlayer player, SkillSequenceInstance sequence)
        {
            Frames++;
            return IsCutShort ? StepResult.Succeeded : StepResult.InProgress;
        }
    }
}
