namespace MORV.Client;

/// <summary>The dialog for filtering a list of heroes by class, faction and element. Every change is applied at once.</summary>
public sealed partial class HeroFilterUI : Component
{
    /// <summary>All toggles except the one for recommended heroes.</summary>
    [FromLayout] private readonly List<Toggle> m_allToggles = [];

    [FromLayout] private readonly Toggle m_recommendedToggle = null!;
    [FromLayout] private readonly SceneObject m_recommendedRoot = null!;

    [FromLayout, TemplateIDField(typeof(DescriptorTemplate))]
    private readonly int m_warriorDescriptorTID, m_rougeDescriptorTID, m_casterDescriptorTID;

    [FromLayout, TemplateIDField(typeof(DescriptorTemplate))]
    private readonly int m_humanDescriptorTID, m_elfDescriptorTID, m_dwarfDescriptorTID, m_beastDescriptorTID, m_orcDescriptorTID,
        m_saurianDescriptorTID, m_wildDescriptorTID;

    [FromLayout, TemplateIDField(typeof(DescriptorTemplate))]
    private readonly int m_fireDescriptorTID, m_waterDescriptorTID, m_natureDescriptorTID, m_lightDescriptorTID, m_darkDescriptorTID;

    private readonly List<int> m_classDescriptors = [], m_factionDescriptors = [], m_elementDescriptors = [];

    private CharacterInventoryHolder? m_filteredUI;
    private bool m_filterIsEnabled;

    /// <summary>Whether the filter is applied.</summary>
    public bool FilterEnabled => m_filterIsEnabled;

    /// <summary>Whether anything is selected, even if the filter isn't applied.</summary>
    public bool HasFilterSelections { get; private set; }

    /// <summary>While this is set, toggles can change without updating the list.</summary>
    public bool HoldFilterChanges { get; set; }

    public static HeroFilterUI? OpenUI(CharacterInventoryHolder parent, bool showRecommended, bool reset)
    {
        var screen = UIManager.OpenTracked<HeroFilterUI>(MORVUISettings.Instance.HeroFilterUITID);
        screen?.Initialize(parent, showRecommended, reset);
        return screen;
    }

    public void Initialize(CharacterInventoryHolder holder, bool showRecommended, bool reset)
    {
        m_filteredUI = holder;
        m_recommendedRoot.IsActive = showRecommended;
        if (reset)
            ResetFilter(applyFilter: false);
    }

    public bool Serves(CharacterInventoryHolder holder) => m_filteredUI == holder;

    /// <summary>Switches the filter off, or on again with the same selection.</summary>
    public void OnToggleFilterIsEnabled()
    {
        m_filterIsEnabled = !m_filterIsEnabled;
        if (m_filterIsEnabled)
            OnFilterChanged();
        else
            m_filteredUI?.SetFilterTIDs(null);
    }

    public void ResetFilter(bool applyFilter)
    {
        HoldFilterChanges = true;
        ResetAllToggles(exceptRecommended: false);
        HoldFilterChanges = false;
        m_classDescriptors.Clear();
        m_factionDescriptors.Clear();
        m_elementDescriptors.Clear();
        HasFilterSelections = false;
        m_filterIsEnabled = false;
        if (applyFilter)
            OnFilterChanged();
    }

    public void ResetAllToggles(bool exceptRecommended)
    {
        m_allToggles.ForEach(toggle => toggle.IsOn = false);
        if (!exceptRecommended)
            m_recommendedToggle.IsOn = false;
    }

    public void OnFilterChanged()
    {
        if (HoldFilterChanges || m_filteredUI is null)
            return;
        var filter = new HeroFilterInfo(m_recommendedToggle.IsOn, [.. m_classDescriptors], [.. m_factionDescriptors], [.. m_elementDescriptors]);
        HasFilterSelections = m_filterIsEnabled = filter.RecommendedOnly || filter.TIDGroups is { Count: > 0 };
        m_filteredUI.SetFilterTIDs(filter);
    }

    /// <summary>Resets all other toggles. What is selected afterwards narrows down the recommended heroes.</summary>
    [FromLayout]
    public void OnToggleRecommended()
    {
        if (HoldFilterChanges)
            return;
        HoldFilterChanges = true;
        ResetAllToggles(exceptRecommended: true);
        HoldFilterChanges = false;
        OnFilterChanged();
    }

    [FromLayout]
    public void OnToggleWarrior() => OnToggleClass(m_warriorDescriptorTID);

    [FromLayout]
    public void OnToggleRogue() => OnToggleClass(m_rougeDescriptorTID);

    [FromLayout]
    public void OnToggleCaster() => OnToggleClass(m_casterDescriptorTID);

    [FromLayout]
    public void OnToggleHuman() => OnToggleFaction(m_humanDescriptorTID);

    [FromLayout]
    public void OnToggleElf() => OnToggleFaction(m_elfDescriptorTID);

    [FromLayout]
    public void OnToggleDwarf() => OnToggleFaction(m_dwarfDescriptorTID);

    [FromLayout]
    public void OnToggleBeast() => OnToggleFaction(m_beastDescriptorTID);

    [FromLayout]
    public void OnToggleOrc() => OnToggleFaction(m_orcDescriptorTID);

    [FromLayout]
    public void OnToggleSaurian() => OnToggleFaction(m_saurianDescriptorTID);

    [FromLayout]
    public void OnToggleWild() => OnToggleFaction(m_wildDescriptorTID);

    [FromLayout]
    public void OnToggleFire() => OnToggleElement(m_fireDescriptorTID);

    [FromLayout]
    public void OnToggleWater() => OnToggleElement(m_waterDescriptorTID);

    [FromLayout]
    public void OnToggleNature() => OnToggleElement(m_natureDescriptorTID);

    [FromLayout]
    public void OnToggleLight() => OnToggleElement(m_lightDescriptorTID);

    [FromLayout]
    public void OnToggleDark() => OnToggleElement(m_darkDescriptorTID);

    [FromLayout]
    public void OnCloseUI() => UIManager.CloseUI(this);

    public void OnToggleClass(int descriptorTID) => Toggle(m_classDescriptors, descriptorTID);

    public void OnToggleFaction(int descriptorTID) => Toggle(m_factionDescriptors, descriptorTID);

    public void OnToggleElement(int descriptorTID) => Toggle(m_elementDescriptors, descriptorTID);

    private void Toggle(List<int> group, int descriptorTID)
    {
        if (descriptorTID == tid.NULL)
            return;
        if (!group.Remove(descriptorTID))
            group.Add(descriptorTID);
        OnFilterChanged();
    }

    [FromLayout]
    private void OnResetClicked() => ResetFilter(applyFilter: true);
}
