namespace MORV.Shared;

/// <summary>How many extra daily attempts the dungeons of one group get.</summary>
[DataSheetObject(AllFields = true)]
public sealed class DungeonExtraAttemptInfo : SingleLineAutoProperty
{
    private readonly int m_groupID;
    private readonly int m_extraAttempts;

    public int GroupID => m_groupID;
    public int ExtraAttempts => m_extraAttempts;
}
