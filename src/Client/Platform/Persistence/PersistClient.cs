using System.Security.Cryptography;
using System.Text;

namespace Platform.Persistence;

/// <summary>Stores a profile's objects on this device: in memory, and in one file each with a common index. The service gets a copy.</summary>
public sealed partial class PersistClient : MonoSingleton<PersistClient>
{
    public const string DEFAULT_ID = "0";
    public const string SAVED_OBJECT_LIST_FILE = "SavedObjectList";
    public const int DEFAULT_REMOTE_SAVE_TIMER = 5;

    /// <summary>The name of all routines that are cancelled by the next initialisation.</summary>
    private const string ROUTINE = nameof(PersistClient);

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(PersistClient));

    /// <summary>The objects by full id.</summary>
    private readonly Dictionary<string, PersistObjectWrap> m_objectMap = [];

    /// <summary>If null, nothing can be loaded or saved.</summary>
    private SavedObjectList? m_savedObjectList;

    private PersistSerializer m_serializer = new(enableCompression: true);
    private string m_pid = "";
    private string m_deviceID = "";

    /// <summary>Called if another profile has logged in than the one whose objects are on the device.</summary>
    public delegate void ConflictResolutionHandler(string oldPID, ConflictData existingSaveData, string newPID, ConflictData requestedSaveData);

    /// <param name="alreadyLoaded">Whether the objects in memory haven't changed.</param>
    /// <param name="error">The service's message if it rejected the request.</param>
    public delegate void LoadDone(bool success, bool alreadyLoaded, string? error, List<PersistObjectWrap> objects);

    /// <summary>Raised if objects had to be loaded before a save, and that has changed the data in memory.</summary>
    public event Action? DataMismatchEvent;

    public event Action? OnDiskFull;

    [PublicAPI] public event Action? OnRemoteSaveFailure;

    /// <summary>Makes sure that only one load or save runs at a time.</summary>
    public enum State { Default, Initializing, Loading, Saving, ConflictDetection }

    public State CurrentState { get; private set; }

    /// <returns>All null if the id doesn't have two or three parts.</returns>
    public static (string? PID, string? ContextID, string? ObjectID) SplitServerContextID(string serverContextID) =>
        serverContextID.Split('-') is { Length: 2 or 3 } parts
            ? (parts[0], parts[1] == DEFAULT_ID ? null : parts[1], parts.ElementAtOrDefault(2))
            : default;

    public static string? DecodeServerContextID(string serverContextID) => SplitServerContextID(serverContextID).ContextID;

    /// <summary>Starts the store for the logged-in profile. One of the two callbacks is called in the end.</summary>
    public void Initialize(Action? onInitialized, ConflictResolutionHandler onConflictDetected, InitializationArgs args)
    {
        ArgumentNullException.ThrowIfNull(onConflictDetected);
        InvalidTokenState = false;
        WWWManager.Instance.InvalidTokenEvent -= OnInvalidToken;
        WWWManager.Instance.InvalidTokenEvent += OnInvalidToken;
        Runnable.Cancel(ROUTINE);
        if (CurrentState is not (State.Default or State.ConflictDetection))
            sm_log.Error($"Initialize: Attempt to Initialize PersistClient while {CurrentState} in progress");
        sm_log.DebugLow($"Initialize: {args}");

        CurrentState = State.Initializing;
        m_serializer = new(args.CompressStorage);
        m_enableRemoteStorage = args.EnableRemoteStorage;
        m_remoteSaveTimer = args.RemoteSaveTimer;
        m_loadedFromWeb = false;
        m_flushTimerRunning = false;
        m_pid = JsonCache.IsSafeID(LoginIDs.PID) ? LoginIDs.PID : "";
        m_deviceID = HashDeviceID(OS.GetDeviceId());
        m_objectMap.Clear();
        m_savedObjectList = m_serializer.DeserializeFile<SavedObjectList>(SAVED_OBJECT_LIST_FILE) ?? NewIndex(m_pid);
        m_savedObjectList.StoredObjectIDs.RemoveAll(id => id is null || !JsonCache.IsSafeID(id));
        ChangeLocalDataPID(m_pid, overwriteExisting: false);

        if (args.Action == InitializationArgs.InitAction.ForceInit)
        {
            ReplaceStore(m_pid, []);
        }
        else if (m_savedObjectList.PID is not null && !IsDataForPID(m_pid))
        {
            var isPlain = args.Action == InitializationArgs.InitAction.Default;
            sm_log.Status(isPlain ? "Initialize: User conflict detected" : "Initialize: Local cache conflict detected");
            m_enableRemoteStorage &= !isPlain;
            Runnable.Run(DetectConflict(args.ContextIDsToLoad, onConflictDetected), ROUTINE);
            return;
        }
        else if (args.Action == InitializationArgs.InitAction.RemoveLocalCache)
        {
            ReplaceStore(m_pid, [.. ReadAll().Where(wrap => wrap.LocalOnly)]);
            m_objectMap.Clear();
        }

        // Saved even if it is empty, because the index records which profile the device belongs to.
        SaveObjectList();
        SetDefaultState();
        onInitialized?.Invoke();
        StartFlushTimer();
    }

    public bool IsDataForPID(string pid) => m_savedObjectList is { } index && index.PID == pid;

    public bool HasDirtyData() => m_objectMap.Values.Any(wrap => wrap.Dirty);

    /// <returns>False if another operation is running.</returns>
    public bool AttemptStateTransition(State state)
    {
        if (CurrentState != State.Default)
            return false;
        CurrentState = state;
        return true;
    }

    public void SetDefaultState() => CurrentState = State.Default;

    /// <summary>Returns an id such as "42-0", made of profile and context.</summary>
    public string GetServerContextID(string? contextID) => $"{OrDefault(m_pid)}-{Escape(contextID) ?? DEFAULT_ID}";

    /// <summary>Returns an id such as "42-0-Sound", made of profile, context and object.</summary>
    public string GetFullID(string? contextID, string? objectID) => $"{GetServerContextID(contextID)}-{OrDefault(objectID)}";

    public string GetFullID(PersistObjectWrap wrap) => GetFullID(wrap.ContextID, wrap.ObjectID);

    /// <summary>Replaces hyphens in a context's name, because they separate the parts of an id.</summary>
    private static string? Escape(string? contextID) => contextID?.Replace('-', '_');

    private static string OrDefault(string? id) => string.IsNullOrEmpty(id) ? DEFAULT_ID : id;

    /// <summary>
    /// Returns a hash of the device id. The id itself gives access to the account, so it must not be sent to the service or other devices
    /// with the data.
    /// </summary>
    private static string HashDeviceID(string deviceID) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"persist:{deviceID}")));

    private static SavedObjectList NewIndex(string pid) => new() { PID = pid.Length > 0 ? pid : null, Dirty = true };

    /// <param name="Action">What happens to the objects on the device.</param>
    /// <param name="RemoteSaveTimer">The interval between flushes to the service, in seconds.</param>
    /// <param name="ContextIDsToLoad">The contexts that are compared in a conflict, in addition to the objects without a context.</param>
    public sealed record InitializationArgs(
        InitializationArgs.InitAction Action = InitializationArgs.InitAction.Default, bool CompressStorage = true,
        bool EnableRemoteStorage = true, int RemoteSaveTimer = DEFAULT_REMOTE_SAVE_TIMER, IReadOnlyList<string>? ContextIDsToLoad = null)
    {
        public enum InitAction
        {
            Default,

            /// <summary>Deletes all objects, whichever profile they belong to.</summary>
            ForceInit,

            /// <summary>Deletes the objects of which the service has a copy.</summary>
            RemoveLocalCache,
        }

        public override string ToString() => $"{Action}, CompressStorage={CompressStorage}, EnableRemoteStorage={EnableRemoteStorage}, "
            + $"RemoteSaveTimer={RemoteSaveTimer}, ContextIDsToLoad={string.Join(',', ContextIDsToLoad ?? [])}";
    }
}
