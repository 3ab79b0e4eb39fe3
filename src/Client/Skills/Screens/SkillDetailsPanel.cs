namespace MORV.Client;

/// <summary>A screen that contains a <see cref="SkillDetailsPanel"/> and can close it.</summary>
public interface IHideSkillDetails
{
    void HideSkillDetails();
}

/// <summary>
/// Shows a skill at one level, with the effects that it applies or mentions. If it's compared with another level, that one is shown, and
/// the differences are highlighted.
/// </summary>
public sealed partial class SkillDetailsPanel : Component
{
    [FromLayout] private readonly SkillAppearanceVisualPanel? m_appearancePanel;

    /// <summary>Where gains float up. This is on the picture, because next to the level they would cover text.</summary>
    [FromLayout] private readonly SceneObject? m_gainAnchor;

    /// <summary>The skill's own level. Always hidden, because <see cref="m_levelPreviewProgressionVisual"/> shows it as well.</summary>
    [FromLayout] private readonly ProgressionVisual? m_levelProgressionVisual;

    /// <summary>Shows the level that the skill's own is compared with, or the skill's own if there is nothing to compare.</summary>
    [FromLayout] private readonly ProgressionVisual? m_levelPreviewProgressionVisual;

    [FromLayout] private readonly DescriptorVisual? m_skillTypeVisual;

    [FromLayout] private readonly Label? m_cooldownText;

    /// <summary>Shows the other level's cooldown in the same place, if it is different.</summary>
    [FromLayout] private readonly Label? m_cooldownPreviewText;

    [FromLayout, TemplateIDField] private readonly int m_augmentEntryTID;
    [FromLayout] private readonly SceneObject m_augmentsAnchor = null!;
    [FromLayout] private readonly EntryListElement m_augmentEntries = null!;

    /// <summary>The tags around a value that changes.</summary>
    [FromLayout] private readonly string m_descTextHighlightOpenHtmlTags = "", m_descTextHighlightCloseHtmlTags = "";

    [FromLayout] private readonly SkillRankProgressionVisual? m_rankVisual;

    private ProgressionSaveData? m_progress;
    private SkillTemplate? m_skillTemplate;
    private IHideSkillDetails? m_parentUI;

    public SkillEntry.EntryInitData? InitData { get; private set; }

    /// <param name="parent">Null if the panel can't be closed.</param>
    public void Initialize(SkillEntry.EntryInitData data, IHideSkillDetails? parent)
    {
        m_parentUI = parent;
        Initialize(data, data.SaveData?.Progress, compareToProgress: null);
    }

    /// <param name="progress">The skill's own progress.</param>
    /// <param name="compareToProgress">Null if there is nothing to compare.</param>
    public void Initialize(SkillEntry.EntryInitData? data, ProgressionSaveData? progress, ProgressionSaveData? compareToProgress)
    {
        InitData = data;
        if (data is null || progress is null)
            return;

        m_skillTemplate = Session.Loader.LoadAsset<SkillTemplate>(data.SaveData?.SkillTID ?? tid.NULL);
        m_progress = progress;
        m_cooldownDelta = 0;
        RefreshRank(data, progress);
        RefreshUpgradeProgress(compareToProgress ?? progress);
    }

    /// <summary>Compares the skill's own progress with another one.</summary>
    public void RefreshUpgradeProgress(ProgressionSaveData upgradeProgress)
    {
        if (m_skillTemplate is not { } skill)
            return;

        m_appearancePanel?.Initialize(skill.Appearance, upgradeProgress, GetActionMadlibs(upgradeProgress));
        m_levelProgressionVisual?.Initialize(m_progress, skill.ProgressionMappingTID);
        m_levelPreviewProgressionVisual?.Initialize(upgradeProgress, skill.ProgressionMappingTID);
        m_levelProgressionVisual?.Owner.IsActive = false;
        m_levelPreviewProgressionVisual?.Owner.IsActive = true;
        m_skillTypeVisual?.Initialize(Session.GameSettings.GetCombatDieTypeDescriptor(skill.DescriptorTIDs));

        var own = skill.GetCooldownTurns(m_progress);
        var other = skill.GetCooldownTurns(upgradeProgress);
        m_cooldownText.ShowCooldown(skill, m_progress);
        m_cooldownPreviewText.ShowCooldown(skill, upgradeProgress);
        m_cooldownText?.Owner.IsActive = own == other;
        m_cooldownPreviewText?.Owner.IsActive = own != other;
        RecreateAugmentEntries(upgradeProgress);
    }

