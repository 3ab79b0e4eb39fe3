namespace MORV.Client;

/// <summary>
/// The tile of a piece of gear or an amulet, or of a slot for it. It also shows where it is worn, by whom, and an amulet's enchantment.
/// </summary>
public sealed class GearEntry : InventoryItemEntry
{
    [FromLayout] private readonly List<DescriptorVisual> m_weightDescriptors = [], m_slotDescriptors = [];
    [FromLayout] private readonly SceneObject? m_enchantmentEntryAnchor;

    private InventoryItemEntry? m_enchantmentEntry;

    public override void Refresh()
    {
        base.Refresh();
        RefreshDescriptors();
        RefreshEnchantmentEntry();
    }

    /// <summary>Shows the item's descriptors. For an empty slot, they say what it takes.</summary>
    public void RefreshDescriptors()
    {
        if (InitData is null)
            return;

        var settings = Session.GameSettings;
        var descriptors = Template?.Descriptors ?? (InitData.SlotInfo as GearSlotInfo)?.SlotDescriptors;
        int weight = settings.GetGearWeightDescriptor(descriptors), slot = settings.GetGearSlotDescriptor(descriptors);
        m_weightDescriptors.ForEach(badge => badge.Initialize(weight));
        m_slotDescriptors.ForEach(badge => badge.Initialize(slot));
    }

    public void RefreshEnchantmentEntry()
    {
        HideEnchantmentEntry();
        if (AmuletDetails.EnchantmentOf(InitData?.SaveData) is not { } enchantment || m_enchantmentEntryAnchor is null)
            return;

        var rarity = Session.GameSettings.GetRarityDescriptor(enchantment.Descriptors);
        m_enchantmentEntry = GetFromPool(MORVUISettings.Instance.GetEnchantmentEntryTIDForRarity(rarity), m_enchantmentEntryAnchor);
        m_enchantmentEntry?.Initialize(
            enchantment.CreateDisplayInfo(-1, BalanceDisplayType.Default), nameof(GearEntry), DefaultClickAction);
    }

    public void HideEnchantmentEntry()
    {
        GameObjectPool.ReleaseToPool(m_enchantmentEntry);
        m_enchantmentEntry = null;
    }

    protected override void SetUpNotification(CombatantSaveData? hero) => ShowAlerts(InitData?.SlotIndex);

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        HideEnchantmentEntry();
    }

    /// <summary>Treats a click on the enchantment as a click on the amulet.</summary>
    private void DefaultClickAction(EntryVisual enchantment) => DefaultClickAction();
}
