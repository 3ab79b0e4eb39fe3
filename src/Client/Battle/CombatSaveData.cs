namespace MORV.Client;

/// <summary>The player's settings for battles, and which warnings and explanations are no longer shown.</summary>
public sealed class CombatSaveData : ClientSaveData
{
    private CombatPlaySpeed m_playSpeed;
    private bool m_autoPlay;
    private bool m_diceRollAnimation = true;
    private bool m_showTowerModeWarning = true;
    private bool m_skipEquippedItemWarning;
    private bool m_zigguratSkipEncounterInProgress;
    private bool m_zigguratSkipHowItWorksUI;
    private bool m_storageHowItWorksSeen;

    public override string PersistObjectName => "Combat";

    public CombatPlaySpeed PlaySpeed { get => m_playSpeed; set => m_playSpeed = value; }
    public bool AutoPlay { get => m_autoPlay; set => m_autoPlay = value; }
    public bool DiceRollAnimation { get => m_diceRollAnimation; set => m_diceRollAnimation = value; }
    public bool ShowTowerModeWarning { get => m_showTowerModeWarning; set => m_showTowerModeWarning = value; }
    public bool SkipEquippedItemWarning { get => m_skipEquippedItemWarning; set => m_skipEquippedItemWarning = value; }
    public bool ZigguratSkipEncounterInProgress { get => m_zigguratSkipEncounterInProgress; set => m_zigguratSkipEncounterInProgress = value; }
    public bool ZigguratSkipHowItWorksUI { get => m_zigguratSkipHowItWorksUI; set => m_zigguratSkipHowItWorksUI = value; }
    public bool StorageHowItWorksSeen { get => m_storageHowItWorksSeen; set => m_storageHowItWorksSeen = value; }
}
