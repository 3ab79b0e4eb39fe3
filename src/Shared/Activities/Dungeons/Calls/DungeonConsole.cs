namespace MORV.Shared;

/// <summary>Gives the day's attempts anew.</summary>
public sealed class CSRResetDungeonDailyAttemptsRequestMessage
{
    /// <summary>0: of all dungeons.</summary>
    public int DungeonTID { get; set; }
}

public sealed class CSROpenAllDungeonsRequestMessage
{
    public bool Enable { get; set; }
}
