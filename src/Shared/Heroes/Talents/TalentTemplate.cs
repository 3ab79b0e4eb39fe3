namespace MORV.Shared;

/// <summary>A passive ability of a hero or an enemy, which may come from a talent tree, an amulet or an enchantment.</summary>
[CreateETLObjectType("talent")]
public sealed class TalentTemplate : TemplateObject, IHasDescriptors, IHasAppearance, IHasSkillActions
{
    /// <summary>Includes the tier, if the talent belongs to one.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_descriptorTIDs = [];

    private readonly AppearanceComponent? m_appearance;
    public TalentBehaviorComponent? m_talentBehavior;

    /// <summary>0 for no limit.</summary>
    public int m_usesPerBattle;

    /// <summary>The uses between two turns of the owner; 0 for no limit.</summary>
    public int m_usesPerTurn;

    public bool m_hideAugmentsInInspector;

    public IReadOnlyList<int> DescriptorTIDs => m_descriptorTIDs;
    public AppearanceComponent? Appearance => m_appearance;
    public SkillActionList? Actions => (m_talentBehavior as TriggeredActionTalentComponent)?.m_actions;

    public TalentInstance? CreateInstance(CombatantInstance fighter) => m_talentBehavior?.CreateTalentInstance(this, fighter);

    /// <summary>Appends to the list, because callers collect the changes of several talents.</summary>
    public void GetStatMods(
        List<StatModification> outList, ProgressionSaveData? progress, StatsContainer? statsContainer,
        StatModification.Source source, StatModification.Source excludedSources = 0)
    {
        if ((source & excludedSources) == 0)
            m_talentBehavior?.GetStatMods(outList, progress, statsContainer, source);
    }

    public int GetPowerRating(GameSession session, ProgressionSaveData? progress = null) =>
        m_talentBehavior?.GetPowerRating(session, progress) ?? 0;

    /// <summary>The distinct augments that the talent applies or removes.</summary>
    public IEnumerable<int> GetAffectedAugments() => m_talentBehavior?.GetAffectedAugments().Distinct() ?? [];

    public TalentPointTierDescriptor? GetTier(GameSession session) =>
        session.Loader.LoadAsset<TalentPointTierDescriptor>(session.GameSettings.GetTalentTierDescriptor(m_descriptorTIDs));

    /// <summary>Counted from 1; 0 if the talent has no tier.</summary>
    public int GetTalentTierNumber(GameSettings gameSettings) =>
        gameSettings.TalentTierDescriptorTIDs.IndexOf(gameSettings.GetTalentTierDescriptor(m_descriptorTIDs)) + 1;
}
