namespace MORV.Tests;

public sealed class AmuletTests
{
    private readonly GameSession m_session = TestPlayer.New().Session;

    [Theory]
    [InlineData(3, 1)]
    [InlineData(4, 2)]
    [InlineData(9, 3)]
    public void Bonuses_are_unlocked_by_level_and_at_least_one_hero_can_use_all_of_them(int level, int open)
    {
        var locket = NewLocket();
        locket.Progress.m_level = level;

        var counts = TestContent.Library.All<CombatantTemplate>("heroes")
            .Select(hero => locket.GetAmuletBonusTalentTIDs(hero.DescriptorTIDs, m_session, appliedTalentsOnly: true)!.Count).ToList();

        Assert.Equal((0, open), (counts.Min(), counts.Max()));
        Assert.Equal(3, locket.GetAmuletBonusTalentTIDs([], m_session, appliedTalentsOnly: false)!.Count);
    }

    [Fact]
    public void Each_level_of_an_amulet_improves_a_hero_of_its_faction()
    {
        foreach (var template in TestContent.Library.All<InventoryItemTemplate>("lockets").Where(item => item.m_subType is AmuletGearTypeComponent))
        {
            var locket = new PlayerChanges(m_session).AddItem(template, Roster.SOURCE);
            var faction = m_session.GameSettings.GetFactionDescriptor(template.Descriptors);
            var hero = TestContent.Library.All<CombatantTemplate>("heroes").First(hero => hero.DescriptorTIDs.Contains(faction));
            var wearer = hero.CreateCombatant(m_session);
            var last = (Gain: 0f, Power: 0);
            for (var level = 0; level < 30; level++)
            {
                locket.Progress.m_level = level;
                var mods = ((GearTypeComponent)template.m_subType!).GetStatModifications(locket, m_session, owner: wearer);
                var now = (Gain: mods[0].Modification, Power: template.GetPowerRating(locket, m_session));

                Assert.True(now.Gain > last.Gain && now.Power > last.Power, $"{template.ContentPath} at level {level + 1}: {last}, {now}");
                last = now;
            }
        }
    }

    [Fact]
    public void An_enchantment_serves_any_wearer_and_adds_exactly_its_power()
    {
        var locket = NewLocket();
        var ribbon = TestContent.Library.Get<InventoryItemTemplate>("ribbons/white-ribbon");
        var template = locket.GetTemplate(m_session.Loader)!;
        var before = template.GetPowerRating(locket, m_session);

        locket.AmuletData!.m_enchantmentTID = ribbon.TID;

        Assert.Equal(before + ribbon.GetPowerRating(null, m_session), template.GetPowerRating(locket, m_session));
        var stranger = TestContent.Library.Get<CombatantTemplate>("heroes/button").CreateCombatant(m_session);
        var mod = Assert.Single(((GearTypeComponent)template.m_subType!).GetStatModifications(locket, m_session, owner: stranger));
        Assert.Equal((TestContent.Id("stats/speed"), StatModification.Source.Amulet), (mod.StatTID, mod.ModificationSource));

        // The enchantment counts only once for the wearer, although it is also a talent.
        var hero = m_session.Combatants.First();
        hero.m_equippedItems = [locket.InventoryID];
        var speed = new[] { null, locket }.Select(worn =>
            CombatantInstance.CreateUICombatant(m_session, hero, inventory: worn is null ? [] : [worn])!.StatsContainer!.GetStatValue(mod.StatTID)).ToList();
        Assert.Equal(speed[0] + mod.Modification, speed[1]);
    }

    [Fact]
    public void The_power_of_an_enchantment_is_the_same_in_every_amulet()
    {
        var templates = new TestTemplates(TestContent.Library);
        var growing = templates.Add(new InventoryItemTemplate
        {
            m_subType = new EnchantmentTypeComponent { m_talentTID = TestContent.Id("talents/lockets/human") },
        });
        var session = TestPlayer.New(templates).Session;
        var locket = NewLocket(session);
        locket.Progress.m_level = 20;
        int PowerWith(int enchantmentTID)
        {
            locket.AmuletData!.m_enchantmentTID = enchantmentTID;
            return locket.GetTemplate(session.Loader)!.GetPowerRating(locket, session);
        }

        Assert.Equal(growing.GetPowerRating(null, session), PowerWith(growing.TID) - PowerWith(0));
    }

    private ItemSaveData NewLocket(GameSession? session = null) =>
        new PlayerChanges(session ?? m_session).AddItem(TestContent.Library.Get<InventoryItemTemplate>("lockets/lit-window"), Roster.SOURCE);
}
