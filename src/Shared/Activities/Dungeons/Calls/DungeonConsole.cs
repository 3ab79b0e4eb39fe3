namespace MORV.Shared;

/// <summary>Restores the daily attempts.</summary>
public sealed class CSRResetDungeonDailyAttemptsRequestMessage
{
    /// <summary>0 for all dungeons.</summary>
    public int DungeonTID { get; set; }
}

public sealed class CSROpenAllDungeonsRequestMessage
{
    public bool Enable { get; set; }
}
