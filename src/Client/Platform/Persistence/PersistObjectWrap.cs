using Newtonsoft.Json;

namespace Platform.Persistence;

/// <summary>The envelope in which an object is stored on the device.</summary>
public sealed class PersistObjectWrap
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(PersistObjectWrap));

    public PersistObjectWrap(string? contextID, string objectID, int version, object? wrapped, string? updateTimeString, bool localOnly)
    {
        ContextID = contextID;
        ObjectID = objectID;
        Version = version;
        UpdateTimeString = updateTimeString;
        LocalOnly = localOnly;
        WrappedObject = wrapped;
    }

    private PersistObjectWrap()
    {
    }

    /// <summary>Null: none.</summary>
    public string? ContextID { get; private set; }

    public string ObjectID { get; private set; } = "";
    public int Version { get; private set; }
    public object? Object { get; private set; }

    /// <summary>When the service took its copy, in milliseconds since 1970. Null: it never has.</summary>
    public string? UpdateTimeString { get; set; }

    /// <summary>The service has no copy of it as it is now.</summary>
    public bool Dirty { get; set; }

    /// <summary>The service never gets one.</summary>
    public bool LocalOnly { get; private set; }

    [JsonIgnore]
    public object? WrappedObject
    {
        get => Object;
        set
        {
            if (value is null)
                sm_log.Error($"Assigning null object to PersistObjectWrap {ObjectID}");
            Object = value;
        }
    }

    /// <summary>It is the service's own, and the device only keeps a copy.</summary>
    public bool IsReadOnly => Object is PersistDeviceData { ReadOnly: true };

    public override string ToString() =>
        $"PersistObjectWrap[ContextID: {ContextID}, ObjectID: {ObjectID}, Version: {Version}, UpdateTimeString: {UpdateTimeString}, "
        + $"LocalOnly: {LocalOnly}, Object: {Object}]";
}
