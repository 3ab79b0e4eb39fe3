namespace MORV.Tests;

/// <summary>Products of the real content that tests use, and a way to add products for a test.</summary>
public static class TestSKUs
{
    public const string AMBER = AccountingHelpers.GEMS_CURRENCY;
    public const string GOLD = AccountingHelpers.GOLD_CURRENCY;
    public const string THROWS = AccountingHelpers.DICEROLLS_CURRENCY;
    public const string TALES = "ZL-MORV2-BASIC-4";
    public const string BROTH = "ZL-MORV2-BASIC-5";
    public const string CELLAR_KEYS = "ZL-MORV2-BASIC-91";
    public const string PENNANTS = "ZL-MORV2-BASIC-94";
    public const string MAUDS_CLIPPINGS = "ZL-MORV2-SHARD-MAUD";
    public const string PLAIN_MACE = "ZL-MORV2-GEAR-CANDLE-MACE-COMMON";
    public const string RARE_MACE = "ZL-MORV2-GEAR-CANDLE-MACE-RARE";
    public const string PLAIN_KNIFE = "ZL-MORV2-GEAR-CANDLE-KNIFE-COMMON";
    public const string WOODEN_BOX = "ZL-MORV2-BOX-WOODEN";
    public const string GOLD_BOX = "ZL-MORV2-BOX-GOLD";

    /// <summary>Adds creators, which take precedence over the real ones.</summary>
    public static TestTemplates WithSKUs(this TestTemplates templates, params ItemCreator[] creators)
    {
        var real = TestContent.Loader.Require<ItemFactory>(ItemFactory.ROOT_TID);
        templates.Add(new ItemFactory(creators) { m_includeTIDs = real.m_includeTIDs }, ItemFactory.ROOT_TID);
        return templates;
    }
}
