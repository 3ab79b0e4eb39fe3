namespace MORV.Shared;

/// <summary>A guild's run on its ziggurat. Times are in Unix seconds; 0 means not yet.</summary>
public sealed class ZigguratActivitySaveData
{
    public List<ZigguratEncounterSaveData> m_stage1Encounters = [];
    public List<ZigguratEncounterSaveData> m_stage2Encounters = [];
    public ZigguratEncounterSaveData? m_stage3Encounter = new();

    /// <summary>The buff that all enemies of the second stage have.</summary>
    public int m_stage2MetaBuffTID;

    public ZigguratRewardPayoutState m_payoutState;

    public long m_modStartTime;
    public long m_startTime;
    public long m_scheduledEndTime;
    public long m_endedTime;
    public long m_stage1CompletedTime;
    public long m_stage2CompletedTime;
    public long m_stage3CompletedTime;

    public bool m_stage1CompleteRewardsMailed;
    public bool m_stage2CompleteRewardsMailed;
    public bool m_stage3CompleteRewardsMailed;
    public bool m_endRewardsMailed;

    public bool Stage1Complete => m_stage1CompletedTime != 0;
    public bool Stage2Complete => m_stage2CompletedTime != 0;
    public bool Stage3Complete => m_stage3CompletedTime != 0;
    public bool IsActive => m_endedTime == 0;
    public bool IsPayoutInProgress => m_payoutState != ZigguratRewardPayoutState.None;
}

/// <summary>Whether the rewards of a finished run are being paid out.</summary>
public enum ZigguratRewardPayoutState { None, InProgress }
