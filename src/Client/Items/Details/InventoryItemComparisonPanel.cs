namespace MORV.Client;

/// <summary>What a hero has in a slot against what was picked in the inventory, with the buttons that swap them.</summary>
public sealed class InventoryItemComparisonPanel : Component
{
    private readonly InventoryItemDetailsPanel m_equippedItemDetails = null!, m_replacementItemDetails = null!;
    private readonly ItemTable m_table = null!;
    private readonly Image m_portrait = null!;
    private readonly Label m_heroName = null!, m_unequipCaption = null!;
    private readonly DescriptorVisual m_firstChip = null!, m_secondChip = null!;
    private readonly TooltipArea m_nothingBetterTooltip = null!;
    private readonly Button m_nextSlotButton = null!, m_autoEquipButton = null!, m_unequipButton = null!;
    private readonly ButtonObjects m_equipButton = null!;

    private HeroSlot? m_slot;

    private BagUI Bag => Owner.GetAbove<BagUI>()!;
    private ItemSaveData? Picked => m_replacementItemDetails.Item;

    /// <param name="slot">Null: the hero has no place for what was picked.</param>
    public void Show(CombatantSaveData hero, HeroSlot? slot, ItemSaveData? picked, bool hasOtherSlots)
    {
        var (worn, look) = (slot?.Item, hero.GetTemplate(GameManager.Session.Loader)!.Appearance!);
        bool isDice = slot?.IsForDice ?? picked is { IsDie: true };
        m_slot = slot;
        m_portrait.ApplySprite(look.SpriteTID);
        m_heroName.SetText(look.Name);
        ItemKinds.Show(m_firstChip, m_secondChip, slot?.Descriptors ?? picked?.Template.Descriptors);
        if (slot?.Skill?.Appearance is { } skill)
            m_secondChip.Initialize(skill.SpriteTID, skill.Name);

        m_equippedItemDetails.Initialize(worn, slot is null ? "BAG_NO_PLACE" : "BAG_NOTHING_WORN");
        m_replacementItemDetails.Initialize(picked == worn ? null : picked, "BAG_NOTHING_PICKED");
        m_table.Show(worn, Picked, hero);

        m_nextSlotButton.Owner.IsActive = hasOtherSlots;
        m_autoEquipButton.Owner.IsActive = !isDice;
        m_unequipButton.Owner.IsActive = worn is not null;
        m_unequipCaption.SetText(isDice ? "BAG_TAKE_OUT" : "BAG_TAKE_OFF");
        m_equipButton.Owner.IsActive = Picked is not null;
        m_equipButton.SetInteractable(slot is not null);
        m_equipButton.SetCaption(isDice ? "BAG_PUT_IN" : "BAG_WEAR");
    }

    protected override void OnCreated() => m_equipButton.Initialize(interactable: OnEquipButtonClicked, nonInteractable: OnEquipRefused);

    private void OnEquipButtonClicked() => ItemRequests.Equip(Picked!, m_slot!, () => Bag.SelectItemInInventory(null));

    private void OnEquipRefused() => MessageBox.OK(
        Picked!.IsDie ? Session.LocSettings.m_cantEquipDueToDieTypeMismatch
            : Picked!.AmuletData is null ? Session.LocSettings.m_cantEquipDueToClassMismatch
            : Session.LocSettings.m_cantEquipDueToFactionMismatch,
        icon: "bag");

    private void OnUnequipButtonClicked()
    {
        var worn = m_equippedItemDetails.Item!;
        ItemRequests.Unequip(worn, () => Bag.SelectItemInInventory(worn));
    }

    private void OnAutoEquipClicked() => ItemRequests.AutoEquip(Bag.Hero, m_nothingBetterTooltip);

    private void OnNextSlotClicked() => Bag.SelectNextSlot();

    private void OnCloseButton() => Bag.SelectSlot(null);
}
