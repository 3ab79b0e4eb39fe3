namespace MORV.Shared;

/// <summary>A trigger that concerns a fighter.</summary>
public abstract class CombatantRuneTrigger : RuneTrigger
{
    /// <summary>A filter for the caster, which is the owner of a talent or, for a rune, the fighter concerned. 0 for no filter.</summary>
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

/// <summary>Fires when a fighter enters the battle.</summary>
public sealed class CombatantSpawnTrigger : CombatantRuneTrigger;

/// <summary>Fires when the dice of a skill have been rolled.</summary>
public sealed class DiceRolledTrigger : CombatantRuneTrigger;

/// <summary>Fires before the bonus for a critical hit or heal is calculated. For talents only.</summary>
public sealed class CritBonusDamageCalculatedTrigger : CombatantRuneTrigger;

/// <summary>Fires before the roll for a critical hit or heal. For talents only.</summary>
public sealed class CritCalculatedTrigger : CombatantRuneTrigger;

/// <summary>Fires before the damage of a hit is calculated. For talents only.</summary>
public sealed class DamageBeingCalculatedTrigger : CombatantRuneTrigger;

/// <summary>Never fires, but can be used in content files. The damage of dice is calculated like any other.</summary>
public sealed class DiceDamageBeingCalculatedTrigger : CombatantRuneTrigger;

/// <summary>Fires when the damage of a hit has been calculated, but can still be changed.</summary>
public sealed class DamageCalculatedTrigger : CombatantRuneTrigger;

/// <summary>Fires before a hit of any source is applied.</summary>
public sealed class DamageDealtTrigger : CombatantRuneTrigger
{
    private readonly bool m_setDamageTargetAsPrimaryTarget;

    public override bool OverrideTargetWithOptional => m_setDamageTargetAsPrimaryTarget;
}
