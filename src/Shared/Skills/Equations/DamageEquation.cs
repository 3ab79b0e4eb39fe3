namespace MORV.Shared;

/// <summary>The default damage: a fraction of the caster's stat, modified by the target's defence and element.</summary>
public class DamageEquation : SkillEquationComponent
{
    protected override float GetValue(in EquationInput input)
    {
        if (input.Caster == null)
            return 0;

        var settings = input.Settings;
        var offence = input.ScalingStat;
        var defence = TargetingUtils.GetStatValue(input.Target, settings.m_defenseStatTID);
        var ignored = ((input.Action as DamageSkillAction)?.IgnoreDefensePerc ?? 0)
            + (input.Find<TalentIgnoreDefData>()?.IgnoreDefensePerc ?? 0);
        var element = settings.GetDamageModifier(input.Caster.GetElementDescriptor(), input.Target?.GetElementDescriptor() ?? 0);

        // No more than 100% of the defence can be ignored, because a negative defence would reverse the comparison of the stats.
        return CombatEquations.Damage(settings, offence, input.Scalar, offence, defence, Math.Min(ignored, 1), element, 0);
    }
}
