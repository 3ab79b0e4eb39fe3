namespace MORV.Shared;

/// <summary>The lessons for which the service has arranged throws, boxes and battles. It does so once, however often a lesson begins anew.</summary>
public sealed class ArrangedTutorialsSaveData : CGSSaveData
{
    private readonly HashSet<int> m_tutorialTIDs = [];

    /// <summary>Those whose arranged battle was won.</summary>
    private readonly HashSet<int> m_wonTutorialTIDs = [];

    public override string PersistObjectName => "ArrangedTutorials";

    /// <returns>False: it was there.</returns>
    public bool Add(int tutorialTID) => m_tutorialTIDs.Add(tutorialTID);

    public bool HasWon(int tutorialTID) => m_wonTutorialTIDs.Contains(tutorialTID);

    public void AddWin(int tutorialTID) => m_wonTutorialTIDs.Add(tutorialTID);
}
