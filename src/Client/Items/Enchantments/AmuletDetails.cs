namespace MORV.Client;

/// <summary>What an amulet's slot for enchantments holds, and what it takes.</summary>
public static class AmuletDetails
{
    public static InventoryItemTemplate? EnchantmentOf(ItemSaveData? amulet) =>
        Session.Loader.LoadAsset<InventoryItemTemplate>(amulet?.AmuletData?.m_enchantmentTID ?? 0);

    /// <summary>Returns the highest rarity of enchantment that the amulet takes at its level.</summary>
    public static DescriptorTemplate SlotRarityOf(ItemSaveData amulet) =>
        Session.Loader.Require<DescriptorTemplate>(Session.GameSettings.GetEnchantmentRarityForAmuletLevel(amulet.Progress.m_level));
}
