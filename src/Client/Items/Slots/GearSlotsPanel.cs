namespace MORV.Client;

/// <summary>Shows a hero's gear slots, and the hero's stats including what the gear adds.</summary>
public sealed class GearSlotsPanel : Component
{
    [TemplateIDField] private readonly int m_slotEntryTID;
    private readonly EntryListElement m_slotEntries = null!;
    private readonly GearStatsPanel m_stats = null!;
    private readonly TooltipArea m_nothingBetterTooltip = null!;
    private readonly Button m_autoEquipButton = null!, m_unequipAllButton = null!;

    /// <summary>Active if gear that nobody wears would be better for the hero. A tutorial checks this object.</summary>
    private readonly SceneObject m_somethingBetter = null!;

    private CombatantSaveData? m_hero;

    /// <summary>The items in the slots when the panel was last refreshed.</summary>
    private List<string?> m_shownItems = [];

    private int m_changedSlot;

    public void Show(CombatantSaveData hero, Action<HeroSlot> onSlotClicked)
    {
        var session = GameManager.Session;
        var slots = HeroSlot.GearOf(hero);
        NoteChange(hero, [.. slots.Select(slot => slot.Item?.InventoryID)]);
        m_hero = hero;
        CharacterSheetGearTab.NoteGearShown(hero);
        m_slotEntries.ClearEntries();
        slots.ForEach(slot => m_slotEntries.AddEntry<HeroSlotEntry>(m_slotEntryTID)!.Initialize(slot, onSlotClicked));
        SetSlotHighlighted(m_changedSlot);
        m_autoEquipButton.Owner.IsActive = !session.IsTowerMode;
        m_somethingBetter.IsActive = InventoryHelpers.HasMorePowerfulSpareGear(hero, session, session.PowerCache);
        m_autoEquipButton.Style = m_somethingBetter.IsActive ? "primary" : "secondary";
        m_unequipAllButton.Owner.IsActive = !session.IsTowerMode && slots.Exists(slot => slot.Item is not null);
        m_stats.Show(CombatantInstance.CreateUICombatant(session, hero, inventory: session.ItemSaveDatas)!);
    }

    /// <param name="index">-1 for none.</param>
    public void SetSlotHighlighted(int index)
    {
        foreach (var (place, slot) in m_slotEntries.GetEntryList<HeroSlotEntry>().Index())
            slot.SetHighlighted(place == index);
    }

    protected override void OnDeactivated() => m_hero = null;

    /// <summary>Remembers the first slot whose item has changed since the hero was last shown, so that it is highlighted.</summary>
    private void NoteChange(CombatantSaveData hero, List<string?> items)
    {
        if (m_hero?.InventoryID != hero.InventoryID)
            m_changedSlot = MORVConsts.INVALID_INDEX;
        else if (items.Zip(m_shownItems, (now, before) => now != before).ToList().IndexOf(true) is >= 0 and var changed)
            m_changedSlot = changed;
        m_shownItems = items;
    }

    /// <summary>Equips the best gear. In the bag, only items that pass its filter are considered.</summary>
    private void OnAutoEquipButtonClicked() => ItemRequests.AutoEquip(
        m_hero!, Owner.GetAbove<BagUI>()?.FilteredGear ?? Session.ItemSaveDatas, m_nothingBetterTooltip);

    private void OnUnequipAllClicked() => ItemRequests.UnequipAllGear(m_hero!);
}