    public void ShowUpgradePreview(int numLevelsToUpgrade)
    {
        if (numLevelsToUpgrade > 0 && m_progress is not null)
            RefreshUpgradeProgress(Raised(numLevelsToUpgrade));
    }

    /// <summary>Returns the values for the description. Those that change are enclosed in the highlight tags.</summary>
    public MadlibBlock? GetActionMadlibs(ProgressionSaveData? compareToProgress)
    {
        var own = m_skillTemplate!.GetArgDict(Session, m_progress);
        var other = compareToProgress is null ? [] : m_skillTemplate.GetArgDict(Session, compareToProgress);
        foreach (var (key, value) in own.ToList())
        {
            if (other.GetValueOrDefault(key) is { } changed && !IsSame(value, changed))
                own[key] = () => m_descTextHighlightOpenHtmlTags + WordsOf(changed) + m_descTextHighlightCloseHtmlTags;
        }
        return SkillHelpers.ArgDictToMadLibBlock(own);
    }

    public void RecreateAugmentEntries(ProgressionSaveData? compareToProgress)
    {
        DestroyAugmentEntries();
        CreateAugmentEntries(compareToProgress);
    }

    public void DestroyAugmentEntries() => m_augmentEntries.ClearEntries();

    /// <summary>Shows the effects of the other level. Those that are new are highlighted.</summary>
    public void CreateAugmentEntries(ProgressionSaveData? compareToProgress)
    {
        var own = GetAugmentTIDs(m_progress);
        var shown = compareToProgress is null ? own : GetAugmentTIDs(compareToProgress);
        m_augmentsAnchor.IsActive = shown.Count > 0;
        shown.ForEach(augmentTID => CreateAugmentEntry(augmentTID, isHighlighted: !own.Contains(augmentTID)));
        m_augmentsAnchor.IsActive = m_augmentEntries.EntryCount > 0;
    }

    public void CreateAugmentEntry(int augmentTID, bool isHighlighted)
    {
        if (Session.Loader.LoadAsset<AugmentTemplate>(augmentTID) is not { } augment
            || m_augmentEntries.AddEntry<AugmentEntry>(m_augmentEntryTID) is not { } entry)
            return;

        entry.Initialize(new AugmentEntry.EntryInitData(augment));
        entry.SetHighlighted(isHighlighted);
    }

    /// <summary>Returns the effects that the skill applies at this progress, followed by those that its description mentions.</summary>
    public List<int> GetAugmentTIDs(ProgressionSaveData? progress)
    {
        if (progress is null || m_skillTemplate is not { } skill)
            return [];

        var participant = new EventParticipant(Session, new SkillProgressionEventData(progress));
        return [.. skill.Actions.OfType<ApplyAugmentSkillAction>()
            .Where(action => !action.HasRequirement() || action.TestRequirementByType<SkillProgressRequirement>(participant))
            .Select(action => action.AugmentTID)
            .Union(EffectGlossary.FindIn(skill.Describe(Session, progress)).Select(effect => effect.TID))];
    }

    [PublicAPI]
    public void OnHideSkillDetails() => m_parentUI?.HideSkillDetails();

    protected override void OnDeactivated()
    {
        DestroyAugmentEntries();
        m_newAugmentTIDs.Clear();
    }

    private static bool IsSame(object one, object other) =>
        one is Func<string?> words && other is Func<string?> otherWords ? words() == otherWords() : one.Equals(other);

    private static string? WordsOf(object value) => value switch
    {
        Func<string?> words => words(),
        LocalizationText text => text.Text,
        IFormattable number => number.ToString(null, Locale.Instance.NumberFormat),
        _ => value.ToString(),
    };

    private void RefreshRank(SkillEntry.EntryInitData data, ProgressionSaveData progress)
    {
        if (m_rankVisual is null)
            return;

        m_rankVisual.Owner.IsActive = data.Combatant is not null;
        if (data is { Combatant: { } hero, Skill: CombatantSkillInstance skill })
            m_rankVisual.Initialize(hero, skill);
        else if (data is { Combatant.Template: { } template, SaveData: { } saved })
            m_rankVisual.Initialize(progress.NumSlotsUnlocked(template.m_baseSkills.GetSkillIndex(saved.SkillTID)), isMax: false);
    }

    private ProgressionSaveData Raised(int levels) =>
        ProgressionHelpers.CreatePreviewProgressionState(m_progress, ProgressionType.Level, levels)!;
}
