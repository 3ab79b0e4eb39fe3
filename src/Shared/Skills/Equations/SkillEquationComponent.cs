namespace MORV.Shared;

/// <summary>A formula that gives an action its amount. Equations only read: they draw nothing and change nothing.</summary>
[DataSheetObject]
public abstract class SkillEquationComponent : PolymorphicObject
{
    /// <summary>Anything but the session may be missing: a description has no target.</summary>
    public float GetValue(GameSession session, SkillAction? action, CombatantInstance? caster, CombatantInstance? target,
        SkillActionInstanceInfo? context, ProgressionSaveData? skillProgress) =>
        GetValue(new EquationInput(session, action, caster, target, context, skillProgress));

    protected abstract float GetValue(in EquationInput input);
}

/// <summary>The usual way for an action to ask its equation.</summary>
public static class SkillEquations
{
    /// <summary>The value for the context's caster and level; 0 without an equation.</summary>
    public static float Evaluate(this SkillEquationComponent? equation, SkillAction action, SkillActionInstanceInfo context,
        CombatantInstance? target) =>
        equation?.GetValue(context.Session, action, context.Caster, target, context, context.Progress) ?? 0;
}
