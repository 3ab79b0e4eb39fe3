namespace MORV.Shared;

// Warnings and confirmations of the inventory.
public sealed partial class LocSettings
{
    public LocalizationText m_cantEquipDueToTypeMismatch = new();
    public LocalizationText m_cantEquipDueToClassMismatch = new();
    public LocalizationText m_cantEquipDueToFactionMismatch = new();
    public LocalizationText m_cantEquipDueToNoDieSlotSelected = new();
    public LocalizationText m_cantEquipDueToDieTypeMismatch = new();
    public LocalizationText m_cantEquipEnchantmentNothingSelected = new();
    public LocalizationText m_cantEquipEnchantmentAlreadyEquipped = new();
    public LocalizationText m_cantEquipEnchantmentTooRare = new();
    public LocalizationText m_confirmUnequipFromOtherPrompt = new();
    public LocalizationText m_cantDestroyLockedItem = new();
    public LocalizationText m_inventoryToolTipText = new();
    public LocalizationText m_unlockItemText = new();
    public LocalizationText m_inventoryFullText = new();

    // With the number of items as the parameter AMT.
    public LocalizationText m_sellItemsText = new();
    public LocalizationText m_sellEquippedItemsText = new();
}
