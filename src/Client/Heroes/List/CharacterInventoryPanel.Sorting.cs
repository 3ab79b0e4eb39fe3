namespace MORV.Client;

// The sort orders of the list, and the menu for choosing one.
public sealed partial class CharacterInventoryPanel
{
    public static readonly Vector3 ZERO_ROT = Vector3.Zero, ONEEIGHTY_ROT = new(180, 0, 0);

    public static readonly PowerSorter POWER_SORTER = new();
    private static readonly LevelSorter LEVEL_SORTER = new();
    private static readonly StarsSorter STARS_SORTER = new();
    private static readonly CombatClassSorter COMBAT_CLASS_SORTER = new();
    private static readonly FactionSorter FACTION_SORTER = new();

    [FromLayout] private readonly SceneObject? m_dropDownBtnIcon, m_dropDownAnchor, m_byRecommendedGO;
    [FromLayout] private readonly Label? m_dropDownLabel;
    [FromLayout] private readonly LocalizationText m_byRecommendedText = "TEAM_BY_RECOMMENDED";
    [FromLayout] private readonly LocalizationText m_byPowerText = "TEAM_BY_POWER";
    [FromLayout] private readonly LocalizationText m_byLevelText = "TEAM_BY_LEVEL";
    [FromLayout] private readonly LocalizationText m_byStarsText = "TEAM_BY_STARS";
    [FromLayout] private readonly LocalizationText m_byClassText = "TEAM_BY_CLASS";
    [FromLayout] private readonly LocalizationText m_byFactionText = "TEAM_BY_FACTION";

    /// <summary>Each list has its own recommended heroes.</summary>
    private RecommendedSorter m_recommendedSorter = new(null);

    private SortType m_sortType;
    private bool m_sortCollapsed = true;

    public enum SortType { None, Power, Level, Stars, CombatClass, Faction, Recommended }

    public void SortCombatants(SortType sortType)
    {
        SetSortCollapsed(true);
        m_sortType = sortType;
        m_dropDownLabel.SetText(GetSortText());
        SortCombatants();
    }

    public void SortCombatants()
    {
        m_combatantCullToRect.SortNodes(GetSorter());
        m_combatantCullToRect.ForceCullCheck();
    }

    public CharacterLibrarySorterBase GetSorter() => m_sortType switch
    {
        SortType.Level => LEVEL_SORTER,
        SortType.Stars => STARS_SORTER,
        SortType.CombatClass => COMBAT_CLASS_SORTER,
        SortType.Faction => FACTION_SORTER,
        SortType.Recommended => m_recommendedSorter,
        _ => POWER_SORTER,
    };

    public LocalizationText GetSortText() => m_sortType switch
    {
        SortType.Level => m_byLevelText,
        SortType.Stars => m_byStarsText,
        SortType.CombatClass => m_byClassText,
        SortType.Faction => m_byFactionText,
        SortType.Recommended => m_byRecommendedText,
        _ => m_byPowerText,
    };

    /// <summary>Whether the sorting menu is closed.</summary>
    public bool IsSortCollapsed => m_sortCollapsed;

    public void SetSortCollapsed(bool collapsed)
    {
        if (collapsed == m_sortCollapsed)
            return;
        m_dropDownAnchor?.IsActive = !collapsed;
        Holder.SortingStarted(!collapsed);
        m_dropDownBtnIcon?.LocalAngles = collapsed ? ONEEIGHTY_ROT : ZERO_ROT;
        m_sortCollapsed = collapsed;
    }

    public void ToggleSortMenu() => SetSortCollapsed(!m_sortCollapsed);
}
