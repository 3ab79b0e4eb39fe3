namespace MORV.Client;

/// <summary>One skill on a sheet of its own.</summary>
public sealed class SkillInspectorUI : Component, IHideSkillDetails
{
    private readonly SkillDetailsPanel m_skillDetails = null!;

    /// <returns>Null: there is nothing to show.</returns>
    public static SkillInspectorUI? OpenUI(SkillEntry.EntryInitData? data)
    {
        var screen = data is null ? null : UIManager.OpenTracked<SkillInspectorUI>(MORVUISettings.Instance.m_skillInspectorUITID);
        screen?.Initialize(data!);
        return screen;
    }

    /// <inheritdoc cref="OpenUI(SkillEntry.EntryInitData?)"/>
    public static SkillInspectorUI? OpenUI(CombatantInstance? hero, SkillSaveData? saveData)
    {
        if (hero is null || saveData is null)
            return null;
        var skill = hero.ActivatableSkills.FirstOrDefault(skill => skill.Template.TID == saveData.SkillTID);
        return OpenUI(new SkillEntry.EntryInitData(hero, skillInfo: null, skill, saveData, onClicked: null));
    }

    /// <summary>The skill as a new hero has it, whom the player may not own.</summary>
    /// <param name="hero">Null: it is nobody's, and has no rank.</param>
    /// <param name="unlockedSlots">Of each of the hero's skills.</param>
    public static SkillInspectorUI? OpenUI(CombatantTemplate? hero, SkillTemplate skill, int unlockedSlots)
    {
        var progress = ProgressionMappingTemplate.CreateStartingProgress(
            hero?.m_progressionMappingTID ?? skill.ProgressionMappingTID, Session.Loader);
        progress.SetHeroRank(unlockedSlots * HeroRankFlags_Extensions.SLOTS_PER_SKILL - 1);

        // Without an instance of the skill, its rank is read from this progress and not from the new hero's.
        return OpenUI(new SkillEntry.EntryInitData(
            hero?.CreateCombatant(Session), skillInfo: null, skill: null, new SkillSaveData(skill.TID, progress), onClicked: null));
    }

    public void Initialize(SkillEntry.EntryInitData data) => m_skillDetails.Initialize(data, this);

    public void HideSkillDetails() => CloseUI();

    public void CloseUI() => UIManager.CloseUI(this);
}

public static class SkillTemplate_Extension
{
    /// <inheritdoc cref="SkillInspectorUI.OpenUI(CombatantTemplate?, SkillTemplate, int)"/>
    public static void ShowGenericInspector(this SkillTemplate skill, CombatantTemplate? hero, int unlockedSlots) =>
        SkillInspectorUI.OpenUI(hero, skill, unlockedSlots);
}

internal sealed class SkillOnScreen(SkillTemplate it) : OnScreen<SkillTemplate>(it), IInspectable
{
    public void ShowGenericInspector() => It.ShowGenericInspector(hero: null, unlockedSlots: 0);
}
