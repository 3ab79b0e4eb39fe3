namespace MORV.Client;

/// <summary>What the hero wears. A slot opens the bag for it.</summary>
public sealed class CharacterSheetGearTab : CharacterSheetTab
{
    private readonly GearSlotsPanel m_gear = null!;

    /// <summary>The slot that was looked at last: it is still marked when the bag has closed.</summary>
    private int m_highlightedSlotIndex = MORVConsts.INVALID_INDEX;

    private string? m_shownHero;

    static CharacterSheetGearTab() => AppStatics.OnReset(() => (OnGearShownForCharacter, OnGearTabDisabled) = (null, null));

    /// <summary>At every refresh, before the slots are filled.</summary>
    public static event Action<CombatantSaveData?>? OnGearShownForCharacter;

    public static event Action? OnGearTabDisabled;

    /// <summary>For whoever fills slots: from then on the badges of slots speak of this hero.</summary>
    public static void NoteGearShown(CombatantSaveData? hero) => OnGearShownForCharacter?.Invoke(hero);

    public override void Refresh()
    {
        if (!IsLive)
            return;
        if (m_shownHero != Hero.InventoryID)
            (m_shownHero, m_highlightedSlotIndex) = (Hero.InventoryID, MORVConsts.INVALID_INDEX);
        m_gear.Show(Hero.SaveData!, ItemEntrySelected);
        m_gear.SetSlotHighlighted(m_highlightedSlotIndex);
    }

    protected override void OnDeactivated()
    {
        m_shownHero = null;
        if (!GameManager.ShuttingDown)
            OnGearTabDisabled?.Invoke();
    }

    private void ItemEntrySelected(HeroSlot slot)
    {
        m_highlightedSlotIndex = slot.SlotIndex;
        m_gear.SetSlotHighlighted(m_highlightedSlotIndex);
        BagUI.OpenUI(slot);
    }
}
