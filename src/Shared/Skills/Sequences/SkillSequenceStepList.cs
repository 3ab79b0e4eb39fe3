using StepResult = MORV.Shared.SkillSequenceStep.StepResult;

namespace MORV.Shared;

/// <summary>The steps of a sequence. They run in parallel, and each starts at its own time.</summary>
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

    /// <returns>Succeeded once no step is waiting or running any more. A failed step doesn't fail the list.</returns>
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
            this[i]?.Invert(player);
    }
}
