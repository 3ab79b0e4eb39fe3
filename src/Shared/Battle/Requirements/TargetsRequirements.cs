namespace MORV.Shared;

/// <summary>Compares a number that is calculated from some of the skill's targets.</summary>
public abstract class TargetsNumericRequirement<T> : ReqNumericT<T> where T : struct, INumber<T>
{
    [EnumFlag] public CombatTargetSelectionFlags m_targets;

    public override bool ValidateRequirement(EventParticipant participant) =>
        m_targets != CombatTargetSelectionFlags.None && participant.GetDataByType<CombatTargetData>() is not null;

    protected sealed override T? GetNumericArgument(EventParticipant participant) =>
        participant.GetDataByType<CombatTargetData>() is { } targets ? Measure(targets.Gather(m_targets)) : T.Zero;

    protected abstract T Measure(List<CombatantInstance> fighters);
}

/// <summary>Compares the number of living allies of the first target.</summary>
public sealed class AllyCountRequirement : TargetsNumericRequirement<int>
{
    protected override int Measure(List<CombatantInstance> fighters)
    {
        if (fighters is not [{ Combat: { } combat } first, ..])
            return 0;
        var count = 0;
        foreach (var other in combat.AllCombatants)
        {
            if (other.CurrentTeam == first.CurrentTeam && other.PositionIndex != first.PositionIndex && other.IsAlive)
                count++;
        }
        return count;
    }
}

/// <summary>Compares the first target's remaining health, from 0 to 1.</summary>
public sealed class TargetHealthPercentRequirement : TargetsNumericRequirement<float>
{
    protected override float Measure(List<CombatantInstance> fighters) => fighters is [var first, ..] ? first.HealthPercentage : 0;
}

/// <summary>Compares how many targets have a certain faction, class or element.</summary>
public class TargetCountWithDescriptorRequirement : TargetsNumericRequirement<int>
{
    [TemplateIDField(Required = true)] public int m_descriptorTID;

    protected sealed override int Measure(List<CombatantInstance> fighters)
    {
        var count = 0;
        foreach (var fighter in fighters)
        {
            if (Carries(fighter))
                count++;
        }
        return count;
    }

    protected virtual bool Carries(CombatantInstance fighter) => fighter.Template?.DescriptorTIDs.Contains(m_descriptorTID) == true;
}

/// <summary>Compares how many targets have an augment of a certain type.</summary>
public sealed class TargetCountWithAugmentDescriptorRequirement : TargetCountWithDescriptorRequirement
{
    protected override bool Carries(CombatantInstance fighter) => fighter.HasAugmentOfType(m_descriptorTID);
}
