using HeroFilterInfo = MORV.Client.HeroFilterUI.HeroFilterInfo;

namespace MORV.Client;

/// <summary>The scrolling list of the player's heroes. The screen around it decides who is listed, and handles the clicks.</summary>
public sealed partial class CharacterInventoryPanel : Component
{
    /// <summary>The layout for heroes who don't have one of their own.</summary>
    [FromLayout, TemplateIDField] private readonly int m_entryTID;

    [FromLayout] private readonly CullToRect m_combatantCullToRect = null!;
    [FromLayout] private readonly SceneObject m_emptyInventoryAnchor = null!;

    /// <summary>Whether the heroes show their alert badges.</summary>
    [FromLayout] private readonly bool m_showAlerts = true;

    /// <summary>Whether a click shows where to find the hero's shards, instead of selecting the hero.</summary>
    [FromLayout] private readonly bool m_inspectOnClick;

    private readonly List<CombatantCullNodeData> m_combatantEntries = [];

    /// <summary>
    /// Caches the data of heroes for the current items. A filter only hides some of them, so the others needn't be calculated again.
    /// </summary>
    private readonly Dictionary<CombatantSaveData, CharacterEntry.EntryInitData> m_knownHeroes = [];

    private CombatantCullNodeData? m_currentCharacterEntry;
    private string? m_lastFocusChar;
    private Predicate<CombatantSaveData>? m_filterOutPredicate;
    private HeroFilterInfo? m_filterInfo;
    private bool m_showLockedState;
    private CharacterEntryUIElementsFlags m_characterEntryFlags;
    private int m_teamTypeTID, m_recommendedHeroesTID, m_additionalDescriptorInfo;
    private IReadOnlySet<int>? m_recommendedHeroes;

    static CharacterInventoryPanel() => AppStatics.OnReset(() => TutorialSortOverride = tid.NULL);

    /// <summary>The hero who comes first in every sort order, for a tutorial; 0 for none.</summary>
    public static int TutorialSortOverride { get; set; }

    /// <summary>The level at which all heroes chosen here will fight; null for each hero's own. Must be set before the list is filled.</summary>
    public SerializedProgressionState? FixedLevel { get; set; }

    /// <summary>Whether clicks on heroes are ignored.</summary>
    public bool LockSelection { get; set; }

    /// <summary>The selected hero.</summary>
    [PublicAPI] public CombatantInstance? CurrentCharacter => m_currentCharacterEntry?.Data.Combatant;

    /// <summary>In the order of the list.</summary>
    public IEnumerable<CombatantCullNodeData> Nodes => m_combatantCullToRect.GetCullNodes<CombatantCullNodeData>();

    private CharacterInventoryHolder Holder => Owner.GetAbove<CharacterInventoryHolder>()!;

    /// <summary>Sets the list up for the library. In the tower, where wounds last, it shows health in place of the stars.</summary>
    public void CharacterLibraryInit(string? focusInventoryID, int teamTypeTID, bool hideElement = false)
    {
        var flags = Session.IsTowerMode ? CharacterEntryUIElementsFlags.HideShard : CharacterEntryUIElementsFlags.HideHealth;
        flags = CharacterEntryUIElementsFlagsHelpers.FromFlagsWithExtras(flags, hideAlerts: !m_showAlerts, hideElement: hideElement);
        Initialize(focusInventoryID, showLockedState: true, flags, Session.IsTowerMode ? TowerInventoryFilter : null, teamTypeTID);
    }

    /// <summary>Sets the list up for choosing heroes, with these recommended.</summary>
    public void CharacterSelectionInit(
        Predicate<CombatantSaveData>? filterOut, int teamTypeTID, IReadOnlySet<int>? recommendedHeroes, SortType initialSort,
        bool showLockedState, bool hideElement, int additionalDescriptorInfo)
    {
        m_recommendedHeroesTID = tid.NULL;
        m_recommendedHeroes = recommendedHeroes;
        SelectionInit(
            filterOut, teamTypeTID, initialSort, showLockedState, additionalDescriptorInfo,
            CharacterEntryUIElementsFlagsHelpers.FromBools(
                hideLevel: false, hideShards: false, hideAlerts: false, hideHealth: false, hideElement));
    }

    /// <summary>Sets the list up for choosing heroes, with those of an authored set recommended.</summary>
    public void CharacterSelectionInit(
        Predicate<CombatantSaveData>? filterOut, int teamTypeTID, int recommendedHeroesTID, SortType initialSort,
        bool showLockedState, CharacterEntryUIElementsFlags additionalHideFlags = default, int additionalDescriptorInfo = tid.NULL)
    {
        m_recommendedHeroesTID = recommendedHeroesTID;
        UpdateRecommendedHeroes();
        SelectionInit(filterOut, teamTypeTID, initialSort, showLockedState, additionalDescriptorInfo, additionalHideFlags);
    }

