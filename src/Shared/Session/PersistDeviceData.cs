namespace MORV.Shared;

/// <summary>The base class of all data that is stored for a player.</summary>
public abstract class PersistDeviceData
{
    /// <summary>The id of the device that wrote the data last.</summary>
    public string? DeviceID { get; set; }

    /// <summary>Whether devices must not write or delete the data.</summary>
    public virtual bool ReadOnly => false;
}
