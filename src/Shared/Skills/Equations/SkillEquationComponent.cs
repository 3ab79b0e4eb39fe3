namespace MORV.Shared;

/// <summary>A formula that calculates the amount of an action. Equations must neither change anything nor draw random numbers.</summary>
[DataSheetObject]
public abstract class SkillEquationComponent : PolymorphicObject
{
    /// <summary>Everything except the session can be null. For a description, for example, there is no target.</summary>
    public float GetValue(GameSession session, SkillAction? action, CombatantInstance? caster, CombatantInstance? target,
        SkillActionInstanceInfo? context, ProgressionSaveData? skillProgress) =>
        GetValue(new EquationInput(session, action, caster, target, context, skillProgress));

    protected abstract float GetValue(in EquationInput input);
}

/// <summary>Evaluates the equation of an action.</summary>
public static class SkillEquations
{
    /// <summary>Uses the context's caster and level. Returns 0 if there is no equation.</summary>
    public static float Evaluate(this SkillEquationComponent? equation, SkillAction action, SkillActionInstanceInfo context,
        CombatantInstance? target) =>
        equation?.GetValue(context.Session, action, context.Caster, target, context, context.Progress) ?? 0;
}
