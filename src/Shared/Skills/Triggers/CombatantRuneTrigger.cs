namespace MORV.Shared;

/// <summary>Something that happens to a fighter and that runes and talents can react to.</summary>
public abstract class CombatantRuneTrigger : RuneTrigger
{
    /// <summary>What the caster must pass: the talent's owner, or the fighter that a rune is about. 0 for anybody.</summary>
    [TemplateIDField(typeof(TargetBaseFilter))] public int m_activateFilterTID;

    public override bool ShouldActivate(EventParticipant participant)
    {
        if (participant.GetDataByType<GameSession>() is not { } session
            || participant.GetDataByType<CombatTargetData>() is not { } targets)
        {
            return false;
        }

        return session.Loader.LoadAsset<TargetBaseFilter>(m_activateFilterTID) is not { } filter
            || (targets.Caster is { } caster && filter.PassesFilter(caster, caster, targets));
    }
}

/// <summary>A fighter enters the battle.</summary>
public sealed class CombatantSpawnTrigger : CombatantRuneTrigger;

/// <summary>The dice of a skill have fallen.</summary>
public sealed class DiceRolledTrigger : CombatantRuneTrigger;

/// <summary>Before the critical bonus of a hit or a heal is read. For talents only.</summary>
public sealed class CritBonusDamageCalculatedTrigger : CombatantRuneTrigger;

/// <summary>Before the throw for a critical hit or heal. For talents only.</summary>
public sealed class CritCalculatedTrigger : CombatantRuneTrigger;

/// <summary>Before the equation of a hit. For talents only.</summary>
public sealed class DamageBeingCalculatedTrigger : CombatantRuneTrigger;

/// <summary>Files may name it, but no battle raises it: a die's hit is worked out like any other.</summary>
public sealed class DiceDamageBeingCalculatedTrigger : CombatantRuneTrigger;

/// <summary>A hit has its amount, which can still be changed.</summary>
public sealed class DamageCalculatedTrigger : CombatantRuneTrigger;

/// <summary>A hit of any source is about to land.</summary>
public sealed class DamageDealtTrigger : CombatantRuneTrigger
{
    public bool m_setDamageTargetAsPrimaryTarget;

    public override bool OverrideTargetWithOptional => m_setDamageTargetAsPrimaryTarget;
}
