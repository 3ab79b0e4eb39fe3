using System.Globalization;

namespace MORV.Client;

/// <summary>A screen that holds a list of heroes.</summary>
public abstract class CharacterInventoryHolder : Component
{
    public abstract void EntryClicked(CharacterEntry entry);

    /// <summary>The list was clicked where no hero is.</summary>
    public virtual void ScrollRegionClicked() { }
}

/// <summary>The scrolling list of the player's heroes. The screen that holds it says who is listed, and hears the clicks.</summary>
public sealed class CharacterInventoryPanel : Component
{
    [TemplateIDField] private readonly int m_entryTID;
    private readonly CullToRect m_combatantCullToRect = null!;
    private readonly SceneObject m_emptyInventoryAnchor = null!;
    private readonly DropDown m_sortDropDown = null!;

    private readonly List<SortType> m_offeredSorts = [];
    private Predicate<CombatantSaveData>? m_filterOutPredicate;
    private IReadOnlyList<int> m_recommendedHeroes = [];
    private CharacterEntryUIElementsFlags m_characterEntryFlags;
    private int m_teamTypeTID;
    private string? m_lastFocusChar;

    public enum SortType { None, Power, Level, Stars, CombatClass, Faction, Recommended }

    public IEnumerable<CombatantCullNodeData> Nodes => m_combatantCullToRect.GetCullNodes<CombatantCullNodeData>();

    /// <summary>Of those who are listed, in their order.</summary>
    public List<string> InventoryIDs => [.. Nodes.Select(node => node.Data.SaveData.InventoryID)];

    private CharacterInventoryHolder Holder => Owner.GetAbove<CharacterInventoryHolder>()!;

    /// <param name="filterOut">True for the heroes that are left out.</param>
    /// <param name="teamTypeTID">The game mode whose mercenaries are listed.</param>
    public void CharacterSelectionInit(
        Predicate<CombatantSaveData> filterOut, int teamTypeTID, IReadOnlyList<int> recommendedHeroes,
        CharacterEntryUIElementsFlags hideFlags)
    {
        (m_filterOutPredicate, m_teamTypeTID, m_recommendedHeroes, m_characterEntryFlags) =
            (filterOut, teamTypeTID, recommendedHeroes, hideFlags);

        m_offeredSorts.Clear();
        if (recommendedHeroes.Count > 0)
            m_offeredSorts.Add(SortType.Recommended);
        m_offeredSorts.AddRange([SortType.Power, SortType.Level, SortType.Stars, SortType.CombatClass, SortType.Faction]);
        m_sortDropDown.Options.Clear();
        m_offeredSorts.ForEach(sort => m_sortDropDown.Options.Add(GetSortText(sort).Text));
        m_sortDropDown.Chosen = 0;
        Refresh();
    }

    /// <summary>Wounds are shown only where they last, in the tower; stars make room for them.</summary>
    public void CharacterLibraryInit(Predicate<CombatantSaveData> filterOut, int teamTypeTID) => CharacterSelectionInit(
        filterOut, teamTypeTID, [],
        Session.IsTowerMode ? CharacterEntryUIElementsFlags.HideShard : CharacterEntryUIElementsFlags.HideHealth);

    public void Refresh()
    {
        m_combatantCullToRect.Clear();
        foreach (var hero in Session.Combatants.Where(IsListed))
        {
            if (CombatantInstance.CreateUICombatant(Session, hero, inventory: Session.ItemSaveDatas) is not { } fighter)
                continue;
            var data = new CharacterEntry.EntryInitData(hero, fighter)
            {
                ShowLockedState = true,
                ElementHideFlags = m_characterEntryFlags,
                IsRecommended = m_recommendedHeroes.Contains(hero.CombatantTID),
            };
            m_combatantCullToRect.AddCullNode(new CombatantCullNodeData(data, Holder.EntryClicked, m_entryTID));
        }
        m_emptyInventoryAnchor.IsActive = m_combatantCullToRect.NodeCount == 0;
        SortCombatants();
        Highlight(Session.GetCombatantSaveData(m_lastFocusChar));
    }

    /// <summary>Lights one hero, or none.</summary>
    public void Highlight(CombatantSaveData? hero)
    {
        m_lastFocusChar = hero?.InventoryID;
        foreach (var node in Nodes)
            node.SetHighlighted(node.Data.SaveData.InventoryID == m_lastFocusChar);
    }

    /// <summary>Brings a hero of an upright list into the middle of the view, as far as the list's ends allow.</summary>
    public void ScrollTo(string inventoryID) => m_combatantCullToRect.Owner.GetAbove<ScrollView>()
        .CenterToItem(Nodes.FirstOrDefault(node => node.Data.SaveData.InventoryID == inventoryID)?.CullNodeRect);

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), Refresh);
        Listen(Locale.Instance, nameof(Locale.Instance.OnLocaleChanged), OnLocaleChanged);
        NameSorts();
    }

    private void OnLocaleChanged(CultureInfo culture, string isoCode) => NameSorts();

    /// <summary>A drop-down holds finished words, so they are put in again for each language.</summary>
    private void NameSorts()
    {
        foreach (var (index, sort) in m_offeredSorts.Index())
            m_sortDropDown.Options[index] = GetSortText(sort).Text;
    }

    protected override void OnDeactivated() => m_combatantCullToRect.Clear();

    private static LocalizationText GetSortText(SortType sort) => sort switch
    {
        SortType.Level => "TEAM_BY_LEVEL",
        SortType.Stars => "TEAM_BY_STARS",
        SortType.CombatClass => "TEAM_BY_CLASS",
        SortType.Faction => "TEAM_BY_FACTION",
        SortType.Recommended => "TEAM_BY_RECOMMENDED",
        _ => "TEAM_BY_POWER",
    };

    private bool IsListed(CombatantSaveData hero) =>
        (!hero.IsMercenary || hero.m_allowedTeamTypeTID == m_teamTypeTID) && m_filterOutPredicate?.Invoke(hero) != true;

    private void OnSortChanged(int _) => SortCombatants();

    private void SortCombatants()
    {
        m_combatantCullToRect.SortNodes(
            new CharacterLibrarySorter(m_offeredSorts.ElementAtOrDefault(m_sortDropDown.Chosen), Session));
        m_combatantCullToRect.ForceCullCheck();
    }

    private void OnScrollRegionClicked() => Holder.ScrollRegionClicked();
}
