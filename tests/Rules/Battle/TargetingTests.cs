namespace MORV.Tests;

public sealed class TargetingTests
{
    private readonly BattleBuilder m_sides = new BattleBuilder().Hero().Hero().Enemy().Enemy().Enemy().Enemy();
    private readonly CombatInstance m_battle;

    public TargetingTests()
    {
        m_sides.Card.m_enemyProtectionRules.Add(new ProtectionRule { m_positionIndex = 3, m_protectingPositions = [0, 1] });
        m_battle = m_sides.Start();
    }

    [Theory]
    [InlineData("", "0 1 2")]
    [InlineData("0 falls, 1 falls", "2 3")]
    [InlineData("3 is exposed", "0 1 2 3")]
    [InlineData("3 protects, 0 is exposed", "3")]
    [InlineData("0 hides", "1 2")]
    [InlineData("0 hides, 1 hides, 2 hides", "0 1 2")] // with nobody to strike in their place, hiding doesn't help
    public void A_basic_attack_can_target_fighters_who_are_neither_sheltered_nor_hidden(string happenings, string reached)
    {
        m_battle.Hero(1).Protector = true; // protects only its own side
        foreach (var happening in happenings.Split(", ", StringSplitOptions.RemoveEmptyEntries))
        {
            var foe = m_battle.Enemy(happening[0] - '0');
            foe.Exposed = happening.EndsWith("exposed");
            foe.Protector = happening.EndsWith("protects");
            foe.Stealthed = happening.EndsWith("hides");
            if (happening.EndsWith("falls"))
                m_battle.KillCombatant(foe);
        }
        List<CombatantInstance> fighters = [.. m_battle.AllCombatants];

        TestContent.Library.Get<TargetingRule>("targeting/foe")
            .FilterList(m_battle.GameSession, m_battle.Hero(), fighters, new CombatTargetData());

        Assert.Equal(reached, string.Join(' ', fighters.Select(fighter => fighter.PositionIndex)));
    }

    [Theory]
    [InlineData("yes OR no AND no", false)] // from left to right, without precedence
    [InlineData("no AND no OR yes", true)]
    [InlineData("yes OR no AND yes", true)]
    [InlineData("", false)]
    public void Target_filters_are_combined_in_their_order(string condition, bool passes)
    {
        TargetFilterList filters = [.. condition.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Chunk(2).Select(words => new TargetIsAliveFilter().With("m_not", words[0] == "no")
                .With("m_operator", words is [_, "OR"] ? TargetFilter.OperatorType.OR : TargetFilter.OperatorType.AND))];

        Assert.Equal(passes, filters.PassesFilter(m_battle.Hero(), m_battle.Enemy(), null));
    }

    // The first draws of this seed are 0.40, 0.02, 0.62, 0.95, 0.48.
    [Theory]
    [InlineData("SelectTargetBasedOnLowestHealthPolicy", 1, "100 100 100 100", "3", 3)]
    [InlineData("SelectTargetBasedOnLowestHealthPolicy", 1, "90 40 70 80", "1", 0)]
    [InlineData("SelectTargetBasedOnBestHealthPolicy", 2, "70 40 90 80", "2 3", 0)] // in the order of the candidates
    [InlineData("SelectTargetBasedOnBestHealthPolicy", 4, "100 100 100 100", "0 1 2 3", 0)]
    [InlineData("SelectRandomTargetPolicy", -1, "100 100 100 100", "0 1 2 3", 0)]
    [InlineData("SelectRandomTargetPolicy", 1, "100 100 100 100", null, 3)]
    public void A_target_policy_draws_one_random_number_for_each_tie_or_for_each_excluded_candidate(string policy, int count, string health, string? chosen, int draws)
    {
        foreach (var (position, left) in health.Split(' ').Index())
            m_battle.CSRSetCombatantHealth(CombatTeamID.Enemy, position, int.Parse(left));

        var targets = Aim($"m_teamTarget: 'Enemies', m_targetSelectionPolicy: {{ $type: '{policy}', m_count: {count} }}");

        Assert.Equal((chosen ?? targets[..1], draws), (targets, (int)m_battle.RNG.UseCount));
    }

    [Theory]
    [InlineData("Enemies", "2")]
    [InlineData("Allies", "1")] // a healer keeps its choice: whoever provoked it is no candidate
    public void A_provoking_fighter_becomes_the_target_if_the_rule_allows_it(string team, string target)
    {
        m_battle.Hero().SetProvoked(m_battle.Enemy(2), true);

        Assert.Equal(target, Aim($"m_teamTarget: '{team}', m_targetSelectionPolicy: {{ $type: 'AllyFirstTargetPriorityPolicy' }}"));
    }

    [Fact]
    public void The_computer_picks_a_target_by_what_the_skill_does_to_it()
    {
        foreach (var (position, left) in new[] { 90, 40, 70, 80 }.Index())
            m_battle.CSRSetCombatantHealth(CombatTeamID.Enemy, position, left);
        var skill = m_sides.Read<SkillTemplate>("""
            { m_actions: [{ $type: 'DamageSkillAction', m_actionTargets: 'PrimaryTargets', m_statTID: 'stats/attack', m_scalarList: [100] },
              { $type: 'HealSkillAction', m_actionTargets: 'SecondaryTargets', m_statTID: 'stats/healing', m_scalarList: [100] }] }
            """);

        Assert.Equal("1", Aim("m_teamTarget: 'Enemies', m_targetSelectionPolicy: { $type: 'DefaultTargetPriorityPolicy' }", skill));
    }

    [Fact]
    public void The_dice_of_an_attack_hit_the_same_targets()
    {
        var targets = new CombatTargetData(m_battle.Hero());
        targets.SetTargets([m_battle.Enemy(1)], CombatTargetSelector.PrimaryTargets);
        List<CombatantInstance> struck = [];

        TestContent.Library.Get<CombatDieTypeDescriptor>("dice/types/attack").GatherDiceTargets(m_battle, struck, targets, skill: null);

        Assert.Equal([m_battle.Enemy(1)], struck);
    }

    private string Aim(string rule, SkillTemplate? skill = null)
    {
        var targets = new CombatTargetData(m_battle.Hero());
        TargetingUtils.EvaluateTargetRule(skill, m_sides.Read<TargetingRule>($"{{ {rule} }}"), m_battle, targets, primary: true);
        return string.Join(' ', targets.Gather(CombatTargetSelectionFlags.PrimaryTargets).Select(fighter => fighter.PositionIndex));
    }
}
