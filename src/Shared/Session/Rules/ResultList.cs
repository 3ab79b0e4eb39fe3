namespace MORV.Shared;

/// <summary>Effects that happen one after the other.</summary>
public sealed class ResultList : PolymorphicListBase<Result>
{
    /// <returns>Whether all that ran succeeded. One whose conditions fail is passed over.</returns>
    public bool RunResults(EventParticipant participant)
    {
        var succeeded = true;
        foreach (var result in this)
        {
            // A data sheet that lengthens the list leaves empty entries.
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

/// <summary>Several effects under common conditions.</summary>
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
