namespace MORV.Client;

/// <summary>A hero's gear slots, and the hero's stats with what the gear adds to them.</summary>
public sealed class GearSlotsPanel : Component
{
    private readonly int m_slotEntryTID, m_statEntryTID;
    private readonly EntryListElement m_slotEntries = null!, m_statEntries = null!;
    private readonly TooltipArea m_nothingBetterTooltip = null!;
    private readonly Button m_autoEquipButton = null!, m_unequipAllButton = null!;

    private CombatantSaveData? m_hero;

    public void Show(CombatantSaveData hero, Action<HeroSlot> onSlotClicked)
    {
        var (session, slots) = (GameManager.Session, HeroSlot.GearOf(hero));
        m_hero = hero;
        m_slotEntries.ClearEntries();
        slots.ForEach(slot => m_slotEntries.AddEntry<HeroSlotEntry>(m_slotEntryTID)!.Initialize(slot, onSlotClicked));
        m_autoEquipButton.Owner.IsActive = !session.IsTowerMode;
        m_unequipAllButton.Owner.IsActive = !session.IsTowerMode && slots.Exists(slot => slot.Item is not null);

        var stats = CombatantInstance.CreateUICombatant(session, hero, inventory: session.ItemSaveDatas)!.StatsContainer!;
        var listed = session.Loader.Require<StatMappingTemplate>(session.GameSettings.m_combatantStatMappingTID).StatList;
        m_statEntries.ClearEntries();
        foreach (var stat in listed.Select(session.Loader.Require<StatTemplate>).Where(stat => !stat.m_hideInStatLists))
            m_statEntries.AddEntry<GearPanelStatEntry>(m_statEntryTID)!.Initialize(stat, stats);
    }

    private void OnAutoEquipButtonClicked() => ItemRequests.AutoEquip(m_hero!, m_nothingBetterTooltip);

    private void OnUnequipAllClicked() => ItemRequests.UnequipAllGear(m_hero!);
}

/// <summary>One stat of a hero: its own value, and what all items add.</summary>
public sealed class GearPanelStatEntry : Component
{
    private readonly Image m_icon = null!;
    private readonly Label m_statName = null!, m_baseText = null!, m_addedByGearText = null!;

    public void Initialize(StatTemplate stat, StatsContainer stats)
    {
        float added = stats.GetTotalModification(stat.TID, StatModification.SourceAllItems);
        m_icon.ApplySprite(stat.UISpriteTID);
        m_statName.SetText(stat.DisplayName);
        m_baseText.SetWords(() => StatEntry.Write(stat, stats.GetStatValue(stat.TID) - added));
        m_addedByGearText.SetWords(() => added > 0 ? $"+{GearDetails.LineOf(stat, added).Text}" : "");
    }
}
