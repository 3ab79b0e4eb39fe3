namespace MORV.Shared;

/// <summary>A filter that depends only on the target.</summary>
public abstract class TargetStateFilter : TargetFilter
{
    public sealed override bool PassesFilter(CombatantInstance? caster, CombatantInstance target, CombatTargetData? optionalTargetData) =>
        Passes(target);

    protected abstract bool Passes(CombatantInstance target);
}

public sealed class TargeDamagedThisTurn : TargetStateFilter
{
    protected override bool Passes(CombatantInstance target) => target.DamagedThisTurn;
}

public sealed class TargetHasAugmentFilter : TargetStateFilter
{
    [TemplateIDField(typeof(AugmentTemplate), Required = true)] public int m_augmentTID;

    protected override bool Passes(CombatantInstance target) => target.HasAugment(m_augmentTID);
}

public sealed class TargetHasAugmentWithDescriptorFilter : TargetStateFilter
{
    [TemplateIDField(Required = true)] public int m_descriptorTID;

    protected override bool Passes(CombatantInstance target) => target.HasAugmentOfType(m_descriptorTID);
}

public sealed class TargetHasShieldsFilter : TargetStateFilter
{
    protected override bool Passes(CombatantInstance target) => target.TotalShields > 0;
}

/// <summary>Accepts fighters whose value of a stat is above 0.</summary>
public sealed class TargetHasStatFilter : TargetStateFilter
{
    [TemplateIDField(typeof(StatTemplate), Required = true)] public int m_statTID;

    protected override bool Passes(CombatantInstance target) => TargetingUtils.GetStatValue(target, m_statTID) > 0;
}

/// <summary>Accepts fighters who have taken a hit for somebody else since the start of their last turn.</summary>
public sealed class TargetHasTakenHitForOtherCombatantFilter : TargetStateFilter
{
    protected override bool Passes(CombatantInstance target) => target.HasTakenHitForOtherCombatant;
}

public sealed class TargetHasTalentFilter : TargetStateFilter
{
    [TemplateIDField(typeof(TalentTemplate), Required = true)] public int m_talentTemplateTID;

    protected override bool Passes(CombatantInstance target) => target.HasTalentOfType(m_talentTemplateTID);
}

public sealed class TargetIsActiveCombatantFilter : TargetStateFilter
{
    protected override bool Passes(CombatantInstance target) => target == target.Combat?.ActiveCombatant;
}

public sealed class TargetIsAliveFilter : TargetStateFilter
{
    protected override bool Passes(CombatantInstance target) => target.IsAlive;
}

public sealed class TargetIsBacklineFilter : TargetStateFilter
{
    protected override bool Passes(CombatantInstance target) => !target.IsFrontline;
}

public sealed class TargetIsFrontlineFilter : TargetStateFilter
{
    protected override bool Passes(CombatantInstance target) => target.IsFrontline;
}

public sealed class TargetIsProtectedFilter : TargetStateFilter
{
    protected override bool Passes(CombatantInstance target) => target.IsProtected;
}

public sealed class TargetIsStealthedFilter : TargetStateFilter
{
    protected override bool Passes(CombatantInstance target) => TargetingUtils.IsStealthed(target);
}
