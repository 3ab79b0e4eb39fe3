using static MORV.Tests.SkillBench;

namespace MORV.Tests;

public sealed class SkillActionTests
{
    private const string ON_CASTER = "m_actionTargets: 'Caster'";

    private readonly SkillBench m_bench = new();

    // The first roll out of a hundred with the bench's seed.
    private static int FirstRoll => new RNGContainer(7).Next(100);

    [Theory]
    [InlineData(0, 80)] // a roll that equals the chance passes
    [InlineData(-1, 100)]
    public void An_action_runs_if_the_roll_is_within_its_chance(int offRoll, int health)
    {
        m_bench.Use(Damage(100, $"m_activationChanceList: [{FirstRoll + offRoll}]"));

        Assert.Equal((health, 1), (m_bench.Foe.CurrentHealth, m_bench.Draws));
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("m_activationChanceList: [100]", 0)]
    [InlineData("m_critChanceMod: 1", 3)]
    [InlineData("m_useResist: true, m_activationChanceList: [99]", 4)]
    [InlineData("m_activationChanceList: [50], m_requirementsTID: { '$type': 'RequirementListTemplate', "
        + "m_requirements: [{ '$type': 'SameTeamAsCasterRequirement' }] }", 0)]
    public void Only_uncertain_actions_draw_a_random_number(string fields, int draws)
    {
        m_bench.Use(m_bench.Hero, m_bench.Foes, Damage(100, fields));

        Assert.Equal(draws, m_bench.Draws);
    }

    [Theory]
    [InlineData("aimed-at-allies", 80, 100)]
    [InlineData("aimed-at-foes", 100, 80)]
    public void An_action_may_be_restricted_to_one_side(string requirements, int friend, int foe)
    {
        List<CombatantInstance> targets = [m_bench.Battle.AllCombatants[1], m_bench.Foe];
        foreach (var target in targets)
            m_bench.Use(m_bench.Hero, [target], Damage(100, $"m_requirementsTID: 'skills/requirements/{requirements}'"));

        Assert.Equal([friend, foe], targets.Select(target => target.CurrentHealth));
    }

    [Fact]
    public void An_empty_entry_is_skipped_but_counted()
    {
        var use = m_bench.Use("null", Damage(100), "null");

        Assert.Equal(80, m_bench.Foe.CurrentHealth);
        var args = use.SpawningSkill!.Actions.GenerateArgDict(m_bench.Battle.GameSession, null);
        Assert.All(args.Keys, key => Assert.StartsWith("Action[1]", key));
    }

    [Fact]
    public void The_value_of_a_face_is_added_after_the_critical_bonus()
    {
        m_bench.Set(m_bench.Foe, health: 100, shields: 100);
        var player = m_bench.Begin(m_bench.Hero, [m_bench.Foe], Action("ForcedCrit"), Damage(500));
        var roll = new DieRollOutcomeSet();
        roll.AddOutcome(new DieRollOutcome { Value = 3, IsActiveOutcome = true });
        player.SetRollOutcomes(roll);

        player.ExecuteToEnd();

        Assert.Equal(200 - 153, m_bench.Foe.CurrentHealth);
        Assert.Equal(0, m_bench.Draws);
    }

    [Fact]
    public void A_dodge_is_used_up_and_spares_only_its_holder()
    {
        m_bench.Give(m_bench.Foe, "sidestep", turns: 1);

        var use = m_bench.Use(m_bench.Hero, m_bench.Foes, Damage(100));

        Assert.Equal([100, 80, 80], m_bench.Foes.Select(foe => foe.CurrentHealth));
        Assert.Equal(2, use.DamageRecord!.TotalHitCount);
        Assert.False(m_bench.Foe.Dodge);
    }

    [Fact]
    public void Excess_damage_is_counted_until_an_action_stops_the_count()
    {
        m_bench.Set(m_bench.Foe, health: 5, shields: 4);

        Assert.Equal(11, m_bench.Use(Damage(100)).DamageRecord!.SurplusDamage);
        var stopped = m_bench.Use(m_bench.Hero, [m_bench.Foes[1]], Action("StopSurplusAccumulation"), Damage(900));
        Assert.Equal(0, stopped.DamageRecord!.SurplusDamage);
    }

    [Theory]
    [InlineData(new[] { 100, 51, 0 }, 50)]
    [InlineData(new[] { 3, 0 }, 2)]
    public void A_health_link_leaves_the_rounded_average(int[] health, int shared)
    {
        var linked = m_bench.Foes[..health.Length];
        foreach (var (fighter, has) in linked.Zip(health))
            m_bench.Set(fighter, has);

        m_bench.Use(m_bench.Hero, linked, Action("HealthLink"));

        Assert.All(linked, fighter => Assert.Equal(shared, fighter.CurrentHealth));
    }

