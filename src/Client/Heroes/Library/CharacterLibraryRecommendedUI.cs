namespace MORV.Client;

/// <summary>
/// The screen with the heroes who are recommended against an enemy or for an activity, and the reason. A click shows where to find their
/// shards.
/// </summary>
public sealed class CharacterLibraryRecommendedUI : CharacterInventoryHolder
{
    [FromLayout] private readonly CharacterInventoryPanel? m_panel;
    [FromLayout] private readonly Label? m_descriptionText;

    /// <summary>Shown if the player owns none of them. It says that any other hero will do for now.</summary>
    [FromLayout] private readonly SceneObject? m_noneOwned;

    /// <summary>Used for sets that don't give a reason.</summary>
    [FromLayout] private readonly LocalizationText m_ownText = "TEAM_RECOMMENDED_TEXT";

    private HashSet<int> m_recommendedHeroes = [];

    public override CharacterInventoryPanel CharInventoryPanel => m_panel!;

    /// <summary>All listed heroes are recommended, so there is no need to filter for them.</summary>
    public override bool HasRecommendations => false;

    public static CharacterLibraryRecommendedUI? OpenUI(int recommendedHeroSetTID) =>
        Session.Loader.LoadAsset<RecommendedHeroSetTemplate>(recommendedHeroSetTID) is { } set
            ? OpenUI(set.Heroes, set.Description)
            : null;

    /// <param name="overwriteText">Null for the screen's own text.</param>
    public static CharacterLibraryRecommendedUI? OpenUI(IReadOnlyList<int>? recommendedHeroes, LocalizationText? overwriteText = null)
    {
        if (recommendedHeroes is not { Count: > 0 })
            return null;
        var screen = UIManager.OpenTracked<CharacterLibraryRecommendedUI>(MORVUISettings.Instance.CharacterLibraryRecommendedUITID);
        screen?.Initialize(recommendedHeroes, overwriteText);
        return screen;
    }

    public void Initialize(IReadOnlyList<int> heroes, LocalizationText? text)
    {
        if (m_panel is null || m_descriptionText is null)
            return;

        m_recommendedHeroes = [.. heroes];
        var hidden = CharacterEntryUIElementsFlagsHelpers.FromBools(
            hideLevel: true, hideShards: true, hideAlerts: true, hideHealth: !Session.IsTowerMode, hideElement: true);
        m_panel.CharacterSelectionInit(
            IsFilteredOut, tid.NULL, tid.NULL, CharacterInventoryPanel.SortType.None, showLockedState: true, hidden);
        m_panel.ClearSelected();
        m_descriptionText.SetText(text.IsNullOrEmpty() ? m_ownText : text);
        m_noneOwned?.IsActive = m_panel.Nodes.All(node => node.Locked);

        // The list is still scrolled to where it was for the previous recommendation.
        m_panel.Owner.GetBelow<ScrollView>()!.Position = Vector2.UnitY;
    }

    public override void EntryClicked(CharacterEntry entry)
    {
        m_panel?.ClearSelected();
        entry.InitData?.Template.OpenShardInspector();
    }

    public void CloseUI() => UIManager.CloseUI(this);

    [FromLayout]
    public void OnCloseClicked() => CloseUI();

    private bool IsFilteredOut(CombatantSaveData hero) => hero.IsMercenary || !m_recommendedHeroes.Contains(hero.CombatantTID);
}
