namespace MORV.Tests;

public sealed class FighterTests
{
    private static readonly int sm_attack = TestContent.Id("stats/attack"), sm_health = TestContent.Id("stats/health");

    private readonly CombatInstance m_battle = new BattleBuilder().Hero(health: 50, attack: 40).Enemy().Start();

    private CombatantInstance Hero => m_battle.Hero();

    [Theory]
    [InlineData(40, 0, 0, 10, 30)]
    [InlineData(40, 0.25f, 0, 10, 30)]
    [InlineData(40, 0.25f, 0.5f, 20, 30)]
    [InlineData(20, 0, 1, 5, 30)]
    [InlineData(90, 0, 0, 50, 30)] // no more than it has
    [InlineData(10, 0, -1, 10, 0)]
    [InlineData(5, 0.5f, 0, 2, 3)] // 2.5 is rounded to the even number
    public void A_hit_is_absorbed_by_the_shields_first_and_then_by_the_health(int amount, float bypass, float boost, int health, int shields)
    {
        Hero.ApplyShields(30, null);

        Assert.Equal((health, shields), Hero.CalculateDamage(amount, bypass, boost));
    }

    [Fact]
    public void Base_stats_are_the_table_values_times_the_factors_of_the_fighter_plus_the_bonus_of_the_mode()
    {
        var component =
            new StatsComponent { m_playerEvaluatorTID = TestContent.Id("stats/tables/hero"), m_statAdjustments = [0.85f, 1.25f] };
        AddedStatsData[] added = [new() { m_statTID = sm_attack, m_linearIncrease = 3, m_multiplicativeIncrease = 1 }];

        // An enemy without tables of its own uses the heroes'.
        var stats = new StatsContainer(
            m_battle.GameSession, component, StatsComponent.EvaluatorType.Enemy, new ProgressionSaveData(0, 9, 0, 1), added);
        stats.EvaluateStats(0.333f);

        Assert.Equal((228, 268, 76, 118f, 102f),
            (stats.MaxHealth, stats.UnadjustedMaxHealth, stats.Health, stats.GetStatValue(sm_attack), stats.Speed));
    }

    [Fact]
    public void Modifications_reach_neither_the_base_stats_nor_an_earlier_clone_and_never_heal()
    {
        var stats = Hero.StatsContainer!;
        var gear = new StatModification(sm_attack, 6, StatModification.Source.StatsGear);
        var frail = new StatModification(sm_health, -20, StatModification.Source.Other);
        stats.AddStatModification(gear);
        var clone = stats.Clone();
        stats.AddStatModification(new(sm_attack, 4, StatModification.Source.Talent));
        stats.AddStatModification(frail);
        stats.RemoveStatModification(frail);

        Assert.Equal((50f, 46f, 40f),
            (stats.GetStatValue(sm_attack), clone.GetStatValue(sm_attack), Hero.BaseStatsContainer!.GetStatValue(sm_attack)));
        Assert.Equal(6, stats.GetTotalModification(sm_attack, StatModification.SourceAllItems));
        Assert.Equal((30, 50), (stats.Health, stats.MaxHealth));
    }

    [Theory]
    [InlineData(97, 5, 99)] // the tables end there
    [InlineData(3, -5, 0)]
    public void A_boost_past_the_first_or_last_level_is_reverted_exactly(int level, int levels, int boosted)
    {
        var component = new StatsComponent { m_playerEvaluatorTID = TestContent.Id("stats/tables/hero") };
        var stats = new StatsContainer(
            m_battle.GameSession, component, StatsComponent.EvaluatorType.Player, new ProgressionSaveData(0, level, 0, 0));

        stats.BoostLevel(levels);
        Assert.Equal(boosted, stats.ProgressState.m_level);
        stats.BoostLevel(-levels);
        Assert.Equal(level, stats.ProgressState.m_level);
    }

