namespace MORV.Client;

public enum CharacterSheetTabs { Stats, Skills, Gear, Lore }

/// <summary>The tabs beside the library's hero.</summary>
public sealed class CharacterSheetPanel : TabbedUI
{
    /// <summary>The tabs that only heroes of the player have.</summary>
    public const string SKILLS_TAB_NAME = "skills", GEAR_TAB_NAME = "gear";

    private const string LORE_TAB_NAME = "lore";

    private readonly CharacterSheetStatsTab m_statsTab = null!;
    private readonly List<AlertItem> m_alertItems = [];

    private bool m_processingTabSelect;

    /// <summary>The page that made way for the first, as a hero lacks it. It comes back with the next who has it.</summary>
    private MenuPanelEntry? m_missed;

    /// <summary>The hero of the last refresh.</summary>
    private string? m_shown;

    /// <summary>The groups of its badges.</summary>
    private enum AlertGroupID { Unlocked, Locked }

    public CharacterSheetTabs CurrentTab { get; private set; }

    public CharacterLibraryUI? ParentCharacterLibraryUI => Owner.GetAbove<CharacterLibraryUI>();

    public CombatantInstance? Combatant => ParentCharacterLibraryUI?.Combatant;

    /// <summary>Only the page in front. One that gets locked there makes way for the first.</summary>
    public override void Refresh()
    {
        var isUnlocked = Combatant?.SaveData is { m_unlocked: true };
        foreach (var entry in MenuPanelEntries.Where(entry => entry.Name is GEAR_TAB_NAME or LORE_TAB_NAME))
            entry.SetMenuPanelLockedStatus(!isUnlocked);
        foreach (var badge in m_alertItems)
        {
            badge.SetGroupActive((int)AlertGroupID.Unlocked, isUnlocked);
            badge.SetGroupActive((int)AlertGroupID.Locked, !isUnlocked);
            badge.SetOptionalData(Combatant?.InventoryID);
        }

        var selected = SelectedMenu;
        if (selected is not { IsLocked: false })
        {
            SetSelectedMenu(MenuPanelEntries[0]);
            m_missed = selected;
        }
        else if (m_missed is { IsLocked: false } missed && m_shown != Combatant?.InventoryID)
        {
            SetSelectedMenu(missed);
        }
        else
        {
            selected.Contents?.Refresh();
        }
        m_shown = Combatant?.InventoryID;
    }

    /// <summary>While a level-up is being shown, its page stays in front.</summary>
    public override void SetSelectedMenu(MenuPanelEntry? entry)
    {
        if (m_processingTabSelect || (CurrentTab == CharacterSheetTabs.Stats && m_statsTab.IsRunningAnimation))
            return;

        m_processingTabSelect = true;
        m_missed = null;
        CurrentTab = entry?.Contents switch
        {
            CharacterSheetStatsTab => CharacterSheetTabs.Stats,
            CharacterSheetSkillsTab => CharacterSheetTabs.Skills,
            CharacterSheetGearTab => CharacterSheetTabs.Gear,
            CharacterSheetLoreTab => CharacterSheetTabs.Lore,
            _ => CurrentTab,
        };
        base.SetSelectedMenu(entry);
        m_processingTabSelect = false;
    }

    /// <summary>The other pages show no balances.</summary>
    public void CurrencyCacheUpdated()
    {
        if (CurrentTab == CharacterSheetTabs.Stats)
            m_statsTab.Refresh();
    }

    public void ResetStatsSlider() => m_statsTab.ResetSliderValues();

    /// <summary>The level that its slider is set to, counted from 0; -1 while another page is in front.</summary>
    public int GetStatsSliderLevelPreview() =>
        CurrentTab == CharacterSheetTabs.Stats ? m_statsTab.PreviewLevelIndex : MORVConsts.INVALID_INDEX;

    protected override void OnActivated() => Initialize(null);

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        (m_processingTabSelect, CurrentTab) = (false, CharacterSheetTabs.Stats);
    }
}

/// <summary>A page of the sheet. It is refreshed when it comes to the front, and when hero, items or currencies change.</summary>
public abstract class CharacterSheetTab : TabPanelContents
{
    private readonly TieredSpenderVFXNotifier m_notifier = new();

    public TieredSpenderVFXNotifier Notifier => m_notifier;

    protected CharacterLibraryUI Library => Owner.GetAbove<CharacterLibraryUI>()!;

    protected CombatantInstance Hero => Library.Combatant!;

    protected override void OnCreated() => TieredSpenderVFXNotifier.OnValidate(m_notifier, Owner);

    protected override void OnActivated() => Refresh();

    protected override void OnDeactivated() => TieredSpenderVFXNotifier.Deinitialize(m_notifier);
}

/// <summary>What is told of the hero.</summary>
public sealed class CharacterSheetLoreTab : CharacterSheetTab
{
    private readonly Image m_picture = null!;
    private readonly Label m_heading = null!, m_loreText = null!;

    public override void Refresh()
    {
        var template = Hero.Template!;
        m_picture.ApplySprite(template.GetAvatarSpriteTID());
        m_heading.SetText(template.Appearance?.Desc);
        m_loreText.SetText((template.Appearance as CombatantAppearance)?.m_loreText);
    }
}
