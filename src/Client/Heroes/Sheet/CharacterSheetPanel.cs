namespace MORV.Client;

public enum CharacterSheetTabs { Stats, Skills, Gear, Lore }

/// <summary>The tabs beside the library's selected hero.</summary>
public sealed class CharacterSheetPanel : TabbedUI
{
    /// <summary>The names of the tabs that need an unlocked hero.</summary>
    public const string GEAR_TAB_NAME = "gear", LORE_TAB_NAME = "lore";

    [PublicAPI("for tests")] public const string SKILLS_TAB_NAME = "skills";

    [FromLayout] private readonly CharacterSheetStatsTab m_statsTab = null!;
    [FromLayout] private readonly SellRewardsPanel m_sellRewardsPanel = null!;
    [FromLayout] private readonly List<AlertItem> m_alertItems = [];

    private bool m_processingTabSelect;

    /// <summary>The hero whose alerts the badges show. Null until the badges have been set.</summary>
    private (string? Hero, bool IsUnlocked)? m_badgesOf;

    /// <summary>The groups of the alert badges.</summary>
    private enum AlertGroupID { Unlocked, Locked }

    public CharacterSheetTabs CurrentTab { get; private set; }

    public CharacterLibraryUI? ParentCharacterLibraryUI => Owner.GetAbove<CharacterLibraryUI>();

    public CombatantInstance? Combatant => ParentCharacterLibraryUI?.Combatant;

    /// <summary>The slot that is selected on the open tab.</summary>
    public HeroSlot? SelectedSlot => Tab?.SelectedSlot;

    /// <summary>The selected slot for a die; null if there is none.</summary>
    public InventoryItemEntry.EntryInitData? SkillsTabSelectedDie => (Tab as CharacterSheetSkillsTab)?.CurrentDieEntry;

    /// <summary>The selected slot for gear; null if there is none.</summary>
    public InventoryItemEntry.EntryInitData? GearTabSelectedGear => (Tab as CharacterSheetGearTab)?.SelectedGearItemEntry;

    private CharacterSheetTab? Tab => SelectedMenu?.Contents as CharacterSheetTab;

    /// <summary>Refreshes only the selected tab. If that is locked for this hero, selects the first one.</summary>
    public override void Refresh()
    {
        var isUnlocked = Combatant?.SaveData is { m_unlocked: true };
        foreach (var entry in MenuPanelEntries.Where(entry => entry.Name is GEAR_TAB_NAME or LORE_TAB_NAME))
            entry.SetMenuPanelLockedStatus(!isUnlocked);
        RefreshBadges(isUnlocked);

        if (SelectedMenu is { IsLocked: false } selected)
            selected.Contents?.Refresh();
        else
            SetSelectedMenu(MenuPanelEntries[0]);
    }

    /// <summary>Does nothing while a new level is being revealed, so that its tab stays open.</summary>
    public override void SetSelectedMenu(MenuPanelEntry? entry)
    {
        if (m_processingTabSelect || (CurrentTab == CharacterSheetTabs.Stats && m_statsTab.IsRunningAnimation))
            return;

        m_processingTabSelect = true;
        CurrentTab = entry?.Contents switch
        {
            CharacterSheetStatsTab => CharacterSheetTabs.Stats,
            CharacterSheetSkillsTab => CharacterSheetTabs.Skills,
            CharacterSheetGearTab => CharacterSheetTabs.Gear,
            CharacterSheetLoreTab => CharacterSheetTabs.Lore,
            _ => CurrentTab,
        };
        base.SetSelectedMenu(entry);
        ParentCharacterLibraryUI?.SetCharacterInventoryMode();
        m_processingTabSelect = false;
    }

    public void Select(HeroSlot slot) => Tab?.Select(slot);

    public void ResetSelect()
    {
        ResetGearSelect();
        ResetSkillSelect();
    }

    public void ResetGearSelect() => (Tab as CharacterSheetGearTab)?.ResetCurrentSelect();

    public void ResetSkillSelect() => (Tab as CharacterSheetSkillsTab)?.ResetCurrentDieSelect();

    [PublicAPI]
    public void RemoveSkillHighlights() => (Tab as CharacterSheetSkillsTab)?.RemoveSkillHighlights();

    /// <summary>Returns the first slot of the gear tab that can take the item, or null.</summary>
    [PublicAPI]
    public InventoryItemEntry.EntryInitData? FindEquippableSlotForGear(ItemSaveData item) =>
        (Tab as CharacterSheetGearTab)?.FindEquippableSlotForGear(item);

    /// <summary>Shows how the stats would change if the hero wore this item. If null, nothing is compared.</summary>
    public void RefreshComparisonStats(InventoryItemEntry.EntryInitData? picked) => (Tab as CharacterSheetGearTab)?.SetStatsComparison(picked);

