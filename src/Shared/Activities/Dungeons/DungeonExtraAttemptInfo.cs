namespace MORV.Shared;

/// <summary>More tries a day in the dungeons of one group.</summary>
[DataSheetObject(AllFields = true)]
public sealed class DungeonExtraAttemptInfo : SingleLineAutoProperty
{
    public int m_groupID;
    public int m_extraAttempts;

    public int GroupID => m_groupID;
    public int ExtraAttempts => m_extraAttempts;
}
