namespace MORV.Tests;

public sealed class TalentTreeTests
{
    [Theory]
    [InlineData(new int[0], new int[0], new[] { 0 })]
    [InlineData(new[] { 0, 1 }, new[] { 0, 1 }, new[] { 2, 3 })]
    [InlineData(new[] { 0, 3 }, new[] { 0 }, new[] { 1, 2 })] // 3 can't be reached
    [InlineData(new[] { 0, 1, 2, 3 }, new[] { 0, 1, 2, 3 }, new int[0])] // the edge back to the root causes no endless loop
    public void Only_the_neighbours_of_owned_nodes_come_next(int[] bought, int[] reached, int[] next)
    {
        int[][] edges = [[1, 2], [3], [3], [0]];
        var tree = new TalentTreeTemplate();
        foreach (var to in edges)
            tree.m_graph.Add(new() { m_directedEdges = [.. to] });
        var hero = new CombatantSaveData { m_talents = [.. bought.Select(node => new TalentSaveData(tree.TID, node))] };
        List<int> owned = [];

        Assert.Equal(next, tree.FindGraphLeafIndices(hero, owned));
        Assert.Equal(reached, owned);
    }

    [Theory]
    [InlineData("cotton", 170, 1, 2)]
    [InlineData("silk", 60, 45, 450)]
    [InlineData("gold", 40, 40, 1200)]
    public void Missing_points_cost_their_share_of_a_whole_tier(string thread, int maximum, int needed, int price)
    {
        var session = TestPlayer.New().Session;
        var tier = TestContent.Library.Get<TalentPointTierDescriptor>($"talents/tiers/{thread}");

        Assert.Equal(maximum, tier.GetPointsNeeded(session, session.Hero("maud-lanternhand")));
        Assert.Equal(price, tier.GetPurchaseCost(session, needed)!.Amount);
    }

    [Fact]
    public void The_point_maximum_counts_a_tier_once_and_a_talent_without_a_tier_for_every_tree()
    {
        var templates = new TestTemplates();
        var tier = templates.Add(new TalentPointTierDescriptor { m_tierTalentLimit = 2 });
        var tiered = templates.Add(new TalentTemplate { m_descriptorTIDs = [tier.TID] });
        var free = templates.Add(new TalentTemplate());
        var tree = templates.Add(new TalentTreeTemplate { m_graph = [Node(tiered, 5), Node(tiered, 5), Node(free, 3)] });
        var settings = new GameSettings().With("m_talentTierDescriptorTIDs", [tier.TID]).With("m_talentTreeTIDs", [tree.TID]);
        settings.With("m_maxNumTalentTreesSelected", 2);
        var session = new GameSession(templates.Loader, new TestClock());
        session.UseSettings(settings);

        Assert.Equal(10 + 6, settings.GetTalentPointMaximum("points", session));

        static TalentTreeTemplate.TalentGraphNode Node(TalentTemplate talent, int cost) =>
            new() { m_talentTID = talent.TID, m_costs = [new("points", cost)] };
    }

    [Fact]
    public void Each_hero_of_the_team_wins_points_up_to_the_maximum()
    {
        var changes = TestPlayer.New().Changes;
        var maud = changes.Session.Combatants[0];
        var pip = changes.Session.Combatants[1];
        var sel = changes.Session.Combatants[2];
        pip.AddTalentPoints(1, 55);
        sel.m_allowedTeamTypeTID = 7;

        new GrantContext(changes, Roster.SOURCE) { Team = changes.Session.BoardTeam }.Grant("ZL-MORV2-THREAD-2", 20);

        Assert.Equal((20, 60, 0), (maud.GetTalentPoints(1), pip.GetTalentPoints(1), sel.GetTalentPoints(1)));
        Assert.Equal(
            [(20, 20), (5, 60)], changes.Answer.CombatantMods!.TalentModifications.Select(mod => (mod.Delta, mod.Balance)));
    }
}
