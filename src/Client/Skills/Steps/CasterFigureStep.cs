namespace MORV.Client;

/// <summary>A step that changes the caster's figure immediately.</summary>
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

/// <summary>Puts a base under the caster's figure.</summary>
public sealed class CreateCasterTokenBaseStep : CasterFigureStep
{
    protected override void Apply(CombatantAppearanceVisual figure) => figure.CreateTokenBase();
}

/// <summary>Removes the base under the caster's figure.</summary>
public sealed class DestroyCasterTokenBaseStep : CasterFigureStep
{
    protected override void Apply(CombatantAppearanceVisual figure) => figure.DestroyTokenBase();
}
