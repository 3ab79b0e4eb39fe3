namespace MORV.Client;

/// <summary>
/// The tab with the hero's gear, and with the stats including what the gear adds. A click on a slot lists the gear that could be worn there.
/// </summary>
public sealed class CharacterSheetGearTab : CharacterSheetTab
{
    [FromLayout, TemplateIDField] private readonly int m_slotEntryTID;
    [FromLayout] private readonly EntryListElement m_slotEntries = null!;
    [FromLayout] private readonly GearStatsPanel m_stats = null!;
    [FromLayout] private readonly TooltipArea m_nothingBetterTooltip = null!;
    [FromLayout] private readonly Button m_autoEquipButton = null!, m_unequipAllButton = null!;

    /// <summary>Active if gear that nobody wears would be better for the hero. A tutorial checks this object.</summary>
    [FromLayout] private readonly SceneObject m_somethingBetter = null!;

    private int m_highlightedSlotIndex = MORVConsts.INVALID_INDEX;

    // What was shown at the last refresh.
    private string? m_shownHero;
    private List<string?> m_shownItems = [];

    static CharacterSheetGearTab() => AppStatics.OnReset(() =>
    {
        OnGearShownForCharacter = null;
        OnGearTabDisabled = null;
    });

    /// <summary>Raised at every refresh, before the slots are filled. From then on, the alert badges of the slots are for this hero.</summary>
    public static event Action<CombatantSaveData?>? OnGearShownForCharacter;

    [PublicAPI] public static event Action? OnGearTabDisabled;

    public override HeroSlot? SelectedSlot => HeroSlot.GearOf(Hero.SaveData!).ElementAtOrDefault(m_highlightedSlotIndex);

    /// <summary>The selected slot with its item; null if none is selected.</summary>
    public InventoryItemEntry.EntryInitData? SelectedGearItemEntry => SelectedSlot?.ToEntry();

    /// <summary>The tiles of all slots, in order.</summary>
    public IReadOnlyList<HeroSlotEntry> SlotEntries => m_slotEntries.GetEntryList<HeroSlotEntry>();

    public override void Refresh()
    {
        if (!IsLive)
            return;

        var hero = Hero.SaveData!;
        var slots = HeroSlot.GearOf(hero);
        var changedSlot = FindChangedSlot(hero, slots);
        OnGearShownForCharacter?.Invoke(hero);
        RecreateSlotEntries();
        m_autoEquipButton.Owner.IsActive = !Session.IsTowerMode;
        m_somethingBetter.IsActive = InventoryHelpers.HasMorePowerfulSpareGear(hero, Session, Session.PowerCache);
        m_unequipAllButton.Owner.IsActive = !Session.IsTowerMode && slots.Exists(slot => slot.Item is not null);
        m_stats.Show(Hero);
        SetStatsComparison(null);
        if (changedSlot is not null)
            ItemEntrySelected(changedSlot, forceScrollToInventorySection: false);
    }

    /// <summary>Fills the slots again. The selected one stays selected.</summary>
    public void RecreateSlotEntries()
    {
        m_slotEntries.ClearEntries();
        foreach (var slot in HeroSlot.GearOf(Hero.SaveData!))
            m_slotEntries.AddEntry<HeroSlotEntry>(m_slotEntryTID)!.Initialize(slot, clicked => ItemEntrySelected(clicked));
        SetSlotHighlighted(m_highlightedSlotIndex);
    }

    public override void Select(HeroSlot? slot) => SetSlotHighlighted(slot?.SlotIndex ?? MORVConsts.INVALID_INDEX);

    public void ResetCurrentSelect() => Select(null);

    /// <summary>Returns the first slot that can take the item, or null.</summary>
    public InventoryItemEntry.EntryInitData? FindEquippableSlotForGear(ItemSaveData item) => Library.FindEquippableSlotForGear(item);

    /// <summary>Shows how the stats would change if the hero wore this item. If null, nothing is compared.</summary>
    public void SetStatsComparison(InventoryItemEntry.EntryInitData? picked)
    {
        m_stats.SetStatsComparison(picked, picked?.SaveData is { } item ? FindEquippableSlotForGear(item) : null);

        // While an item is picked, the orange button is the one that puts it on.
        m_autoEquipButton.Style = picked is null && m_somethingBetter.IsActive ? "primary" : "secondary";
    }

    public void SetSlotHighlighted(int index)
    {
        m_highlightedSlotIndex = index;
        foreach (var (place, slot) in SlotEntries.Index())
            slot.SetHighlighted(place == index);
    }

    /// <param name="forceScrollToInventorySection">False to scroll the list to what fits the slot only if the slot is empty.</param>
    public void ItemEntrySelected(HeroSlot slot, bool forceScrollToInventorySection = true)
    {
        MarkSlotSeen(slot);
        Select(slot);
        Library.GearSlotEntryClicked(forceScrollToInventorySection || slot.Item is null);
    }

    [FromLayout]
    public void OnAutoEquipButtonClicked() => Library.RequestAutoEquip(m_nothingBetterTooltip);

    [FromLayout]
    public void OnUnequipAllClicked() => ItemRequests.UnequipAllGear(Hero.SaveData!);

    protected override void OnDeactivated()
    {
        m_shownHero = null;
        m_highlightedSlotIndex = MORVConsts.INVALID_INDEX;
        if (!GameManager.ShuttingDown)
            OnGearTabDisabled?.Invoke();
    }

    /// <summary>While gear is listed, returns the first slot whose item has changed. Another hero's slots are all new.</summary>
    private HeroSlot? FindChangedSlot(CombatantSaveData hero, List<HeroSlot> slots)
    {
        var before = m_shownItems;
        var isSameHero = m_shownHero == hero.InventoryID;
        m_shownHero = hero.InventoryID;
        m_shownItems = slots.ConvertAll(slot => slot.Item?.InventoryID);
        if (!isSameHero)
            m_highlightedSlotIndex = MORVConsts.INVALID_INDEX;
        return isSameHero && Library.GearPanelOpen
            ? slots.Zip(m_shownItems, before).FirstOrDefault(slot => slot.Second != slot.Third).First
            : null;
    }
}
