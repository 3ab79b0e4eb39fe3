namespace MORV.Client;

/// <summary>The details of an amulet: its faction, its three bonuses, and its enchantment in the slot that fits the amulet's level.</summary>
public sealed partial class AmuletDetailsPanel : WearableDetailsPanel
{
    [FromLayout] private readonly DescriptorVisual? m_factionVisual;
    [FromLayout] private readonly AmuletBonusEntry? m_factionBonusEntry, m_classBonusEntry, m_elementBonusEntry;

    protected override string InvItemUIMarker => "AmuletDetails";
    protected override LocalizationText RefusalText => Session.LocSettings.CantEquipDueToFactionMismatch;

    public override void Initialize(
        InventoryItemEntry.EntryInitData? slotEntry, CombatantInstance? combatant = null,
        int overrideSlotIndex = MORVConsts.INVALID_INDEX, ISlotInfo? overrideSlotInfo = null, int overrideSkillTID = tid.NULL,
        List<int>? overrideStatOrder = null, bool isUpgradePanel = false)
    {
        HideSlotInfo();
        base.Initialize(slotEntry, combatant, overrideStatOrder: overrideStatOrder, isUpgradePanel: isUpgradePanel);
    }

    public override void Refresh()
    {
        base.Refresh();
        // This panel shows the enchantment in a slot of its own.
        (ItemEntry as GearEntry)?.HideEnchantmentEntry();
        m_downgradePower?.Owner.IsActive = false;
        m_substatsText?.Owner.IsActive = false;
        m_slotUpgradeAnchor?.IsActive = false;
        RefreshFactionDescriptor();
        RefreshEnchantmentSlot();
        RefreshBonusEntries();
    }

    public override void OnUpgradeBtnClicked() => AmuletUpgradeUI.OpenUI(SlotEntry);

    public override void OnViewBtnClicked() => AmuletUpgradeUI.OpenUI(SlotEntry);

    public void RefreshFactionDescriptor()
    {
        if (SlotEntry?.ItemTemplate is { } template)
            m_factionVisual?.Initialize(Session.GameSettings.GetFactionDescriptor(template.Descriptors));
    }

    public void RefreshBonusEntries()
    {
        if (Item is not { AmuletData: { } amulet } item)
            return;
        var settings = Session.GameSettings;
        // Class and element are random for each amulet, so only the faction is known of one that nobody owns yet.
        Fill(m_factionBonusEntry, settings.IsFactionDescriptor, isKnown: true);
        Fill(m_classBonusEntry, settings.IsCombatClassDescriptor, item.Instanced);
        Fill(m_elementBonusEntry, settings.IsElementDescriptor, item.Instanced);

        void Fill(AmuletBonusEntry? row, Predicate<int> isDescriptor, bool isKnown)
        {
            var bonus = isKnown ? amulet.GetMatchingBonus(isDescriptor) : null;
            row?.Owner.IsActive = bonus is not null;
            row?.Initialize(bonus, item.Progress, Combatant?.Template?.DescriptorTIDs);
        }
    }

    protected override bool IsFor(InventoryItemTemplate? template) => template?.m_subType is AmuletGearTypeComponent;
}