    [Theory]
    [InlineData("StealShield", 4)] // 1.5 and 1.5 are rounded each by itself
    [InlineData("ConvertDamageToCasterShield", 20)] // and 8.5 of health twice
    public void Shields_are_stolen_target_by_target(string kind, int gained)
    {
        var two = m_bench.Foes[..2];
        two.ForEach(foe => m_bench.Set(foe, health: 100, shields: 3));

        m_bench.Use(m_bench.Hero, two, Damage(100), Action(kind, "m_stealPercentList: [0.5]"));

        Assert.Equal(gained, m_bench.Hero.TotalShields);
    }

    [Fact]
    public void Stealing_initiative_gains_only_what_the_target_had()
    {
        m_bench.Foe.ApplyInitiative(12, null);

        m_bench.Use(Action("InitiativeSteal", "m_initStealPercList: [0.3]"));

        Assert.Equal((12, 0), (m_bench.Hero.CurrentInitiative, m_bench.Foe.CurrentInitiative));
    }

    [Theory]
    [InlineData(false, 30, 25)] // only the newer of two changes is remembered
    [InlineData(true, 25, 20)]
    public void A_changed_stat_is_restored(bool recalculate, float changed, float undone)
    {
        var use = m_bench.Use(Action("ModifyStatSkillOverrideAction",
            $"m_statTID: 'stats/attack', m_percentage: 0.25, m_recalculateOnExecution: {(recalculate ? "true" : "false")}"));
        float Attack() => TargetingUtils.GetStatValue(m_bench.Foe, TestContent.Id("stats/attack"));

        use.Actions[0].Execute(use);
        Assert.Equal(changed, Attack());
        use.Invert();
        Assert.Equal(undone, Attack());
    }

    [Theory]
    [InlineData(100, 95, 80)]
    [InlineData(0, 100, 100)] // there was no damage
    public void Spines_react_to_an_attack_but_not_to_other_spines(int force, int hero, int foe)
    {
        m_bench.Give(m_bench.Foe, "spines");
        m_bench.Give(m_bench.Hero, "spines");

        m_bench.Use(Damage(force));

        Assert.Equal((hero, foe), (m_bench.Hero.CurrentHealth, m_bench.Foe.CurrentHealth));
    }

    [Fact]
    public void Two_fighters_who_cannot_die_stop_passing_a_hit_to_each_other()
    {
        var mirror = m_bench.Read<AugmentTemplate>(
            $"{{ m_augmentActions: [{{ '$type': 'OnDamageReceivedAugmentAction', m_actions: [{Action("RedirectDamage")}] }}] }}");
        foreach (var fighter in new[] { m_bench.Hero, m_bench.Foe })
        {
            fighter.BlockDeath = true;
            fighter.ApplyAugment(fighter, mirror, 9);
        }

        m_bench.Use(Damage(100));

        Assert.True(m_bench.Hero is { IsAlive: true, HasTakenHitForOtherCombatant: true });
    }

    [Fact]
    public void A_hit_redirected_to_an_ally_is_still_credited_to_the_attacker()
    {
        m_bench.Read<SkillTemplate>($"{{ m_primaryTargetRuleTID: 'targeting/ally-in-the-open', m_actions: [{Action("RedirectDamage")}] }}", "test/after-you");
        m_bench.Battle.RegisterRune(m_bench.Read<RuneTemplate>(
            "{ m_runeTrigger: { $type: 'KillingBlowInterruptionTrigger' }, m_skillTID: 'test/after-you' }"));
        m_bench.Set(m_bench.Foe, health: 5);

        m_bench.Use(Damage(100));

        Assert.Equal((5, 20, 0), (m_bench.Foe.CurrentHealth, m_bench.Hero.Statistics!.DamageDealt, m_bench.Foe.Statistics!.DamageDealt));
    }

    [Fact]
    public void The_rune_of_a_fighter_lasts_until_its_death_and_is_then_undone()
    {
        m_bench.Read<SkillTemplate>($"{{ m_actions: [{Action("SetStunned", ON_CASTER)}] }}", "test/hush");
        m_bench.Read<RuneTemplate>("{ m_runeTrigger: { $type: 'TurnEndTrigger' }, m_skillTID: 'test/hush' }", "test/hushing");
        foreach (var carrier in new[] { m_bench.Hero, m_bench.Foe, m_bench.Foes[1] })
            m_bench.Use(carrier, [], Action("AddCombatantRune", "m_enemyRuneTID: 'test/hushing'"));
        Assert.Equal(2, m_bench.Battle.GetAllRunes(includeCombatantRunes: true).Count());

        m_bench.Battle.ActivateRuneTrigger<TurnEndTrigger>(m_bench.Hero);

        m_bench.Battle.KillCombatant(m_bench.Foe);
        Assert.True(m_bench.Hero.IsStunned);
        m_bench.Battle.KillCombatant(m_bench.Foes[1]);
        Assert.False(m_bench.Hero.IsStunned);
        Assert.False(m_bench.Battle.ActivateRuneTrigger<TurnEndTrigger>(m_bench.Hero));
    }