    /// <summary>While items are being sold, what they earn covers the tab.</summary>
    public void InventoryModeChanged(InventoryPanel.InventoryMode mode) =>
        m_sellRewardsPanel.Owner.IsActive = mode == InventoryPanel.InventoryMode.Sell;

    public void SellSelectionChanged(IEnumerable<InventoryItemCullNodeData>? rows) => m_sellRewardsPanel.SellSelectionChanged(rows);

    public void SellRequested() => ParentCharacterLibraryUI?.SellRequested();

    public void SellCanceled() => ParentCharacterLibraryUI?.SellCanceled();

    public void SellComplete()
    {
        m_sellRewardsPanel.SellComplete();
        m_sellRewardsPanel.SellSelectionChanged(null);
    }

    /// <summary>Refreshes the stats tab, because the balances decide what can be bought there. The other tabs wait for their next refresh.</summary>
    public void CurrencyCacheUpdated()
    {
        if (CurrentTab == CharacterSheetTabs.Stats)
            m_statsTab.Refresh();
    }

    public void ResetStatsSlider() => m_statsTab.ResetSliderValues();

    /// <summary>The level to which the slider is set, counted from 0; -1 while another tab is open.</summary>
    public int GetStatsSliderLevelPreview() =>
        CurrentTab == CharacterSheetTabs.Stats ? m_statsTab.PreviewLevelIndex : MORVConsts.INVALID_INDEX;

    protected override void OnActivated()
    {
        ResetStatsSlider();
        Initialize(null);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        InventoryModeChanged(InventoryPanel.InventoryMode.View);
        m_processingTabSelect = false;
        m_badgesOf = null;
        CurrentTab = CharacterSheetTabs.Stats;
    }

    /// <summary>The badges notice new alerts by themselves, so they are only set again for another hero.</summary>
    private void RefreshBadges(bool isUnlocked)
    {
        var shown = (Combatant?.InventoryID, isUnlocked);
        if (m_badgesOf == shown)
            return;

        m_badgesOf = shown;
        foreach (var badge in m_alertItems)
        {
            badge.SetGroupActive((int)AlertGroupID.Unlocked, isUnlocked);
            badge.SetGroupActive((int)AlertGroupID.Locked, !isUnlocked);
            badge.SetOptionalData(Combatant?.InventoryID);
        }
    }
}

/// <summary>A tab of the sheet. It is refreshed when it is opened, and when the hero or the items change.</summary>
public abstract class CharacterSheetTab : TabPanelContents
{
    private readonly TieredSpenderVFXNotifier m_notifier = new();

    public TieredSpenderVFXNotifier Notifier => m_notifier;

    protected CharacterLibraryUI Library => Owner.GetAbove<CharacterLibraryUI>()!;

    protected CombatantInstance Hero => Library.Combatant!;

    /// <summary>The slot for gear or dice that is selected.</summary>
    public virtual HeroSlot? SelectedSlot => null;

    /// <param name="slot">Null to deselect the selected one.</param>
    public virtual void Select(HeroSlot? slot)
    {
    }

    /// <summary>
    /// Marks the hint that something fits this empty slot as seen. Without a fitting item the hint hasn't been shown yet, and must be kept,
    /// because each slot gives it only once.
    /// </summary>
    protected static void MarkSlotSeen(HeroSlot slot)
    {
        if (!AlertHelpers.MayMarkItemsSeen || !AlertHelpers.SlotHasHint(slot))
            return;
        if (slot.IsForDice)
            PlayerDataManager.Instance.MarkCombatantEmptyDiceSlotAlertSeen(slot.HeroID, slot.SkillTID, slot.SlotIndex);
        else
            PlayerDataManager.Instance.MarkCombatantEmptyGearSlotAlertSeen(slot.HeroID, slot.SlotIndex);
    }

    protected override void OnCreated() => TieredSpenderVFXNotifier.OnValidate(m_notifier, Owner);

    protected override void OnActivated() => Refresh();

    protected override void OnDeactivated() => TieredSpenderVFXNotifier.Deinitialize(m_notifier);
}

/// <summary>The tab with the hero's story.</summary>
public sealed class CharacterSheetLoreTab : CharacterSheetTab
{
    [FromLayout] private readonly Image m_picture = null!;
    [FromLayout] private readonly Label m_heading = null!, m_loreText = null!;

    public override void Refresh()
    {
        var template = Hero.Template!;
        m_picture.ApplySprite(template.GetAvatarSpriteTID());
        m_heading.SetText(template.Appearance?.Desc);
        m_loreText.SetText((template.Appearance as CombatantAppearance)?.m_loreText);
    }
}