    [Fact]
    public void Only_a_limited_amount_of_initiative_can_be_drained_between_two_turns()
    {
        Hero.ApplyInitiative(80, null);

        Assert.Equal([30, 20, 0], Enumerable.Range(0, 3).Select(_ => Hero.RemoveInitiative(30, null)));
        Assert.Equal(30, Hero.CurrentInitiative);
    }

    [Fact]
    public void Only_a_revival_reaches_the_fallen()
    {
        m_battle.KillCombatant(Hero);
        Hero.ApplyShields(30, null);
        Hero.RemoveHealth(5, null, DamageSourceType.Combatant);
        Hero.ApplyDamage(5, 0, null, new(
            caster: null, Hero, isCritical: false, bypassShieldsPerc: 0, boostAmount: 0, damageSourceIconTID: 0, DamageSourceType.Combatant, 5));

        Assert.Equal((0, 0, 0), (Hero.TotalShields, Hero.ApplyInitiative(50, null), Hero.ApplyDrainedInitiative(10, null)));
        Assert.Equal(DamageSourceType.None, Hero.LastDamageSourceType);
    }

    [Fact]
    public void Nobody_has_more_than_one_extra_action_queued()
    {
        Hero.SetActiveCombatant(true);
        for (var time = 0; time < 3; time++)
            Hero.IncrementActionsRemaining();

        Assert.Equal(2, Hero.ActionsRemaining);
    }

    [Fact]
    public void Each_blocked_revival_uses_up_one_block()
    {
        Hero.BlockRevive = true;
        Hero.BlockRevive = true;
        m_battle.KillCombatant(Hero);

        Assert.False(Hero.ApplyHeal(10, null));
        Assert.Equal([false, false, true, false], Enumerable.Range(0, 4).Select(_ => Hero.Revive(30, null)));
        Assert.Equal((30, false), (Hero.CurrentHealth, Hero.IsDead));
    }

    [Fact]
    public void An_immortal_boss_revives_any_number_of_times()
    {
        var battle = new BattleBuilder().Hero().ImmortalEnemy().Start();
        battle.Enemy().RemoveHealth(400, null, DamageSourceType.Combatant);
        Assert.True(battle.Enemy().IsAlive);

        battle.Enemy().GuildBossRevive();

        // It revives from -300 health, with bars of 100, 124 and 148.
        Assert.Equal((72, 148, 4), (battle.Enemy().CurrentHealth, battle.Enemy().MaxHealth, battle.Enemy().ProgressState!.m_level));
        Assert.Equal(0, battle.PlayTurns().CurrentTurn);

        // At the last level, its health bar can't grow any more.
        battle.Enemy().BoostLevel(999, immediately: false);
        battle.Enemy().RemoveHealth(3 * battle.Enemy().MaxHealth, null, DamageSourceType.Combatant);
        battle.Enemy().GuildBossRevive();
        Assert.Equal(1, battle.Enemy().CurrentHealth);
    }

    [Theory]
    [InlineData(20, 20, 0, 1)]
    [InlineData(200, 100, 0, 1.25f)]
    [InlineData(50, 100, 0, 0.8f)]
    [InlineData(20, 20, 0.5f, 1.25f)]
    [InlineData(20, 0, 0, 2)]
    [InlineData(0, 0, 0, 1)] // no contest at all
    public void Damage_depends_on_the_ratio_of_attack_and_defence(float attack, float defence, float ignored, float factor) =>
        Assert.Equal(factor, CombatEquations.DefMulti(m_battle.Settings, attack, defence, ignored), 1e-6f);

    [Theory]
    [InlineData(100, 100, 0.15f)]
    [InlineData(200, 100, 0.084f)]
    [InlineData(100, 200, 0.247f)]
    public void The_chance_to_resist_depends_on_accuracy_and_resistance(float accuracy, float resistance, float resisted) =>
        Assert.Equal(resisted, CombatEquations.ResistChance(m_battle.Settings, accuracy, resistance), 1e-3f);
}
