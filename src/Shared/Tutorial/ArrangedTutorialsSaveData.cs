namespace MORV.Shared;

/// <summary>The lessons for which the service has arranged throws and boxes. It does so once, however often a lesson begins anew.</summary>
public sealed class ArrangedTutorialsSaveData : CGSSaveData
{
    private readonly HashSet<int> m_tutorialTIDs = [];

    public override string PersistObjectName => "ArrangedTutorials";

    /// <returns>False: it was there.</returns>
    public bool Add(int tutorialTID) => m_tutorialTIDs.Add(tutorialTID);
}
