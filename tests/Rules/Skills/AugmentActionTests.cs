using static MORV.Tests.SkillBench;

namespace MORV.Tests;

public sealed class AugmentActionTests
{
    private const string BUFFS = "m_descriptorTID: 'augments/kinds/buff'";
    private const string DEBUFFS = "m_descriptorTID: 'augments/kinds/debuff'";

    private readonly SkillBench m_bench = new();

    [Theory]
    [InlineData("Overwrite", 5, 2, new[] { 2 })]
    [InlineData("ChangeDurationMin", 2, 5, new[] { 2 })]
    [InlineData("ChangeDurationMax", 5, 2, new[] { 5 })]
    [InlineData("Stack", 5, 2, new[] { 5, 2 })]
    public void An_effect_is_combined_with_an_equal_one_according_to_its_stacking_rule(string rule, int first, int second, int[] left)
    {
        var stun = m_bench.Read<AugmentTemplate>(
            $"{{ m_stackRule: '{rule}', m_augmentActions: [{{ '$type': 'OnApplyAugmentAction', m_actions: [{Action("SetStunned")}] }}] }}");

        m_bench.Foe.ApplyAugment(m_bench.Hero, stun, first);
        m_bench.Foe.ApplyAugment(m_bench.Hero, stun, second);

        Assert.Equal(left, m_bench.Foe.Augments.Select(augment => augment.RemainingDuration));
        foreach (var augment in m_bench.Foe.Augments.ToList())
        {
            Assert.True(m_bench.Foe.IsStunned);
            m_bench.Foe.RemoveAugment(augment, true, null);
        }
        Assert.False(m_bench.Foe.IsStunned);
    }

    [Theory]
    [InlineData("SetProvoked", "")]
    [InlineData("ApplyAugmentImmunity", "m_descriptorTID: 'augments/slow'")]
    public void A_renewed_effect_lasts_until_the_new_one_ends(string kind, string fields)
    {
        var effect = m_bench.Read<AugmentTemplate>(
            $"{{ m_augmentActions: [{{ '$type': 'OnApplyAugmentAction', m_actions: [{Action(kind, fields)}] }}] }}");
        var slow = m_bench.Battle.GameSession.Loader.Require<AugmentTemplate>(TestContent.Id("augments/slow"));
        bool Lasts() => m_bench.Foe.IsProvoked || m_bench.Foe.CheckAugmentImmunity(slow);

        m_bench.Foe.ApplyAugment(m_bench.Hero, effect, 1);
        m_bench.Foe.ApplyAugment(m_bench.Hero, effect, 1);
        Assert.True(Lasts());
        m_bench.Foe.RemoveAugment(m_bench.Foe.Augments.Single(), true, null);
        Assert.False(Lasts());
    }

    [Theory]
    [InlineData(true, new[] { 0, 2, 0 })]
    [InlineData(false, new[] { 0, 2, 2 })]
    public void Immune_targets_use_up_the_number_of_applications_and_blocking_ones_do_not(bool immune, int[] turns)
    {
        if (immune)
            m_bench.Foe.ApplyAugmentImmunity(TestContent.Id("augments/slow"));
        else
            m_bench.Give(m_bench.Foe, "waxed");

        m_bench.Use(m_bench.Hero, m_bench.Foes, Apply("slow", 2, "m_applyCount: [2]"));

        Assert.Equal(turns, m_bench.Foes.Select(foe => Turns(foe, "slow")));
    }

    [Theory]
    [InlineData("burn", 0)]
    [InlineData("flattened", 2)]
    public void An_effect_ends_with_its_holder_unless_it_outlasts_death(string effect, int turns)
    {
        m_bench.Give(m_bench.Foe, effect);

        m_bench.Battle.KillCombatant(m_bench.Foe);

        Assert.Equal(turns, Turns(m_bench.Foe, effect));
    }

    [Fact]
    public void Immunity_to_an_effect_removes_it_and_prevents_it_from_then_on()
    {
        m_bench.Give(m_bench.Foe, "slow");
        m_bench.Give(m_bench.Foe, "burn");

        m_bench.Foe.ApplyAugmentImmunity(TestContent.Id("augments/slow"));
        m_bench.Give(m_bench.Foe, "slow");

        Assert.Equal((0, 2), (Turns(m_bench.Foe, "slow"), Turns(m_bench.Foe, "burn")));
    }

    [Theory]
    [InlineData("ApplyAugmentRandomly", "m_augmentTID: 'augments/slow', m_turnCountList: [1], m_applyCount: [0]", 2)]
    [InlineData("ApplyAugmentRandomly", "m_augmentTID: 'augments/slow'", 0)]
    [InlineData("ApplyRandomAugment",
        "m_possibleAugments: ['augments/slow', 'augments/thin'], m_turnCountList: [1], m_useResist: true", 6)]
    [InlineData("ChangeRandomAugmentDuration", DEBUFFS + ", m_changeCount: [1], m_durationChange: [1]", 2)]
    [InlineData("TransferRandomAugment", DEBUFFS + ", m_moveCount: [1], m_moveToTargets: 'Caster'", 2 + 1 + 2)]
    public void Random_choices_of_effects_draw_as_many_numbers_as_recorded_battles_expect(string kind, string fields, int draws)
    {
        // Each foe's whole list is shuffled, including effects of other kinds.
        m_bench.Foes.ForEach(foe => m_bench.Give(foe, "blunt"));
        m_bench.Foes.ForEach(foe => m_bench.Give(foe, "bold"));

        m_bench.Use(m_bench.Hero, m_bench.Foes, Action(kind, fields));

        Assert.Equal(draws, m_bench.Draws);
    }

