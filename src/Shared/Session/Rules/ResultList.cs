namespace MORV.Shared;

/// <summary>A list of results that are run one after another.</summary>
public sealed class ResultList : PolymorphicListBase<Result>
{
    /// <returns>Whether all results that were run have succeeded. Those whose conditions aren't met are skipped.</returns>
    public bool RunResults(EventParticipant participant)
    {
        var succeeded = true;
        foreach (var result in this)
        {
            // Null entries occur if a data sheet has extended the list.
            if (result is not null && result.TestConditions(participant))
                succeeded &= result.RunResult(participant);
        }
        return succeeded;
    }

    public bool TestConditions(EventParticipant participant) => TrueForAll(result => result?.TestConditions(participant) != false);

    public void CacheSceneObjects() => ForEach(result => result?.CacheSceneObjects());

    public void GetDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> inOutList) =>
        ForEach(result => result?.GetDisplayInfo(participant, inOutList));
}

/// <summary>Several results with common conditions.</summary>
public sealed class ResultListResult : Result
{
    [ResultListButton] private readonly ResultList m_results = [];

    public ResultList Results => m_results;

    public override bool RunResult(EventParticipant participant) => m_results.RunResults(participant);

    public override bool TestConditions(EventParticipant participant) =>
        base.TestConditions(participant) && m_results.TestConditions(participant);

    public override void CacheSceneObjects() => m_results.CacheSceneObjects();

    public override void GetDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> inOutList) =>
        m_results.GetDisplayInfo(participant, inOutList);
}
