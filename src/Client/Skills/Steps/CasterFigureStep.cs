namespace MORV.Client;

/// <summary>Does something to the caster's figure, at once.</summary>
public abstract class CasterFigureStep : SkillSequenceStep
{
    public sealed override StepResult Execute(SkillSequenceStepPlayer player, SkillSequenceInstance sequence)
    {
        if (player.Caster.Figure() is not { } figure)
            return StepResult.Failed;
        Apply(figure);
        return StepResult.Succeeded;
    }

    protected abstract void Apply(CombatantAppearanceVisual figure);
}

/// <summary>Puts the caster's figure on its foot.</summary>
public sealed class CreateCasterTokenBaseStep : CasterFigureStep
{
    protected override void Apply(CombatantAppearanceVisual figure) => figure.CreateTokenBase();
}

/// <summary>Takes the foot from under the caster's figure.</summary>
public sealed class DestroyCasterTokenBaseStep : CasterFigureStep
{
    protected override void Apply(CombatantAppearanceVisual figure) => figure.DestroyTokenBase();
}
