namespace MORV.Shared;

/// <summary>A trial: a die plus what one hero brings must reach a number. How it goes colours the next battle.</summary>
public abstract class BaseSkillCheckCardTemplate : CardTemplate
{
    public int m_rollRequirement;
    public List<SKUAmount> m_skuRewards = [];
    [TemplateIDField(typeof(AugmentTemplate))] public int m_successAugment;
    public int m_successAugmentNumTurns;
    public CombatTeamID m_successAugmentTarget;
    [TemplateIDField(typeof(AugmentTemplate))] public int m_failAugment;
    public int m_failAugmentNumTurns;
    public CombatTeamID m_failAugmentTarget;

    /// <summary>What the hero adds to the roll.</summary>
    public abstract int GetModifier(CombatantSaveData hero, GameSession session);

    /// <returns>Null when that outcome leaves the next battle alone.</returns>
    public EncounterModifierSaveData? GetEncounterModifier(bool success)
    {
        var (augmentTID, turns, team) = success
            ? (m_successAugment, m_successAugmentNumTurns, m_successAugmentTarget)
            : (m_failAugment, m_failAugmentNumTurns, m_failAugmentTarget);
        return augmentTID == 0 ? null : new() { AugmentTID = augmentTID, TurnCount = turns, TeamID = team };
    }
}

/// <summary>A skill check that favours a faction, a class and an element.</summary>
public sealed class SkillCheckCardTemplate : BaseSkillCheckCardTemplate
{
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_faction;

    /// <summary>Counted from 0, like a hero's level.</summary>
    public int m_factionLevel;

    public int m_factionMod;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_class;
    public int m_classStars;
    public int m_classMod;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_element;
    public int m_elementMod;

    public int FactionLevelDisplay => m_factionLevel + 1;

    public bool MeetsFaction(CombatantSaveData hero, GameSession session) =>
        Has(hero, m_faction, session) && hero.Progress.m_level >= m_factionLevel;

    public bool MeetsClass(CombatantSaveData hero, GameSession session) =>
        Has(hero, m_class, session) && hero.Progress.m_stars >= m_classStars;

    public bool MeetsElement(CombatantSaveData hero, GameSession session) => Has(hero, m_element, session);

    public override int GetModifier(CombatantSaveData hero, GameSession session) =>
        (MeetsFaction(hero, session) ? m_factionMod : 0)
        + (MeetsClass(hero, session) ? m_classMod : 0)
        + (MeetsElement(hero, session) ? m_elementMod : 0);

    public override BoardAction CreateAction(EventParticipant participant) => new PresentSkillCheckAction(this);

    private static bool Has(CombatantSaveData hero, int descriptorTID, GameSession session) =>
        hero.GetTemplate(session.Loader)?.m_descriptorTIDs.Contains(descriptorTID) == true;
}
