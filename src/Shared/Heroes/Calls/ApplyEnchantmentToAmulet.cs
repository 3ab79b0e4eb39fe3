namespace MORV.Shared;

/// <summary>Puts an enchantment from storage into an amulet. Any previous enchantment is lost.</summary>
public sealed class ApplyEnchantmentToAmuletRequestMessage
{
    public string AmuletInventoryID { get; set; } = "";
    public string EnchantmentSKU { get; set; } = "";
}
