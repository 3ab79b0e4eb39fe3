namespace MORV.Shared;

/// <summary>What is known of anything that is stored for a player, whatever it holds.</summary>
public abstract class PersistDeviceData
{
    /// <summary>The stamp of the device that wrote it last.</summary>
    public string? DeviceID { get; set; }

    /// <summary>A device never writes or deletes it.</summary>
    public virtual bool ReadOnly => false;
}
