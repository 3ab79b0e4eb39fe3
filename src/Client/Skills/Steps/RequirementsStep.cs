namespace MORV.Client;

/// <summary>Plays one of two lists of steps, depending on a condition. Their times count from the start of the whole sequence.</summary>
public sealed class RequirementsStep : SkillSequenceStep
{
    public RequirementList m_requirements = [];
    public SkillSequenceStepList m_passSteps = [];
    public SkillSequenceStepList m_failSteps = [];

    public override StepResult Execute(SkillSequenceStepPlayer player, SkillSequenceInstance sequence)
    {
        if (Chosen(player) is { } running)
            return running.Execute(player, sequence);

        var passes = m_requirements.ValidateRequirement(player.Participant) && m_requirements.TestRequirement(player.Participant);
        var steps = passes ? m_passSteps : m_failSteps;
        player.SetStepData(this, steps);
        steps.Init(player);
        return steps.Count == 0 ? StepResult.Succeeded : StepResult.InProgress;
    }

    public override void CleanUp(SkillSequenceStepPlayer player) => Chosen(player)?.CleanUp(player);

    public override void Invert(SkillSequenceStepPlayer player) => Chosen(player)?.Invert(player);

    private SkillSequenceStepList? Chosen(SkillSequenceStepPlayer player) => player.GetStepData<SkillSequenceStepList>(this);
}
