using StepResult = MORV.Shared.SkillSequenceStep.StepResult;

namespace MORV.Shared;

/// <summary>The steps of a sequence. They run side by side, each from its own time on.</summary>
public sealed class SkillSequenceStepList : PolymorphicListBase<SkillSequenceStep>
{
    public void Init(SkillSequenceStepPlayer player)
    {
        foreach (var step in this)
        {
            if (player.Plays(step))
                step.Init(player);
        }
    }

    /// <returns>Succeeded once no step was waiting or running any more; a step that fails doesn't fail the list.</returns>
    public StepResult Execute(SkillSequenceStepPlayer player, SkillSequenceInstance sequence)
    {
        var result = StepResult.Succeeded;
        foreach (var step in this)
        {
            if (!player.Plays(step) || sequence.GetStepStatus(step) is StepResult.Succeeded or StepResult.Failed)
                continue;

            result = StepResult.InProgress;
            if (player.CurrExecutionTime >= step.ExecuteAtTime)
                sequence.SetStepStatus(step, step.Execute(player, sequence));
        }
        return result;
    }

    public void CleanUp(SkillSequenceStepPlayer player)
    {
        foreach (var step in this)
            step.CleanUp(player);
    }

    public void Invert(SkillSequenceStepPlayer player)
    {
        for (var i = Count - 1; i >= 0; i--)
            this[i].Invert(player);
    }
}
