namespace MORV.Client;

/// <summary>The screen that shows a single skill.</summary>
public sealed class SkillInspectorUI : Component, IHideSkillDetails
{
    [FromLayout] private readonly SkillDetailsPanel m_skillDetails = null!;

    /// <returns>Null if there is nothing to show.</returns>
    public static SkillInspectorUI? OpenUI(SkillEntry.EntryInitData? data)
    {
        var screen = data is null ? null : UIManager.OpenTracked<SkillInspectorUI>(MORVUISettings.Instance.SkillInspectorUITID);
        screen?.Initialize(data!);
        return screen;
    }

    /// <inheritdoc cref="OpenUI(SkillEntry.EntryInitData?)"/>
    [PublicAPI]
    public static SkillInspectorUI? OpenUI(CombatantInstance? hero, SkillSaveData? saveData)
    {
        if (hero is null || saveData is null)
            return null;
        var skill = hero.ActivatableSkills.FirstOrDefault(skill => skill.Template.TID == saveData.SkillTID);
        return OpenUI(new SkillEntry.EntryInitData(hero, skillInfo: null, skill, saveData, onClicked: null));
    }

    /// <summary>Shows the skill as a new hero has it, even if the player doesn't own that hero.</summary>
    /// <param name="hero">Null for a skill without a hero, which has no rank.</param>
    /// <param name="unlockedSlots">How many slots each of the hero's skills has unlocked.</param>
    public static SkillInspectorUI? OpenUI(CombatantTemplate? hero, SkillTemplate skill, int unlockedSlots)
    {
        var progress = ProgressionMappingTemplate.CreateStartingProgress(
            hero?.m_progressionMappingTID ?? skill.ProgressionMappingTID, Session.Loader);
        progress.SetHeroRank(unlockedSlots * HeroRankFlags_Extensions.SLOTS_PER_SKILL - 1);

        // Without a skill instance, the rank is taken from this progress and not from the new hero's.
        return OpenUI(new SkillEntry.EntryInitData(
            hero?.CreateCombatant(Session), skillInfo: null, skill: null, new SkillSaveData(skill.TID, progress), onClicked: null));
    }

    public void Initialize(SkillEntry.EntryInitData data) => m_skillDetails.Initialize(data, this);

    [FromLayout]
    public void HideSkillDetails() => CloseUI();

    public void CloseUI() => UIManager.CloseUI(this);
}

public static class SkillTemplate_Extension
{
    /// <inheritdoc cref="SkillInspectorUI.OpenUI(CombatantTemplate?, SkillTemplate, int)"/>
    public static void ShowGenericInspector(this SkillTemplate skill, CombatantTemplate? hero, int unlockedSlots) =>
        SkillInspectorUI.OpenUI(hero, skill, unlockedSlots);
}

internal sealed class SkillOnScreen(SkillTemplate rule) : OnScreen<SkillTemplate>(rule), IInspectable
{
    public void ShowGenericInspector() => Rule.ShowGenericInspector(hero: null, unlockedSlots: 0);
}
