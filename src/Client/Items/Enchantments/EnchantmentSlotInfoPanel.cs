namespace MORV.Client;

/// <summary>Describes the enchantment in a slot, on the card for its rarity.</summary>
public sealed class EnchantmentSlotInfoPanel : Component
{
    [FromLayout] private readonly List<EnchantmentInfoEntry> m_infoEntries = [];

    private EnchantmentInfoEntry? m_activeInfoEntry;

    public void Refresh(InventoryItemTemplate? enchantmentTemplate)
    {
        m_activeInfoEntry = EnchantmentInfoEntry.FindEntryOfCorrectRarity(m_infoEntries, enchantmentTemplate);
        m_activeInfoEntry?.Refresh(enchantmentTemplate, showBalance: false, showFindMore: false);
    }
}
