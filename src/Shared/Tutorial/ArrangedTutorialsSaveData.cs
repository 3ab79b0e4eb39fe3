namespace MORV.Shared;

/// <summary>
/// The tutorials for which the service has arranged dice rolls, loot boxes and battles. It does so only once, however often a tutorial is
/// started.
/// </summary>
public sealed class ArrangedTutorialsSaveData : CGSSaveData
{
    private readonly HashSet<int> m_tutorialTIDs = [];

    /// <summary>The tutorials whose arranged battle has been won.</summary>
    private readonly HashSet<int> m_wonTutorialTIDs = [];

    public override string PersistObjectName => "ArrangedTutorials";

    /// <returns>False if the tutorial was already included.</returns>
    public bool Add(int tutorialTID) => m_tutorialTIDs.Add(tutorialTID);

    public bool HasWon(int tutorialTID) => m_wonTutorialTIDs.Contains(tutorialTID);

    public void AddWin(int tutorialTID) => m_wonTutorialTIDs.Add(tutorialTID);
}
