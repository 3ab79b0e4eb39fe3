namespace MORV.Client;

/// <summary>What screens look up about a hero or an enemy in order to show it.</summary>
public static class HeroLooks
{
    /// <param name="picture">Such as "card" or "figure": they lie below its portrait.</param>
    public static int PictureTID(this CombatantTemplate hero, string picture) => hero.Appearance.PictureTID(picture);

    /// <inheritdoc cref="PictureTID(CombatantTemplate, string)"/>
    public static int PictureTID(this AppearanceComponent? appearance, string picture) => appearance is null
        ? tid.NULL
        : AssetFactory.Instance.FindID($"{AssetFactory.Instance.FindAssetPath(appearance.SpriteTID)}/{picture}");

    public static DescriptorTemplate? Element(this CombatantTemplate hero) => GameManager.Session.Loader
        .LoadAsset<DescriptorTemplate>(GameManager.Session.GameSettings.GetElementDescriptor(hero.DescriptorTIDs));

    /// <summary>Tells what the hero's shards are, and where they are found.</summary>
    public static void OpenShardInspector(this CombatantTemplate? hero) =>
        OnScreen.Of<IInspectable>(GameManager.Session.GetCurrencyTemplate(hero?.m_associatedCurrency))?.ShowGenericInspector();

    /// <summary>Each shows the skill of its place. It is emptied where there is no skill, or one that has no levels.</summary>
    public static void ShowSkillProgress(this IEnumerable<ProgressionVisual> visuals, CombatantSaveData? hero)
    {
        foreach (var (index, visual) in visuals.Index())
        {
            var (skill, loader) = (hero?.Skills.ElementAtOrDefault(index), GameManager.Session.Loader);
            var canRise = skill is not null && ProgressionHelpers.GetSkillCostTable(skill.m_skillTID, loader) is not null;
            visual.Initialize(canRise ? skill!.Progress : null, SkillTemplate.GetProgressionMappingTID(skill?.m_skillTID ?? tid.NULL, loader));
        }
    }

    /// <summary>Fills the list with the hero's skills, each with the dice that are open at that progress.</summary>
    public static void ShowSkills(this EntryListElement list, CombatantTemplate hero, ProgressionSaveData progress, int entryTID)
    {
        list.ClearEntries();
        foreach (var (index, slot) in hero.m_baseSkills.ActivatableSkills.Index())
        {
            if (GameManager.Session.Loader.LoadAsset<SkillTemplate>(slot.SkillTID) is { } skill)
                list.AddEntry<SummoningSkillEntry>(entryTID)?.Initialize(hero, skill, progress.NumSlotsUnlocked(index));
        }
    }
}
