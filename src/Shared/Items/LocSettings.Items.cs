namespace MORV.Shared;

// Warnings and confirmations of the inventory.
public sealed partial class LocSettings
{
    private readonly LocalizationText m_cantEquipDueToTypeMismatch = new();
    private readonly LocalizationText m_cantEquipDueToClassMismatch = new();
    private readonly LocalizationText m_cantEquipDueToFactionMismatch = new();
    private readonly LocalizationText m_cantEquipDueToNoDieSlotSelected = new();
    private readonly LocalizationText m_cantEquipDueToDieTypeMismatch = new();
    private readonly LocalizationText m_cantEquipEnchantmentNothingSelected = new();
    private readonly LocalizationText m_cantEquipEnchantmentAlreadyEquipped = new();
    private readonly LocalizationText m_cantEquipEnchantmentTooRare = new();
    private readonly LocalizationText m_confirmUnequipFromOtherPrompt = new();
    private readonly LocalizationText m_cantDestroyLockedItem = new();
    private readonly LocalizationText m_inventoryToolTipText = new();
    private readonly LocalizationText m_unlockItemText = new();
    private readonly LocalizationText m_inventoryFullText = new();

    // With the number of items as the parameter AMT.
    private readonly LocalizationText m_sellItemsText = new();
    private readonly LocalizationText m_sellEquippedItemsText = new();

    public LocalizationText CantEquipDueToTypeMismatch => m_cantEquipDueToTypeMismatch;
    public LocalizationText CantEquipDueToClassMismatch => m_cantEquipDueToClassMismatch;
    public LocalizationText CantEquipDueToFactionMismatch => m_cantEquipDueToFactionMismatch;
    public LocalizationText CantEquipDueToNoDieSlotSelected => m_cantEquipDueToNoDieSlotSelected;
    public LocalizationText CantEquipDueToDieTypeMismatch => m_cantEquipDueToDieTypeMismatch;
    public LocalizationText CantEquipEnchantmentNothingSelected => m_cantEquipEnchantmentNothingSelected;
    public LocalizationText CantEquipEnchantmentAlreadyEquipped => m_cantEquipEnchantmentAlreadyEquipped;
    public LocalizationText CantEquipEnchantmentTooRare => m_cantEquipEnchantmentTooRare;
    public LocalizationText ConfirmUnequipFromOtherPrompt => m_confirmUnequipFromOtherPrompt;
    public LocalizationText CantDestroyLockedItem => m_cantDestroyLockedItem;
    public LocalizationText InventoryToolTipText => m_inventoryToolTipText;
    public LocalizationText UnlockItemText => m_unlockItemText;
    public LocalizationText InventoryFullText => m_inventoryFullText;
    public LocalizationText SellItemsText => m_sellItemsText;
    public LocalizationText SellEquippedItemsText => m_sellEquippedItemsText;
}