    [Theory]
    [InlineData("TransferAugment", "m_moveToTargets: 'Caster'", 0)]
    [InlineData("SpreadAugment", "m_moveToTargets: 'Caster'", 3)]
    [InlineData("CopyAugment", "m_copyCount: 1, m_copyTargets: 'Caster'", 3)]
    public void A_transferred_effect_keeps_its_duration_and_works_for_its_new_holder(string kind, string fields, int sourceKeeps)
    {
        m_bench.Give(m_bench.Foe, "slow"); // of the other kind
        m_bench.Give(m_bench.Foe, "guard", turns: 3);

        m_bench.Use(Action(kind, $"{BUFFS}, {fields}"));

        Assert.Equal((0, 2), (Turns(m_bench.Hero, "slow"), Turns(m_bench.Foe, "slow")));
        Assert.Equal((3, sourceKeeps), (Turns(m_bench.Hero, "guard"), Turns(m_bench.Foe, "guard")));
        Assert.Equal((true, sourceKeeps > 0), (m_bench.Hero.Protector, m_bench.Foe.Protector));
        Assert.Same(m_bench.Hero.StatsContainer, m_bench.Hero.Augments.Single().TargetData!.GetTargetStats(CombatTargetSelector.Caster));
    }

    [Theory]
    [InlineData("RemoveAugment", "m_removeCountList: [-1]", 100)]
    [InlineData("RemoveAugment", "m_removeCountList: [-1], m_runOnRemoved: true", 64)]
    [InlineData("ChangeAugmentDuration", "m_durationChange: [-3]", 64)]
    public void A_bomb_goes_off_unless_it_is_quietly_taken_away(string kind, string fields, int health)
    {
        m_bench.Give(m_bench.Foe, "fuse");

        m_bench.Use(Action(kind, $"{DEBUFFS}, {fields}"));

        Assert.Equal((health, 0), (m_bench.Foe.CurrentHealth, m_bench.Foe.Augments.Count));
    }

    [Fact]
    public void An_effect_whose_end_takes_all_effects_away_ends_once()
    {
        var last = m_bench.Read<AugmentTemplate>(
            $"{{ m_descriptorTIDs: ['augments/kinds/debuff'], m_augmentActions: [{{ '$type': 'OnRemoveAugmentAction', m_actions: ["
            + $"{Damage(100)}, {Action("RemoveAugment", $"{DEBUFFS}, m_removeCountList: [-1], m_runOnRemoved: true")}] }}] }}");
        m_bench.Foe.ApplyAugment(m_bench.Hero, last, 1);

        m_bench.Foe.RemoveAugment(m_bench.Foe.Augments.Single(), true, null);

        Assert.Equal((80, 0), (m_bench.Foe.CurrentHealth, m_bench.Foe.Augments.Count));
    }

    [Fact]
    public void An_effect_that_is_triggered_early_loses_a_turn_even_when_new()
    {
        m_bench.Give(m_bench.Foe, "burn", turns: 1);
        m_bench.Give(m_bench.Foe, "burn", turns: 2);
        Assert.False(m_bench.Foe.Augments[0].ExecuteOnExecuteActions(bypassNewCheck: false));

        m_bench.Use(Action("ExecuteAugment", DEBUFFS));

        Assert.Equal((90, 1), (m_bench.Foe.CurrentHealth, Turns(m_bench.Foe, "burn")));
    }

    [Fact]
    public void A_sleeping_fighter_woken_by_an_attack_is_awake_and_the_attacker_is_unchanged()
    {
        m_bench.Give(m_bench.Foe, "sleep", turns: 3);
        m_bench.Give(m_bench.Hero, "sleep", turns: 3);

        m_bench.Use(Damage(100));

        Assert.Equal((true, false), (m_bench.Hero.IsAsleep, m_bench.Foe.IsAsleep));
    }

    /// <summary>No attacker pays for it: in their own turn, attackers have no initiative that they could lose.</summary>
    [Fact]
    public void Each_hit_on_a_fighter_with_the_Crackle_effect_gives_initiative()
    {
        m_bench.Give(m_bench.Foe, "static");

        m_bench.Use(Damage(100), Damage(100));

        Assert.Equal(10, m_bench.Foe.CurrentInitiative);
    }

    [Fact]
    public void Describing_an_effect_leaves_no_trace()
    {
        m_bench.Give(m_bench.Foe, "burn");
        var burn = m_bench.Foe.Augments[0];

        var args = burn.GetArgDict();

        Assert.Equal(25f, args["ExecuteSkill.Action[0].param2"]);
        Assert.Contains("ExecuteSkill.Action[0].AMT", args.Keys);
        Assert.Null(burn.Participant.GetDataByType<SkillInstanceEventData>());
    }
}
