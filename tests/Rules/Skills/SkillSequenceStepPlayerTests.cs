using static MORV.Tests.SkillBench;

namespace MORV.Tests;

public sealed class SkillSequenceStepPlayerTests
{
    private const string AT_END = "m_executeTiming: 'AtEnd'";

    private readonly SkillBench m_bench = new();

    [Fact]
    public void Timed_actions_are_numbered_before_those_at_the_end_of_a_skill()
    {
        var player = m_bench.Begin(m_bench.Hero, [m_bench.Foe],
            Damage(5, AT_END), Damage(10, "m_executeAtTime: 0.5"), Damage(20, "m_executeAtTime: 0.2"));

        List<string> seen = [];
        for (var result = SkillSequenceStep.StepResult.InProgress; result == SkillSequenceStep.StepResult.InProgress;)
        {
            result = player.Execute();
            seen.Add(string.Concat(Enumerable.Range(0, 3).Where(player.WasActionActivated)));
        }

        Assert.Equal(["", "1", "01", "012"], seen.Distinct());
    }

    [Fact]
    public void Three_actions_at_the_end_of_a_skill_with_times_1_1_0_run_in_reverse_order()
    {
        string After(int index, int time) =>
            Damage(5, $"{AT_END}, m_executeAtTime: {time}, m_requirementsTID: {{ '$type': 'RequirementListTemplate', "
            + $"m_requirements: [{{ '$type': 'ActionIndexActivatedRequirement', m_actionIndex: {index} }}] }}");

        var use = m_bench.Use(After(1, time: 1), After(2, time: 1), Damage(5, AT_END));

        Assert.Equal(3, use.DamageRecord!.TotalHitCount);
    }

    [Fact]
    public void A_new_target_selection_applies_to_the_later_actions()
    {
        m_bench.Use(Damage(100), Action("UpdateTargeting", "m_targetingRuleTID: 'targeting/foes'"), Damage(50));

        Assert.Equal([70, 90, 90], m_bench.Foes.Select(foe => foe.CurrentHealth));
    }

    [Fact]
    public void Undoing_a_sequence_skips_its_empty_steps()
    {
        var use = m_bench.Use(Damage(50));

        new SkillSequenceStepList { null! }.Invert(use);
    }

    [Fact]
    public void A_reused_sequence_player_keeps_no_state()
    {
        var first = m_bench.Use(Action("ForcedCrit"), Action("StopSurplusAccumulation"), Damage(50));
        first.Cleanup();

        var second = m_bench.Begin(m_bench.Hero, [m_bench.Foe], Damage(50));

        Assert.Equal((false, true, false), (second.ForcedCrit, second.AllowSurplusAcculumlation, second.WasActionActivated(0)));
        second.ExecuteToEnd();
        Assert.Equal(100 - 15 - 10, m_bench.Foe.CurrentHealth);
    }

    [Theory]
    [InlineData("", 0, 0)]
    [InlineData("m_cooldownTurnsList: [3, 2]", 1, 0)]
    [InlineData("m_cooldownTurnsList: [3, 2], m_startingCooldown: 'NotCooledDown'", 0, 3)]
    [InlineData("m_cooldownTurnsList: [3, 2], m_startingCooldown: 'NotCooledDown'", 5, 2)] // the last entry serves all higher levels
    public void A_skill_starts_ready_or_on_its_levels_cooldown(string fields, int level, int cooldown)
    {
        var template = m_bench.Read<SkillTemplate>($"{{ {fields} }}");

        var skill = template.CreateCombatantSkillInstance(0, m_bench.Hero, new ProgressionSaveData(0, level, 0, 0), null);

        Assert.Equal(cooldown, skill.CooldownRemaining);
    }
}
