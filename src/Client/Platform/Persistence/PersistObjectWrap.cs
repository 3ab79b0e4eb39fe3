using Newtonsoft.Json;

namespace Platform.Persistence;

/// <summary>A stored object with its metadata.</summary>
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

    /// <summary>Null if the object has no context.</summary>
    public string? ContextID { get; private set; }

    public string ObjectID { get; private set; } = "";
    public int Version { get; private set; }
    public object? Object { get; private set; }

    /// <summary>When the service last stored the object, in milliseconds since 1970. Null if it never did.</summary>
    public string? UpdateTimeString { get; set; }

    /// <summary>Whether the object has changes that the service doesn't have.</summary>
    public bool Dirty { get; set; }

    /// <summary>Whether the object is never sent to the service.</summary>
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

    /// <summary>Whether the object belongs to the service, so that the device only has a copy.</summary>
    public bool IsReadOnly => Object is PersistDeviceData { ReadOnly: true };

    public override string ToString() =>
        $"PersistObjectWrap[ContextID: {ContextID}, ObjectID: {ObjectID}, Version: {Version}, UpdateTimeString: {UpdateTimeString}, "
        + $"LocalOnly: {LocalOnly}, Object: {Object}]";
}
