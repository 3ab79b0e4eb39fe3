namespace MORV.Tests;

public sealed class RarityEntryTests
{
    private const string ROWS = """
        { "m_rarityTID": 1, "m_scaledEntryVisual": 10, "m_fixedEntryVisual": 11 }, { "m_rarityTID": 1, "m_scaledEntryVisual": 20 }
        """;

    [Theory]
    [InlineData(ROWS, 1, 10, 11, 10)]
    [InlineData(ROWS, 2, 10, 11, 0)]
    [InlineData($"null, {ROWS}", 1, 10, 11, 10)] // a data sheet that extends a list can leave empty rows
    [InlineData($"null, {ROWS}", 2, 0, 0, 0)]
    [InlineData("", 1, 0, 0, 0)]
    public void Only_descriptors_use_the_first_row_for_a_rarity_that_is_not_listed(
        string rows, int rarity, int scaled, int fixedSize, int enchantment)
    {
        var settings = new TestTemplates().Read<MORVUISettings>(
            $$"""{ "m_rarityIconOverrideEntry": [{{rows}}], "m_rarityEnchantmentEntryPairs": [{{rows}}] }""");

        Assert.Equal((scaled, fixedSize, enchantment), (
            settings.GetIconOverrideScaledEntry(rarity), settings.GetIconOverrideFixedEntry(rarity),
            settings.GetEnchantmentEntryTIDForRarity(rarity)));
    }
}