    [Fact]
    public void The_summary_counts_attacks_and_heals_in_full_and_stolen_amounts_as_far_as_they_existed()
    {
        m_bench.Set(m_bench.Foe, health: 5, shields: 4);
        m_bench.Set(m_bench.Foes[1], health: 97);

        m_bench.Use(Damage(100));
        m_bench.Use(m_bench.Hero, m_bench.Foes, Action("Heal", "m_statTID: 'stats/attack', m_scalarList: [100]"));

        Assert.Equal((20 - 4, 20 * 3), (m_bench.Hero.Statistics!.DamageDealt, m_bench.Hero.Statistics.HealGiven));
        Assert.Equal(9, m_bench.Foe.Statistics!.DamageTaken);
    }

    [Fact]
    public void A_detonation_ignores_shields()
    {
        m_bench.Set(m_bench.Foe, health: 40, shields: 25);

        m_bench.Use(Action("Detonate"));

        Assert.Equal((0, DamageSourceType.Detonate), (m_bench.Foe.CurrentHealth, m_bench.Foe.LastDamageSourceType));
    }

    [Theory]
    [InlineData(true, "m_minSummoned: 2, m_maxSummoned: 2", 2, 1)] // two free places: one draw shuffles them
    [InlineData(true, "m_minSummoned: 1, m_maxSummoned: 9", 1, 2)] // the upper bound is never reached
    [InlineData(false, "m_minSummoned: 1, m_maxSummoned: 9", 0, 2)] // a hero draws the same numbers, but summons nobody
    public void Only_enemies_summon(bool byEnemy, string counts, int summoned, int draws)
    {
        m_bench.Use(byEnemy ? m_bench.Foe : m_bench.Hero, [], Action("Summon", $"m_combatantTID: 'enemies/lint', {counts}"));

        Assert.Equal((6 + summoned, draws), (m_bench.Battle.AllCombatants.Count, m_bench.Draws));
    }

    [Fact]
    public void An_effect_without_a_caster_acts_only_on_its_other_targets()
    {
        var effect = m_bench.Read<AugmentTemplate>($"{{ m_augmentActions: [{{ '$type': 'OnApplyAugmentAction', m_actions: ["
            + $"{Action("SetStunned", "m_actionTargets: 'Caster, PrimaryTargets'")}, "
            + $"{Damage(100, ON_CASTER)}, {Action("Heal", ON_CASTER)}] }}] }}");

        m_bench.Foe.ApplyAugment(null, effect, 1);

        Assert.True(m_bench.Foe.IsStunned);
    }

    /// <summary>One of the caster's two friends has fallen, and one of the three foes burns.</summary>
    [Theory]
    [InlineData("AllyCountRequirement", "m_targets: 'Caster', m_operatorType: 'OPERATOR_EQUALS', m_numericValue: 1", true)]
    [InlineData("TargetCountWithAugmentDescriptorRequirement",
        "m_targets: 'PrimaryTargets', m_descriptorTID: 'augments/burn', m_operatorType: 'OPERATOR_EQUALS', m_numericValue: 1", true)]
    [InlineData("HasAugmentWithDescriptorRequirement", "m_targets: 'PrimaryTargets', m_descriptorTID: 'augments/burn'", true)]
    [InlineData("HasAugmentWithDescriptorRequirement",
        "m_targets: 'PrimaryTargets', m_descriptorTID: 'augments/burn', m_checkAgainst: 'All'", false)]
    public void An_action_counts_fighters_as_its_requirement_says(string kind, string fields, bool acts)
    {
        m_bench.Battle.KillCombatant(m_bench.Battle.AllCombatants[1]);
        m_bench.Give(m_bench.Foe, "burn");

        m_bench.Use(m_bench.Hero, m_bench.Foes, Damage(
            100, $"m_requirementsTID: {{ '$type': 'RequirementListTemplate', m_requirements: [{{ '$type': '{kind}', {fields} }}] }}"));

        Assert.Equal(acts, m_bench.Foes[2].CurrentHealth < 100);
    }

    [Fact]
    public void A_counterattack_is_rolled_again_for_lost_shields_but_never_for_effects_or_allies()
    {
        var record = new SkillDamageRecord();
        var ally = m_bench.Battle.AllCombatants[1];
        foreach (var fighter in m_bench.Battle.AllCombatants)
            fighter.StatsContainer!.AddStatModification(
                new StatModification(TestContent.Id("stats/counter"), 0.001f, StatModification.Source.Other));
        record.AddHealthDamage(m_bench.Foe, DamageSourceType.Combatant, 5, 0);
        record.AddShieldsDamage(m_bench.Foe, DamageSourceType.Combatant, 5);
        record.AddHealthDamage(m_bench.Foes[1], DamageSourceType.Augment, 5, 0);
        record.AddHealthDamage(ally, DamageSourceType.Combatant, 5, 0);

        record.BuildCounterCombatantList([], m_bench.Hero, m_bench.Battle.RNG);

        Assert.Equal(2, m_bench.Draws);
    }
}
