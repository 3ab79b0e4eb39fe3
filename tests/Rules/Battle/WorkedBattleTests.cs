using static MORV.Tests.BattleBuilder;

namespace MORV.Tests;

/// <summary>One small battle whose every number was worked out by hand. If this fails, recorded battles no longer replay.</summary>
public sealed class WorkedBattleTests
{
    private const string BY_ITSELF =
        "0,1,0,0,2,0,2,0;1,2,0,0,1,1,2,0;2,1,1,0,2,0,2,0;3,2,1,0,1,1,2,0;4,1,0,0,2,0,2,0;"
        + "5,1,1,1,1,1,2,0;6,2,1,0,1,1,2,0;7,1,0,0,2,1,2,0;8,1,1,0,2,1,2,0;";

    private const string FIRST_BLOW_BY_HAND =
        "0,1,0,0,2,1,0,0;1,2,0,0,1,0,2,0;2,1,1,0,2,1,2,0;3,1,0,0,2,0,2,0;4,2,0,0,1,0,2,0;"
        + "5,1,1,1,1,0,2,0;6,1,0,0,2,0,2,0;7,2,0,0,1,0,2,0;8,1,1,0,2,0,2,0;";

    private static readonly string sm_mend = Skill(
        "targeting/weakest-ally", "$type: 'HealSkillAction', m_statTID: 'stats/attack', m_scalarList: [200]",
        "m_cooldownTurnsList: [2], m_skillSelectionRule: { $type: 'HasTargetWithSub85HealthRule' }");

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_battle_proceeds_turn_by_turn_as_calculated_by_hand(bool onScreen)
    {
        (string Initiative, int Draws, string Health)[] turns =
        [
            ("100 82 91 73", 2, "100 90 29 60"), // a tie between the foes, then a critical blow
            ("10 90 100 80", 3, "100 70 29 60"), // a tie between the heroes
            ("22 100 11 89", 3, "100 70 9 60"), // the healing skill is available, but not worth it yet
            ("37 12 25 100", 3, "100 43 9 60"),
            ("100 64 82 46", 4, "100 43 0 60"),
            ("44 100 0 78", 4, "100 83 0 60"), // now the healing skill is worth it
            ("74 25 0 100", 4, "100 56 0 60"),
            ("100 46 0 19", 5, "100 56 0 18"),
            ("66 100 0 67", 5, "100 56 0 0"), // the healing skill is on cooldown
        ];
        var battle = Sides().Start(onScreen ? new TestStage() : null);
        battle.SetAutoPlay(true);
        var initiative = "";
        battle.OnCombatantTurnStart += () => initiative = Each(battle, fighter => fighter.CurrentInitiative);

        foreach (var turn in turns)
        {
            battle.PlayTurns();
            Assert.Equal(turn, (initiative, (int)battle.RNG.UseCount, Each(battle, fighter => fighter.CurrentHealth)));
        }

        var summary = battle.CreateSummary();
        Assert.Equal(EncounterResultType.PerfectVictory, battle.GetResult());
        Assert.Equal((7, 8, 172, 74, BY_ITSELF),
            (summary.Seed, summary.NumActions, summary.PlayerDamage, summary.EnemyDamage, summary.ActionRecords));
        Assert.Equal("0 74 80 60", Each(battle, fighter => fighter.Statistics!.DamageTaken));
        Assert.Equal("0 40 0 0", Each(battle, fighter => fighter.Statistics!.HealGiven));
    }

    [Fact]
    public void A_manually_chosen_target_needs_no_random_number_and_the_replay_follows_it()
    {
        var live = Sides().Start(new TestStage());
        TestStage.Choose(live, 0, live.Enemy(1));
        live.PlayTurns(0).SetAutoPlay(true);
        live.PlayToTheEnd();

        var sides = Sides();
        var setUp = sides.SetUp();
        setUp.ActionRecords = CombatActionRecord.Expand(live.CreateSummary().ActionRecords);
        var replay = sides.Start(setUp: setUp).PlayToTheEnd();

        Assert.All([live, replay], battle => Assert.Equal(
            (FIRST_BLOW_BY_HAND, 6, "80 90 0 0"),
            (battle.CreateSummary().ActionRecords, (int)battle.RNG.UseCount, Each(battle, fighter => fighter.CurrentHealth))));
    }

    [Theory]
    [InlineData("0,1,0,0,2,1,0,2;", 0, 42)]
    [InlineData("1;", -1, 0)]
    public void A_replay_quits_where_the_player_quit(string records, int numActions, int damage)
    {
        var replay = Sides().Simulate(records);

        Assert.Equal((CombatEndState.PlayerQuit, EncounterResultType.Loss), (replay.EndState, replay.Result));
        Assert.Equal((records, numActions, damage), (replay.Summary!.ActionRecords, replay.Summary.NumActions, (int)replay.PlayerDamage));
    }

    [Theory]
    [InlineData("shields", 59, 2)]
    [InlineData("cannot die", 1, 2)]
    [InlineData("dodges", 80, 2)] // no draw for a critical blow, but the foes tie once more after the skill
    [InlineData("attacker stunned", 80, 0)]
    public void A_single_change_to_the_first_turn_has_the_calculated_effect(string change, int healthOfFoe, int draws)
    {
        var battle = Sides(healthOfFirstFoe: change == "cannot die" ? 40 : 80).Start();
        battle.Enemy().ApplyShields(change == "shields" ? 30 : 0, null);
        battle.Enemy().BlockDeath = change == "cannot die";
        battle.Hero().IsStunned = change == "attacker stunned";
        if (change == "dodges")
            battle.Enemy().ApplyAugment(null, TestContent.Library.Get<AugmentTemplate>("augments/sidestep"), 1);

        battle.PlayTurns();

        Assert.Equal((healthOfFoe, draws), (battle.Enemy().CurrentHealth, (int)battle.RNG.UseCount));
        Assert.Equal((0, 0, draws == 0 ? 0 : 1),
            (battle.Hero().CurrentInitiative, battle.Enemy().Augments.Count, battle.ActionRecords.Count));
    }

    private static BattleBuilder Sides(int healthOfFirstFoe = 80) => new BattleBuilder(seed: 7)
        .Hero(100, 30, 20, 110, crit: 25, Strike("m_critChanceMod: 1"))
        .Hero(90, 20, 20, 90, crit: 0, Strike(), sm_mend)
        .Enemy(healthOfFirstFoe, 20, 20, 100)
        .Enemy(60, 25, 10, 80);

    private static string Each(CombatInstance battle, Func<CombatantInstance, long> number) =>
        string.Join(' ', battle.AllCombatants.Select(number));
}
