namespace MORV.Tests;

public sealed class GearTests
{
    private static readonly InventoryItemTemplate sm_mace =
        TestContent.Library.Get<InventoryItemTemplate>("gear/rare/candlemakers-mace");

    private readonly TestTemplates m_templates = new(TestContent.Library);
    private readonly GameSession m_session;

    public GearTests() => m_session = new(m_templates.Loader, new TestClock()) { RNG = new(1) };

    [Theory]
    [InlineData("attack", null, 10, 0, 10.8, 27)]
    [InlineData("attack", null, 10, 2, 14.04, 35)]
    [InlineData("attack", null, 99, 99, 39.84, 100)] // beyond the tables, their last entries count
    [InlineData("health", new[] { 0.25f, 1 }, 0, 0, 23.5, 9)]
    [InlineData("health", new float[0], 0, 0, 0, 0)] // still locked
    [InlineData("counter", null, 0, 0, 0, 0)] // gear can't have this stat
    public void A_bonus_is_worth_what_the_tables_say(string stat, float[]? rolls, int level, int rank, float value, int power)
    {
        var piece = new ItemSaveData(sm_mace.TID, "", new(0, level, rank, 0),
            [new(TestContent.Id($"stats/{stat}"), primary: rolls is null, rolls)]);

        Assert.Equal(value, ItemInstance.Create(sm_mace, -1, 0, piece, null, m_session)
            .StatModifications.Sum(mod => mod.Modification), 0.001);
        Assert.Equal(power, sm_mace.GetPowerRating(piece, m_session));
    }

    [Theory]
    [InlineData(4, "0011")]
    [InlineData(5, "0111")]
    [InlineData(10, "1111")]
    [InlineData(15, "1112")]
    public void Milestones_open_the_secondary_stats_of_rare_gear_and_then_strengthen_them(int level, string upgrades)
    {
        var piece = ItemSaveData.CreateItemSaveData(sm_mace, m_session);
        while (piece.Progress.m_level < level)
        {
            piece.Progress.m_level++;
            sm_mace.ProgressionAdvanced(piece, ProgressionType.Level, m_session, m_session.RNG);
        }

        Assert.Equal(upgrades, string.Concat(piece.StatBonuses.Where(bonus => !bonus.Primary).Select(bonus => bonus.UpgradeCount)
            .Order()));
        Assert.Equal(5, piece.StatBonuses.DistinctBy(bonus => bonus.StatTID).Count());
    }

    [Fact]
    public void An_item_survives_serialization_and_omits_empty_fields()
    {
        var piece = ItemSaveData.CreateItemSaveData(sm_mace, m_session);
        piece.Locked = true;
        piece.EquippedToCombatant = "hero";

        Assert.Equal(SerializerBridge.ToJson(piece), SerializerBridge.ToJson(piece.DeepCopy()));
        Assert.Equal("""{"m_inventoryID":"a","m_itemTID":-5,"m_locked":false}""", SerializerBridge.ToJson(new ItemSaveData(-5, "a")));
        Assert.False(new ItemSaveData(-5, "a").DeepCopy().IsEquipped);
    }

    [Theory]
    [InlineData("health", true)]
    [InlineData("counter", false)] // this one has no range, so the bonus before it isn't converted either
    public void Old_bonuses_convert_all_or_none(string stat, bool converts)
    {
        var settings = m_templates.Read<GameSettings>("""
            { "$like": "settings/game", "id": 1, "m_oldGearSecondaryStatValues": { "$type": "GearStatValuesTemplate" } }
            """);
        m_session.UseSettings(settings);
        var piece = SerializerBridge.FromJson<ItemSaveData>($$"""
            { "m_statBonuses": [{ "m_statTID": 1, "m_primary": true },
                { "m_statTID": {{TestContent.Id($"stats/{stat}")}}, "m_secondaryStatValue": 22, "m_upgradeCount": 2 }] }
            """)!;

        Assert.Equal(converts, piece.CheckForStatBonusUpdate(m_session));
        Assert.False(piece.CheckForStatBonusUpdate(m_session));
        Assert.Equal(converts ? [[], [0.5f, 0.5f]] : [], piece.StatBonuses.Select(bonus => bonus.RolledValues));
        Assert.Equal(!converts, SerializerBridge.ToJson(piece).Contains("m_upgradeCount"));
    }
}
