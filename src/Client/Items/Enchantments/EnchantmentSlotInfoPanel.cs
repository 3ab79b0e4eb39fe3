namespace MORV.Client;

/// <summary>Tells what hangs in an enchantment slot, on the card of its rarity.</summary>
public sealed class EnchantmentSlotInfoPanel : Component
{
    private readonly List<EnchantmentInfoEntry> m_infoEntries = [];

    private EnchantmentInfoEntry? m_activeInfoEntry;

    public void Refresh(InventoryItemTemplate? enchantmentTemplate)
    {
        m_activeInfoEntry = EnchantmentInfoEntry.FindEntryOfCorrectRarity(m_infoEntries, enchantmentTemplate);
        m_activeInfoEntry?.Refresh(enchantmentTemplate, showBalance: false, showFindMore: false);
    }
}
