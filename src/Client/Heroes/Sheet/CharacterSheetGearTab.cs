namespace MORV.Client;

/// <summary>The tab with the hero's gear. A click on a slot opens the bag for it.</summary>
public sealed class CharacterSheetGearTab : CharacterSheetTab
{
    private readonly GearSlotsPanel m_gear = null!;

    /// <summary>The slot that was last clicked. It is still highlighted after the bag has closed.</summary>
    private int m_highlightedSlotIndex = MORVConsts.INVALID_INDEX;

    private string? m_shownHero;

    static CharacterSheetGearTab() => AppStatics.OnReset(() =>
    {
        OnGearShownForCharacter = null;
        OnGearTabDisabled = null;
    });

    /// <summary>Raised at every refresh, before the slots are filled.</summary>
    public static event Action<CombatantSaveData?>? OnGearShownForCharacter;

    public static event Action? OnGearTabDisabled;

    /// <summary>Called before slots are filled. From then on, the alert badges of the slots are for this hero.</summary>
    public static void NoteGearShown(CombatantSaveData? hero) => OnGearShownForCharacter?.Invoke(hero);

    public override void Refresh()
    {
        if (!IsLive)
            return;
        if (m_shownHero != Hero.InventoryID)
        {
            m_shownHero = Hero.InventoryID;
            m_highlightedSlotIndex = MORVConsts.INVALID_INDEX;
        }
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
