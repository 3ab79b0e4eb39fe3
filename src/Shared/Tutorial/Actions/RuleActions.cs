namespace MORV.Shared;

/// <summary>Applies a list of results.</summary>
public sealed class ResultsAction : StatefulAction
{
    private readonly ResultList m_results = [];

    public ResultList Results => m_results;

    public override bool StartAction(EventParticipant participant)
    {
        m_results.RunResults(participant);
        return true;
    }
}

/// <summary>Waits until conditions pass. It never fails.</summary>
public sealed class RequirementsAction : StatefulAction
{
    private readonly RequirementList m_requirements = [];

    public override ActionResult CheckResult(EventParticipant participant) =>
        m_requirements.TestRequirement(participant) ? ActionResult.Succeeded : ActionResult.InProgress;
}
