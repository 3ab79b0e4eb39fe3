namespace MORV.Client;

/// <summary>Introduces a hero whom the player may not own yet, with their figure, story, stars and initial skills.</summary>
public sealed class RenderedCharacterInspectorUI : Component
{
    private const int RENDER_TEXTURE_WIDTH = 1736, RENDER_TEXTURE_HEIGHT = 1024;

    [FromLayout] private readonly Label m_characterName = null!, m_characterDesc = null!;
    [FromLayout] private readonly DescriptorVisual m_elementDescriptor = null!, m_classDescriptor = null!, m_factionDescriptor = null!;
    [FromLayout] private readonly ProgressionVisual? m_rankVisual;
    [FromLayout] private readonly Label? m_levelText;
    [FromLayout] private readonly CharacterRenderPanel? m_characterRender;
    [FromLayout] private readonly CombatantPowerRatingEntry? m_powerEntry;
    [FromLayout] private readonly EntryListElement m_skillsAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_skillEntryTID;

    private CombatantTemplate? m_combatant;

    private ProgressionSaveData StartingProgress =>
        ProgressionMappingTemplate.CreateStartingProgress(m_combatant!.m_progressionMappingTID, Session.Loader);

    /// <param name="progress">The hero's progress; null for that of a new hero.</param>
    public static RenderedCharacterInspectorUI? OpenUI(int combatantTID, ProgressionSaveData? progress)
    {
        var screen = UIManager.OpenTracked<RenderedCharacterInspectorUI>(MORVUISettings.Instance.RenderedCharacterInspectorUITID);
        screen?.Initialize(combatantTID, progress);
        return screen;
    }

    public void Initialize(int combatantTID, ProgressionSaveData? progress)
    {
        m_combatant = Session.Loader.LoadAsset<CombatantTemplate>(combatantTID);
        if (m_combatant is null)
            return;

        var settings = Session.GameSettings;
        var descriptors = m_combatant.DescriptorTIDs;
        m_elementDescriptor.Initialize(settings.GetElementDescriptor(descriptors));
        m_classDescriptor.Initialize(settings.GetCombatClassDescriptor(descriptors));
        m_factionDescriptor.Initialize(settings.GetFactionDescriptor(descriptors));
        m_rankVisual?.Initialize(progress, m_combatant.m_progressionMappingTID);
        m_levelText.SetMadlibArgs("AMT", (progress ?? StartingProgress).LevelDisplay);
        m_powerEntry?.Initialize(m_combatant, progress, StatsComponent.EvaluatorType.Player);
        RefreshName();
        RefreshDesc();
        m_characterRender?.Initialize(
            m_combatant, CharacterRenderPanel.CameraPosition.Summon, RENDER_TEXTURE_WIDTH, RENDER_TEXTURE_HEIGHT);
        RecreateSkillEntries(progress);
    }

    public void RefreshName() => m_characterName.SetText(m_combatant?.Appearance?.Name);

    public void RefreshDesc() => m_characterDesc.SetText(m_combatant?.Appearance?.Desc);

    /// <summary>Shows each skill with the dice slots that are open at that progress.</summary>
    public void RecreateSkillEntries(ProgressionSaveData? progress)
    {
        if (m_combatant is null)
            m_skillsAnchor.ClearEntries();
        else
            m_skillsAnchor.ShowSkills(m_combatant, progress ?? StartingProgress, m_skillEntryTID);
    }

    /// <summary>Does nothing, like the next two, because this screen has no rows for passives.</summary>
    [PublicAPI]
    public void CreatePassiveEntries()
    {
    }

    [PublicAPI]
    public void DestroyPassiveEntries()
    {
    }

    [PublicAPI]
    public void RecreatePassiveEntries()
    {
    }

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
