namespace MORV.Shared;

/// <summary>Sets an enchantment from storage into an amulet. The one before is lost.</summary>
public sealed class ApplyEnchantmentToAmuletRequestMessage
{
    public string AmuletInventoryID { get; set; } = "";
    public string EnchantmentSKU { get; set; } = "";
}
