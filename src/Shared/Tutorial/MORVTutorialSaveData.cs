namespace MORV.Shared;

/// <summary>The tutorials that the player has done, and those still to do.</summary>
public sealed class MORVTutorialSaveData : CGSSaveData
{
    public bool m_csrTutorialsEnabled = true;
    public List<int> m_completedTutorialIDs = [];
    public List<int> m_toCompleteTutorialTIDs = [];
    public bool m_tutorialUpgradeActive;

    public override string PersistObjectName => "Tutorial";
}
