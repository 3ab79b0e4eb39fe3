namespace MORV.Shared;

/// <summary>The state of the save. The service reports it when the game starts, and after every attempt to repair it.</summary>
/// <param name="CopyTime">When the latest intact copy was made, or null if there is none or none is needed.</param>
public sealed record SaveReport(SaveFault Fault = SaveFault.None, DateTime? CopyTime = null)
{
    /// <summary>The route of the report, and the three actions that can be appended to it.</summary>
    public const string ROUTE = "save", CHECK = "check", RESTORE = "restore", BEGIN_ANEW = "beginAnew";

    /// <summary>The form fields. The id is empty if the game couldn't save one.</summary>
    public const string DEVICE_ID_FIELD = "deviceId", HAS_PLAYED_FIELD = "hasPlayed";

    /// <summary>The key for the <see cref="SaveFault"/> in the response to any other request, if the fault prevented the request.</summary>
    public const string FAULT_KEY = "saveFault";

    /// <summary>The name of a file in the game's data folder, next to the service's folder.</summary>
    public const string DEVICE_ID_FILE = "DeviceID";

    /// <summary>The folder inside the service's folder where damaged or replaced files are kept.</summary>
    public const string SET_ASIDE_FOLDER = "set-aside";

    /// <summary>The file in the service's folder that contains its warnings and errors.</summary>
    public const string LOG_FILE = "Service.log";

    /// <summary>Whether the player can choose between restoring a copy and starting a new game.</summary>
    public bool IsLost => Fault is SaveFault.Damaged or SaveFault.Missing;
}
