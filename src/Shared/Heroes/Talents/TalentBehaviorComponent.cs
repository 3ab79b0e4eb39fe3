namespace MORV.Shared;

/// <summary>The behaviour of a talent that the battle executes when a trigger fires. The trigger's class determines when that is.</summary>
public interface IHasTriggers
{
    RuneTrigger? Triggers { get; }
}

/// <summary>What a talent does.</summary>
public abstract class TalentBehaviorComponent : PolymorphicObject
{
    public int m_powerRating;

    public virtual void GetStatMods(
        List<StatModification> outList, ProgressionSaveData? progress, StatsContainer? statsContainer,
        StatModification.Source source)
    {
    }

    public virtual int GetPowerRating(GameSession session, ProgressionSaveData? progress) => m_powerRating;

    public virtual TalentInstance CreateTalentInstance(TalentTemplate template, CombatantInstance fighter) =>
        new(template, fighter);

    /// <param name="optionalPrimary">The fighter who is affected by the trigger.</param>
    /// <param name="optionalContext">The action that fired the trigger.</param>
    /// <returns>Whether the talent did anything.</returns>
    public abstract bool ExecuteTalent(
        TalentInstance talent, CombatantInstance? optionalPrimary, SkillActionInstanceInfo? optionalContext);

    public virtual IEnumerable<int> GetAffectedAugments() => [];
}
