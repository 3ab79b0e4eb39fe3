using Platform.Goals;

namespace MORV.Tests;

public sealed class LootLagoonTests
{
    private readonly GameSession m_session = new(new AssetLoader(TestContent.Library), TimeProvider.System);

    private static LootLagoonActivityTemplate Lagoon => TestContent.Library.Get<LootLagoonActivityTemplate>("activities/pincher-lagoon");

    [Theory]
    [InlineData(-3, 10)]
    [InlineData(0, 10)]
    [InlineData(1, 15)]
    [InlineData(2, 25)]
    [InlineData(7, 25)]
    public void Each_goblin_pays_more_than_the_one_before(int fallen, int amount)
    {
        Assert.Equal(amount, new LootLagoonActivityTemplate { m_lootScalar = [1, 1.5f, 2.5f] }.GetScaledAmount(10, fallen));
        Assert.Equal(10, new LootLagoonActivityTemplate().GetScaledAmount(10, fallen));
    }

    [Theory]
    [InlineData(5, 1.5f, 8)]
    [InlineData(2, 1.25f, 2)]
    public void Halves_are_rounded_to_the_even_number(int amount, float scalar, int scaled) =>
        Assert.Equal(scaled, LootLagoonActivityTemplate.Scale(amount, scalar));

    // The first random numbers of this seed are 2, 0, 0, 1 and 0: a faction, two classes, an element, a class.
    [Theory]
    [InlineData(42, 0, 2, "warrior caster rogue fire saurian")]
    [InlineData(42, 1, 1, "warrior rogue light dwarf human")]
    public void A_seed_always_gives_the_same_requirements(int seed, int leastFactions, int duplicates, string demands)
    {
        var lagoon = new LootLagoonActivityTemplate
        {
            m_partyRequirement = Lagoon.m_partyRequirement, m_partyRequirementCount = 5, m_minFactionRequirements = leastFactions,
            m_partyRequirementDuplicateCount = duplicates,
        };
        var picked = lagoon.PickPartyRequirements(m_session, seed);
        Assert.Equal(picked, lagoon.PickPartyRequirements(m_session, seed));
        Assert.Equal(demands, string.Join(' ', picked.Select(demand => m_session.Loader.Require<DescriptorTemplate>(demand).name)));
    }

    [Fact]
    public void Used_up_requirements_are_not_repeated()
    {
        var lagoon = new LootLagoonActivityTemplate
        {
            m_partyRequirement = [TestContent.Id("descriptors/classes/rogue")], m_partyRequirementCount = 4, m_minClassRequirements = 4,
        };
        Assert.Single(lagoon.PickPartyRequirements(m_session, 1));
    }

    /// <summary>The heroes that the campaign has given by then are enough to meet any demand.</summary>
    [Fact]
    public void Every_player_who_has_unlocked_the_lagoon_can_meet_all_possible_requirements()
    {
        string[] heroes = ["maud-lanternhand", "pip-cinderbrush", "sel-threewater", .. GivenByTheCampaign()];
        var brought = heroes.SelectMany(hero => TestContent.Library.Get<CombatantTemplate>($"heroes/{hero}").DescriptorTIDs).ToHashSet();
        Assert.All(Lagoon.m_partyRequirement, demand => Assert.Contains(demand, brought));
    }

    private IEnumerable<string> GivenByTheCampaign() =>
        from board in m_session.BoardSettings.CampaignBoardTIDs.Take(4).Select(m_session.Loader.Require<BoardTemplate>)
        from reward in board.BoardStorySteps.SelectMany(step => step.QuestList).SelectMany(quest => quest.Rewards)
        from sku in (reward as SKUListGoalReward)?.SKUs ?? []
        let creator = sku.GetCreator(m_session) as HeroCreator
        where creator is not null
        select m_session.Loader.Require<CombatantTemplate>(creator.m_combatantTID).name;
}
