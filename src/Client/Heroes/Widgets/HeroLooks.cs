namespace MORV.Client;

/// <summary>Looks up what screens need to show a hero or an enemy.</summary>
public static class HeroLooks
{
    /// <param name="picture">The name of a picture that is stored below the portrait, such as "card" or "figure".</param>
    public static int PictureTID(this CombatantTemplate hero, string picture) => hero.Appearance.PictureTID(picture);

    /// <inheritdoc cref="PictureTID(CombatantTemplate, string)"/>
    public static int PictureTID(this AppearanceComponent? appearance, string picture) => appearance is null
        ? tid.NULL
        : AssetFactory.Instance.FindID($"{AssetFactory.Instance.FindAssetPath(appearance.SpriteTID)}/{picture}");

    public static DescriptorTemplate? Element(this CombatantTemplate hero) => GameManager.Session.Loader
        .LoadAsset<DescriptorTemplate>(GameManager.Session.GameSettings.GetElementDescriptor(hero.DescriptorTIDs));

    /// <summary>Opens a window that explains the hero's shards and where to find them.</summary>
    public static void OpenShardInspector(this CombatantTemplate? hero) =>
        OnScreen.Of<IInspectable>(GameManager.Session.GetCurrencyTemplate(hero?.m_associatedCurrency))?.ShowGenericInspector();

    /// <summary>
    /// Shows the progress of each skill in the visual with the same index. A visual stays empty if there is no such skill, or if the skill
    /// has no levels.
    /// </summary>
    public static void ShowSkillProgress(this IEnumerable<ProgressionVisual> visuals, CombatantSaveData? hero)
    {
        foreach (var (index, visual) in visuals.Index())
        {
            var skill = hero?.Skills.ElementAtOrDefault(index);
            var loader = GameManager.Session.Loader;
            var canRise = skill is not null && ProgressionHelpers.GetSkillCostTable(skill.SkillTID, loader) is not null;
            visual.Initialize(canRise ? skill!.Progress : null, SkillTemplate.GetProgressionMappingTID(skill?.SkillTID ?? tid.NULL, loader));
        }
    }

    /// <summary>Fills the list with the hero's skills, each with the dice that are unlocked at that progress.</summary>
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
