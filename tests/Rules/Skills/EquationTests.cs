namespace MORV.Tests;

public sealed class EquationTests
{
    private readonly SkillBench m_bench = new();

    /// <summary>
    /// The plain amount is 20. The caster has 40 of 100 health and 50 shields; the target 90 and 30, seven good effects and two
    /// poisons.
    /// </summary>
    [Theory]
    [InlineData(typeof(Damage_BuffsMultiEquation), 160)]
    [InlineData(typeof(Damage_BuffsMultiClamp5Equation), 120)]
    [InlineData(typeof(Damage_BuffsMulti40PercClamp5Equation), 60)]
    [InlineData(typeof(Damage_MinusBuffsMulti5PercClamp8Equation), 13)]
    [InlineData(typeof(Damage_DebuffsMulti40PercEquation), 36)]
    [InlineData(typeof(Damage_TargetPoisonMultiEquation), 60)]
    [InlineData(typeof(Damage_TargetBombsMultiEquation), 20)]
    [InlineData(typeof(Damage_CasterHPPercentMultEquation), 8)]
    [InlineData(typeof(Damage_OnePlusCasterHPLostPercMultEquation), 32)]
    [InlineData(typeof(Damage_OnePlusCasterHPLostPerc50CapMultEquation), 30)]
    [InlineData(typeof(Damage_CasterShields40Equation), 40)]
    [InlineData(typeof(Damage_Mult1PlusCasterShieldPercEquation), 30)]
    [InlineData(typeof(Damage_TargetHP100Equation), 120)]
    [InlineData(typeof(Heal_DebuffsMultiEquation), 60)]
    [InlineData(typeof(TargetShield30PercEquation), 9)]
    [InlineData(typeof(CasterTargetHealthDifference50PercEquation), 25)]
    [InlineData(typeof(PerDebuff05PercEquation), 1.1)]
    [InlineData(typeof(MinusTargetBuffCountTimes5Max40PercEquation), 0.6)]
    public void An_equation_gives_what_its_name_says(Type equation, float value)
    {
        m_bench.Set(m_bench.Hero, health: 40, shields: 50);
        m_bench.Set(m_bench.Foe, health: 90, shields: 30);
        m_bench.Give(m_bench.Foe, "mildew", times: 2);
        foreach (var effect in (string[])["bold", "swift", "sharp", "mend", "guard", "spines", "answer"])
            m_bench.Give(m_bench.Foe, effect);

        Assert.Equal(value, Value(equation), precision: 4);
    }

    [Theory]
    [InlineData(typeof(TargetHP100PercEquation), 2100)]
    [InlineData(typeof(TargetHP100PercHealthCapEquation), 100)]
    [InlineData(typeof(TargetHP100PercHealthUnadjustedCapEquation), 1000)]
    [InlineData(typeof(Damage_TargetHP5CapEquation), 100)]
    public void Damage_by_a_share_of_the_target_health_is_capped_by_the_caster(Type equation, float value)
    {
        m_bench.Foe.StatsContainer!.AddStatModification(
            new StatModification(TestContent.Id("stats/health"), 2000, StatModification.Source.Other));

        Assert.Equal(value, Value(equation), precision: 3);
    }

    [Fact]
    public void Damage_grows_with_the_effects_that_the_same_skill_use_has_removed()
    {
        m_bench.Give(m_bench.Foe, "burn", times: 2);

        m_bench.Use(SkillBench.Action("RemoveAugment", "m_descriptorTID: 'augments/kinds/debuff', m_removeCountList: [-1]"),
            SkillBench.Damage(100, "m_overrideDamageEquation: { '$type': 'Damage_DebuffsRemovedMulti75PercEquation' }"));

        Assert.Equal(50, m_bench.Foe.CurrentHealth);
    }

    [Theory]
    [InlineData(140, 20, 140)] // below the talent's minimum it does nothing
    [InlineData(150, 20, 170)]
    [InlineData(180, -50, 150)]
    public void A_talent_changes_the_critical_bonus_starting_from_its_minimum(float bonus, float change, float value)
    {
        m_bench.Hero.StatsContainer!.AddStatModification(
            new StatModification(TestContent.Id("stats/crit-damage"), bonus - 150, StatModification.Source.Other));

        var talent = new TalentCritModData { TalentCritDamageMod = change, TalentCritDamageModMinimum = 150 };
        Assert.Equal(value, Value(typeof(CritDamageBonusEquation), talent));
    }

    [Fact]
    public void No_equation_fails_without_fighters_or_health()
    {
        var session = m_bench.Battle.GameSession;
        var nobody = new CombatantInstance(session);
        foreach (var type in typeof(SkillEquationComponent).Assembly.GetTypes().Where(type => !type.IsAbstract))
        {
            if (!type.IsSubclassOf(typeof(SkillEquationComponent)))
                continue;
            var equation = (SkillEquationComponent)Activator.CreateInstance(type)!;
            foreach (var fighter in (CombatantInstance?[])[null, nobody])
                Assert.True(float.IsFinite(equation.GetValue(session, null, fighter, fighter, null, null)), type.Name);
        }
    }

    private float Value(Type equation, EventData? known = null)
    {
        var use = m_bench.Begin(m_bench.Hero, [m_bench.Foe], SkillBench.Damage(100));
        using var lent = new EventDataScope(use.Participant, known);
        return ((SkillEquationComponent)Activator.CreateInstance(equation)!).Evaluate(use.Actions[0], use, m_bench.Foe);
    }
}
