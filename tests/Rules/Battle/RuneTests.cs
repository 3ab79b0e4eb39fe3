using static MORV.Tests.BattleBuilder;

namespace MORV.Tests;

public sealed class RuneTests
{
    private static readonly string sm_hurtsItsCaster =
        Skill("targeting/self", "$type: 'DamageSkillAction', m_statTID: 'stats/attack', m_scalarList: [50]");

    private static AugmentTemplate Burn => TestContent.Library.Get<AugmentTemplate>("augments/burn");

    [Theory]
    [InlineData(100, 52)]
    [InlineData(66, 102)]
    [InlineData(33, 152)]
    public void A_rune_that_depends_on_lost_health_strikes_once_according_to_the_health_of_the_caster(int health, int extra)
    {
        var sides = new BattleBuilder().Hero().Enemy(health: 1000, speed: 0);
        sides.Owner.Runes.Add(TestContent.Id("runes/encounters/heavy-hand"));
        var battle = sides.Start();
        battle.Hero().StatsContainer!.AddHealth(health - 100);

        Assert.Equal(1000 - 20 - extra, battle.PlayTurns().Enemy().CurrentHealth);
    }

    [Fact]
    public void A_rune_strengthens_the_attacks_after_a_dodged_one()
    {
        var sides = new BattleBuilder()
            .Hero(skills: Skill("targeting/foes", "$type: 'DamageSkillAction', m_statTID: 'stats/attack', m_scalarList: [100]"))
            .Enemy().Enemy().Enemy();
        sides.Owner.Runes.Add(TestContent.Id("runes/encounters/broad-shoulders"));
        var battle = sides.Start();
        battle.Enemy().ApplyAugment(null, TestContent.Library.Get<AugmentTemplate>("augments/sidestep"), 1);

        battle.PlayTurns();

        Assert.Equal([100, 76, 76], battle.GetAllEnemyTeamCombatants().Select(foe => foe.CurrentHealth));
    }

    [Fact]
    public void The_rune_of_a_wave_affects_its_own_side_and_is_not_doubled_by_the_next_wave()
    {
        var sides = new BattleBuilder().Hero(attack: 4, speed: 0).Enemy(health: 10).NextWave().Enemy(health: 100);
        sides.Owner.EnemyWaveRunes.Add(sides.Rune("TurnStartTrigger", sm_hurtsItsCaster));
        var battle = sides.Start().PlayTurns(2);
        battle.ForceNextCombatant(battle.Hero());

        battle.PlayTurns();

        Assert.Equal((1, 87, 80), (battle.WaveManager.EnemyWaveIndex, battle.Enemy().CurrentHealth, battle.Hero().CurrentHealth));
    }

    [Fact]
    public void A_rune_does_not_answer_its_own_hit_and_every_rune_of_a_moment_acts()
    {
        var sides = new BattleBuilder().Hero().Enemy();
        sides.Owner.Runes.AddRange(
            [sides.Rune("DamageDealtTrigger", sm_hurtsItsCaster), sides.Rune("DamageDealtTrigger", sm_hurtsItsCaster)]);

        var battle = sides.Start().PlayTurns();

        Assert.Equal((80, 80), (battle.Hero().CurrentHealth, battle.Enemy().CurrentHealth));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_rune_tied_to_the_duration_of_an_effect_is_reverted_for_each_effect_separately(bool runsOut)
    {
        var sides = new BattleBuilder().Hero().Enemy();
        sides.Owner.Runes.Add(sides.Rune(
            "AugmentLifetimeTrigger", "{ m_actions: [{ $type: 'SetStunnedSkillAction', m_actionTargets: 'PrimaryTargets' }] }"));
        var foe = sides.Start().Enemy();
        foe.ApplyAugment(null, Burn, 2);
        foe.ApplyAugment(null, Burn, 2);

        foe.RemoveAugment(foe.Augments[0], runsOut, null);
        Assert.True(foe.IsStunned);
        foe.RemoveAugment(foe.Augments[0], runsOut, null);
        Assert.False(foe.IsStunned);
    }

    [Fact]
    public void A_death_caused_by_another_death_is_processed_in_the_same_check()
    {
        var sides = new BattleBuilder().Hero().Enemy(health: 10).Enemy(health: 10).Enemy(health: 5);
        sides.Owner.Runes.Add(sides.Rune("CombatantDeathTrigger", Skill(
            "targeting/weakest-ally", "$type: 'DamageSkillAction', m_statTID: 'stats/attack', m_scalarList: [100]")));
        var battle = sides.Start();

        battle.KillCombatant(battle.Enemy(2));

        Assert.All(battle.GetAllEnemyTeamCombatants(), foe => Assert.True(foe.IsDead));
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void An_initial_effect_is_also_applied_to_later_waves_unless_it_is_consumed(bool consumed, int onSecondWave)
    {
        var sides = new BattleBuilder().Hero().Enemy(health: 20).NextWave().Enemy();
        var setUp = sides.SetUp();
        setUp.AddInitialAugment(TestContent.Id("augments/slow"), 9, CombatTeamID.Enemy, consumed);
        var battle = sides.Start(setUp: setUp);
        Assert.Single(battle.Enemy().Augments);

        Assert.Equal(onSecondWave, battle.PlayTurns(2).Enemy().Augments.Count);
    }

    [Fact]
    public void A_damage_effect_acts_at_each_turn_of_its_holder_until_its_time_is_up()
    {
        var battle = new BattleBuilder().Hero(attack: 0).Enemy(attack: 40, speed: 0).Start();
        battle.Hero().ApplyAugment(battle.Enemy(), Burn, 2);

        var health = Enumerable.Range(0, 3).Select(_ => battle.PlayTurns().Hero().CurrentHealth);

        Assert.Equal([88, 76, 76], health);
    }
}
