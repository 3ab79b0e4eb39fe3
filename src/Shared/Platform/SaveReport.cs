namespace MORV.Shared;

/// <summary>What the service says of the save when the game starts, and after each thing that the player has had it do about it.</summary>
/// <param name="CopyTime">When the newest good copy was made; null: there is none, or none is needed.</param>
public sealed record SaveReport(SaveFault Fault = SaveFault.None, DateTime? CopyTime = null)
{
    /// <summary>The part of the address under which it is asked for, and the three wishes that may follow it.</summary>
    public const string ROUTE = "save", CHECK = "check", RESTORE = "restore", BEGIN_ANEW = "beginAnew";

    /// <summary>The fields of the form. The id is empty if the game couldn't write one down.</summary>
    public const string DEVICE_ID_FIELD = "deviceId", HAS_PLAYED_FIELD = "hasPlayed";

    /// <summary>In the answer to any other request: the <see cref="SaveFault"/> for which nothing of it was done.</summary>
    public const string FAULT_KEY = "saveFault";

    /// <summary>In the game's data folder, beside the service's own.</summary>
    public const string DEVICE_ID_FILE = "DeviceID";

    /// <summary>In the service's folder: what was damaged or replaced is kept there.</summary>
    public const string SET_ASIDE_FOLDER = "set-aside";

    /// <summary>In the service's folder: its warnings and errors.</summary>
    public const string LOG_FILE = "Service.log";

    /// <summary>The player may choose between a copy and a new game.</summary>
    public bool IsLost => Fault is SaveFault.Damaged or SaveFault.Missing;
}