    /// <param name="focusInventoryID">Null for the first hero of the list.</param>
    /// <param name="filterOut">Returns true for heroes who are left out.</param>
    /// <param name="teamTypeTID">The game mode whose mercenaries are listed.</param>
    /// <param name="additionalDescriptorInfo">A tier of talent points. Heroes who have all of them get its badge.</param>
    public void Initialize(
        string? focusInventoryID, bool showLockedState, CharacterEntryUIElementsFlags hideFlags,
        Predicate<CombatantSaveData>? filterOut, int teamTypeTID, SortType initialSort = SortType.None,
        int additionalDescriptorInfo = tid.NULL)
    {
        m_lastFocusChar = focusInventoryID;
        m_characterEntryFlags = hideFlags;
        m_filterOutPredicate = filterOut;
        m_teamTypeTID = teamTypeTID;
        m_additionalDescriptorInfo = additionalDescriptorInfo;
        m_showLockedState = showLockedState || m_recommendedHeroes is not null;
        m_recommendedSorter = new(m_recommendedHeroes);
        m_byRecommendedGO?.IsActive = m_recommendedHeroes is not null;
        m_sortType = initialSort == SortType.None ? SortType.Power : initialSort;
        m_dropDownLabel.SetText(GetSortText());
        m_knownHeroes.Clear();
        RecreateCombatantInventory();
    }

    public void UpdateRecommendedHeroes() => m_recommendedHeroes =
        Session.Loader.LoadAsset<RecommendedHeroSetTemplate>(m_recommendedHeroesTID)?.Heroes.ToHashSet();

    public bool IsCombatantRecommended(int combatantTID) => m_recommendedHeroes?.Contains(combatantTID) == true;

    public void Refresh() => RecreateCombatantInventory();

    public void RecreateCombatantInventory()
    {
        DestroyCombatantInventory();
        CreateCombatantInventory();
    }

    public void DestroyCombatantInventory()
    {
        m_combatantEntries.Clear();
        m_combatantCullToRect.Clear();
        m_currentCharacterEntry = null;
    }

    public void CreateCombatantInventory()
    {
        var items = Session.ItemSaveDatas.ToList();
        foreach (var hero in Session.Combatants.Where(IsListed))
        {
            if (!m_knownHeroes.TryGetValue(hero, out var data))
            {
                m_knownHeroes[hero] = data = new(
                    hero, m_showLockedState, m_characterEntryFlags, null, items, null, IsCombatantRecommended(hero.CombatantTID),
                    m_additionalDescriptorInfo, FixedLevel);
            }
            var ownLayout = data.Template!.Appearance!.FixedEntryVisualTID;
            var node = new CombatantCullNodeData(data, CombatantEntryClickedHandler, ownLayout != tid.NULL ? ownLayout : m_entryTID);
            m_combatantEntries.Add(node);
            m_combatantCullToRect.AddCullNode(node);
        }
        SortCombatants();
        if (!m_inspectOnClick)
            FocusOnLastChar(scroll: false);
        m_emptyInventoryAnchor.IsActive = m_combatantEntries.Count == 0;
    }

    public bool ContainsCharacter(string? inventoryID) => FindNode(inventoryID) is not null;

    /// <summary>Deselects the selected hero.</summary>
    public void ClearSelected()
    {
        m_combatantEntries.ForEach(node => node.SetHighlighted(false));
        m_currentCharacterEntry = null;
        m_lastFocusChar = null;
    }

    /// <summary>Highlights a hero without selecting them, so that they can be clicked again.</summary>
    public void SetHighlighted(string? inventoryID) => FindNode(inventoryID)?.SetHighlighted(true);

    /// <param name="filter">Null to list everybody.</param>
    public void SetFilterInDescriptors(HeroFilterInfo? filter)
    {
        var focus = m_lastFocusChar;
        m_filterInfo = filter;
        var hadFocus = m_currentCharacterEntry is not null;
        RecreateCombatantInventory();
        if (hadFocus)
            StartRoutine(CheckForNewFocus(focus));
        else
            ClearSelected();
    }

    public void UpdateCombatantEntryItemInventories()
    {
        var items = Session.ItemSaveDatas.ToList();
        m_combatantEntries.ForEach(node => node.UpdateInventory(items));
    }

    /// <summary>Selects a hero, and scrolls to them.</summary>
    public void SetFocus(string? inventoryID)
    {
        m_lastFocusChar = inventoryID;
        FocusOnLastChar(scroll: true);
    }

    /// <summary>Selects the hero who was last selected, or otherwise the first one. Can also scroll them to the middle, as far as possible.</summary>
    public void FocusOnLastChar(bool scroll)
    {
        var node = FindNode(m_lastFocusChar);
        SetAsFocusChar(node ?? m_combatantCullToRect.GetCullNode<CombatantCullNodeData>(0));
        if (node is not null && scroll)
            BringIntoView(node);
    }

