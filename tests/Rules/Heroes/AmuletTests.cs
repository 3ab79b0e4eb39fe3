namespace MORV.Tests;

public sealed class AmuletTests
{
    private readonly GameSession m_session = TestPlayer.New().Session;

    [Theory]
    [InlineData(3, 1)]
    [InlineData(4, 2)]
    [InlineData(9, 3)]
    public void Bonuses_open_with_the_level_and_somebody_can_use_them_all(int level, int open)
    {
        var locket = NewLocket();
        locket.Progress.m_level = level;

        var counts = TestContent.Library.All<CombatantTemplate>("heroes")
            .Select(hero => locket.GetAmuletBonusTalentTIDs(hero.DescriptorTIDs, m_session, appliedTalentsOnly: true)!.Count).ToList();

        Assert.Equal((0, open), (counts.Min(), counts.Max()));
        Assert.Equal(3, locket.GetAmuletBonusTalentTIDs([], m_session, appliedTalentsOnly: false)!.Count);
    }

    [Fact]
    public void An_enchantment_serves_any_wearer_and_adds_exactly_its_power()
    {
        var (locket, ribbon) = (NewLocket(), TestContent.Library.Get<InventoryItemTemplate>("ribbons/white-ribbon"));
        var template = locket.GetTemplate(m_session.Loader)!;
        var before = template.GetPowerRating(locket, m_session);

        locket.AmuletData!.m_enchantmentTID = ribbon.TID;

        Assert.Equal(before + ribbon.GetPowerRating(null, m_session), template.GetPowerRating(locket, m_session));
        var stranger = TestContent.Library.Get<CombatantTemplate>("heroes/button").CreateCombatant(m_session);
        var mod = Assert.Single(((GearTypeComponent)template.m_subType!).GetStatModifications(locket, m_session, owner: stranger));
        Assert.Equal((TestContent.Id("stats/speed"), StatModification.Source.Amulet), (mod.StatTID, mod.ModificationSource));
    }

    private ItemSaveData NewLocket() =>
        new PlayerChanges(m_session).AddItem(TestContent.Library.Get<InventoryItemTemplate>("lockets/lit-window"), Roster.SOURCE);
}
