namespace MORV.Client;

/// <summary>A skill at one level, with the effects it gives or names. Against a higher level, what changes is marked.</summary>
public sealed class SkillDetailsPanel : AppearanceVisualPanel
{
    [TemplateIDField] private readonly int m_augmentEntryTID, m_upgradeFloatTextTID;
    private readonly Label m_levelText = null!, m_description = null!;
    private readonly DescriptorVisual m_skillTypeVisual = null!;
    private readonly SceneObject m_augmentsAnchor = null!;
    private readonly EntryListElement m_augments = null!;

    /// <param name="compareToProgress">The level to show in its place; null for its own.</param>
    public void Initialize(SkillTemplate skill, ProgressionSaveData progress, ProgressionSaveData? compareToProgress = null)
    {
        var shown = compareToProgress ?? progress;
        Initialize(skill.Appearance);
        SkillEntry.ShowLevel(m_levelText, skill, shown);
        m_description.SetText(skill.Appearance?.GetDescForProgression(shown), GetActionMadlibs(skill, progress, shown));
        m_skillTypeVisual.Initialize(Session.GameSettings.GetCombatDieTypeDescriptor(skill.DescriptorTIDs));

        var (own, augments) = (GetAugmentTIDs(skill, progress), GetAugmentTIDs(skill, shown));
        m_augmentsAnchor.IsActive = augments.Count > 0;
        m_augments.ClearEntries();
        foreach (int augmentTID in augments)
        {
            if (Session.Loader.LoadAsset<AugmentTemplate>(augmentTID)?.Appearance is { } augment)
                m_augments.AddEntry<SkillAugmentEntry>(m_augmentEntryTID)?.Initialize(augment, isNew: !own.Contains(augmentTID));
        }
    }

    public void AnimateUpgrade(int levelDelta)
    {
        m_icon!.Owner.Get<Animator>()!.SetTrigger("tCollect");
        FloatTextUI.OpenUI(m_upgradeFloatTextTID, m_icon.Owner, MadlibBlock.With("AMT", levelDelta));
    }

    private static MadlibBlock? GetActionMadlibs(SkillTemplate skill, ProgressionSaveData own, ProgressionSaveData shown)
    {
        var (before, values) = (skill.GetArgDict(Session, own), skill.GetArgDict(Session, shown));
        foreach (var (key, value) in values.Where(pair => pair.Value is int or float or double).ToList())
        {
            if (!value.Equals(before.GetValueOrDefault(key)))
                values[key] = () => new LocalizationText("SHEET_CHANGED_VALUE")
                    .GetStringWithFormat(MadlibBlock.With("AMT", Convert.ToDouble(value)));
        }
        return SkillHelpers.ArgDictToMadLibBlock(values);
    }

    private static List<int> GetAugmentTIDs(SkillTemplate skill, ProgressionSaveData progress)
    {
        var participant = new EventParticipant(Session, new SkillProgressionEventData(progress));
        return [.. skill.Actions.OfType<ApplyAugmentSkillAction>()
            .Where(action => !action.HasRequirement() || action.TestRequirementByType<SkillProgressRequirement>(participant))
            .Select(action => action.AugmentTID)
            .Union(EffectWords.NamedIn(skill.Describe(Session, progress)).Select(effect => effect.TID))];
    }
}