    /// <summary>Called by a screen that closes, so that everybody is listed the next time.</summary>
    public void ForgetFilter() => m_filterInfo = null;

    /// <summary>Leaves out locked heroes, who can't climb the tower.</summary>
    public static bool TowerInventoryFilter(CombatantSaveData hero) => !hero.m_unlocked;

    /// <summary>If a filter has hidden the selected hero, selects the first of the others, as if it had been clicked.</summary>
    public IEnumerator CheckForNewFocus(string? previousFocus)
    {
        yield return null;
        if (FindNode(previousFocus) is { IsActive: true })
            yield break;
        ClearSelected();
        if (m_combatantCullToRect.GetCullNode<CombatantCullNodeData>(0) is not { } first)
            yield break;

        // Only a visible card can be clicked.
        BringIntoView(first);
        m_combatantCullToRect.ForceCullCheck();
        first.ForceSelect();
    }

    [FromLayout]
    public void OnScrollRegionClicked() => Holder.ScrollRegionClicked();

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnItemCacheUpdated), m_knownHeroes.Clear);
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), OnCombatantCacheUpdated);
    }

    /// <summary>Keeps the filter and the selected hero for when the list is shown and refreshed again.</summary>
    protected override void OnDeactivated()
    {
        SetSortCollapsed(true);
        DestroyCombatantInventory();
        m_knownHeroes.Clear();
    }

    private void SelectionInit(
        Predicate<CombatantSaveData>? filterOut, int teamTypeTID, SortType initialSort, bool showLockedState,
        int additionalDescriptorInfo, CharacterEntryUIElementsFlags hideFlags)
    {
        hideFlags = CharacterEntryUIElementsFlagsHelpers.FromFlagsWithExtras(
            hideFlags, hideAlerts: !m_showAlerts, hideHealth: !Session.IsTowerMode);
        Initialize(null, showLockedState, hideFlags, filterOut, teamTypeTID, initialSort, additionalDescriptorInfo);

        // The list is still scrolled to where the player left it before the last fight.
        if (m_combatantCullToRect.GetCullNode<CombatantCullNodeData>(0) is { } first)
            BringIntoView(first);
    }

    private bool IsListed(CombatantSaveData hero)
    {
        if ((hero.IsMercenary && hero.m_allowedTeamTypeTID != m_teamTypeTID) || m_filterOutPredicate?.Invoke(hero) == true)
            return false;
        return hero.GetTemplate(Session.Loader) is { Appearance: not null } template
            && Session.GetCurrencySaveData(template.m_associatedCurrency) is not null
            && m_filterInfo?.Keeps(template, IsCombatantRecommended(template.TID)) != false;
    }

    private CombatantCullNodeData? FindNode(string? inventoryID) => InventoryHelpers.IsBadInventoryID(inventoryID)
        ? null
        : m_combatantEntries.Find(node => node.Data.SaveData?.InventoryID == inventoryID);

    private void SetAsFocusChar(CombatantCullNodeData? node)
    {
        if (node == m_currentCharacterEntry)
            return;
        m_currentCharacterEntry?.SetHighlighted(false);
        m_currentCharacterEntry = node;
        m_lastFocusChar = node?.Data.SaveData?.InventoryID ?? InventoryHelpers.BAD_INVENTORY_GUID_STR;
        Holder.SetFocusChar(m_lastFocusChar);
        node?.SetHighlighted(true);
    }

    private void BringIntoView(CombatantCullNodeData node) =>
        m_combatantCullToRect.Owner.GetAbove<ScrollView>().CenterToItem(node.CullNodeRect);

    private void CombatantEntryClickedHandler(CharacterEntry entry)
    {
        if (LockSelection || entry.InitData is not { } data || data == m_currentCharacterEntry?.Data)
            return;
        if (m_inspectOnClick)
            data.Template.OpenShardInspector();
        else
            SetAsFocusChar(m_combatantEntries.Find(node => node.Contains(data)));
        Holder.EntryClicked(entry);
    }

    private void OnCombatantCacheUpdated()
    {
        m_knownHeroes.Clear();

        // Mercenaries may have been added or removed, or a hero unlocked who is now allowed.
        if (Session.Combatants.Where(IsListed).Select(hero => hero.InventoryID).ToHashSet()
            .SetEquals(m_combatantEntries.Select(node => node.Data.SaveData?.InventoryID ?? "")))
            m_combatantEntries.ForEach(node => node.RecreateCombatant());
        else
            RecreateKeepingFocus();

        SortCombatants();
        if (m_currentCharacterEntry is not null)
            FocusOnLastChar(scroll: true);
        Holder.CacheUpdated();
    }

    private void RecreateKeepingFocus()
    {
        var hadFocus = m_currentCharacterEntry is not null;
        RecreateCombatantInventory();
        if (!hadFocus)
            ClearSelected();
    }
}
