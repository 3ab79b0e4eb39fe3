using System.Security.Cryptography;
using System.Text;

namespace Platform.Persistence;

/// <summary>The objects that this device keeps for a profile: in memory, one file each with an index, and a copy on the service.</summary>
public sealed partial class PersistClient : MonoSingleton<PersistClient>
{
    public const string DEFAULT_ID = "0";
    public const string SAVED_OBJECT_LIST_FILE = "SavedObjectList";
    public const int DEFAULT_REMOTE_SAVE_TIMER = 5;

    /// <summary>The name of all routines that end with the next initialisation.</summary>
    private const string ROUTINE = nameof(PersistClient);

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(PersistClient));

    /// <summary>By full id.</summary>
    private readonly Dictionary<string, PersistObjectWrap> m_objectMap = [];

    /// <summary>Null: nothing is loaded or saved.</summary>
    private SavedObjectList? m_savedObjectList;

    private PersistSerializer m_serializer = new(enableCompression: true);
    private string m_pid = "";
    private string m_deviceID = "";

    /// <summary>The device holds one profile's objects, and another has logged in.</summary>
    public delegate void ConflictResolutionHandler(string oldPID, ConflictData existingSaveData, string newPID, ConflictData requestedSaveData);

    /// <param name="alreadyLoaded">Nothing has changed in memory.</param>
    /// <param name="error">What the service said, if it refused.</param>
    public delegate void LoadDone(bool success, bool alreadyLoaded, string? error, List<PersistObjectWrap> objects);

    /// <summary>A load that a save had to make first has changed what the game holds.</summary>
    public event Action? DataMismatchEvent;

    public event Action? OnDiskFull;

    public event Action? OnRemoteSaveFailure;

    /// <summary>Loads and saves to the service take turns by it.</summary>
    public enum State { Default, Initializing, Loading, Saving, ConflictDetection }

    public State CurrentState { get; private set; }

    /// <returns>All null unless it has two or three parts.</returns>
    public static (string? PID, string? ContextID, string? ObjectID) SplitServerContextID(string serverContextID) =>
        serverContextID.Split('-') is { Length: 2 or 3 } parts
            ? (parts[0], parts[1] == DEFAULT_ID ? null : parts[1], parts.ElementAtOrDefault(2))
            : default;

    public static string? DecodeServerContextID(string serverContextID) => SplitServerContextID(serverContextID).ContextID;

    /// <summary>For the profile that is logged in. One of the two callbacks follows.</summary>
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
        (m_enableRemoteStorage, m_remoteSaveTimer) = (args.EnableRemoteStorage, args.RemoteSaveTimer);
        (m_loadedFromWeb, m_flushTimerRunning) = (false, false);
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

        // Even an empty index tells whose device this is.
        SaveObjectList();
        SetDefaultState();
        onInitialized?.Invoke();
        StartFlushTimer();
    }

    public bool IsDataForPID(string pid) => m_savedObjectList is { } index && index.PID == pid;

    public bool HasDirtyData() => m_objectMap.Values.Any(wrap => wrap.Dirty);

    /// <returns>False: something else is going on.</returns>
    public bool AttemptStateTransition(State state)
    {
        if (CurrentState != State.Default)
            return false;
        CurrentState = state;
        return true;
    }

    public void SetDefaultState() => CurrentState = State.Default;

    /// <summary>As "42-0": profile and context.</summary>
    public string GetServerContextID(string? contextID) => $"{OrDefault(m_pid)}-{Escape(contextID) ?? DEFAULT_ID}";

    /// <summary>As "42-0-Sound": profile, context, object.</summary>
    public string GetFullID(string? contextID, string? objectID) => $"{GetServerContextID(contextID)}-{OrDefault(objectID)}";

    public string GetFullID(PersistObjectWrap wrap) => GetFullID(wrap.ContextID, wrap.ObjectID);

    /// <summary>Names are split at their hyphens, so a context must have none.</summary>
    private static string? Escape(string? contextID) => contextID?.Replace('-', '_');

    private static string OrDefault(string? id) => string.IsNullOrEmpty(id) ? DEFAULT_ID : id;

    /// <summary>The id itself is the key to the account, and what is stamped with this goes to the service and to other devices.</summary>
    private static string HashDeviceID(string deviceID) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"persist:{deviceID}")));

    private static SavedObjectList NewIndex(string pid) => new() { PID = pid.Length > 0 ? pid : null, Dirty = true };

    /// <param name="Action">What becomes of the objects that the device holds.</param>
    /// <param name="RemoteSaveTimer">Seconds between two flushes to the service.</param>
    /// <param name="ContextIDsToLoad">Compared in a conflict, beside the objects without a context.</param>
    public sealed record InitializationArgs(
        InitializationArgs.InitAction Action = InitializationArgs.InitAction.Default, bool CompressStorage = true,
        bool EnableRemoteStorage = true, int RemoteSaveTimer = DEFAULT_REMOTE_SAVE_TIMER, IReadOnlyList<string>? ContextIDsToLoad = null)
    {
        public enum InitAction
        {
            Default,

            /// <summary>All goes, whoever's it is.</summary>
            ForceInit,

            /// <summary>What the service has a copy of goes.</summary>
            RemoveLocalCache,
        }
    }
}
