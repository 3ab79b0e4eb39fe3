namespace MORV.Client;

/// <summary>
/// Owns the list of segments that the player is in. When it changes, everything that was loaded for the old segments is loaded again. Who
/// is in which segment is decided by an <see cref="IManagerLogic"/>.
/// </summary>
public class SegmentationManager : Singleton<SegmentationManager>, ISegmentationManager, IAwaitedByLobby
{
    private bool m_requestedUpdate;
    private SegmentsUpdated? m_updateCallbacks;

    static SegmentationManager() => AppStatics.OnReset(() =>
    {
        OnSegmentsChanged = null;
        KnownSegments = null;
    });

    /// <summary>Raised when the segments have changed. Templates that were loaded before still have the values of the old ones.</summary>
    public static event Action? OnSegmentsChanged;

    /// <summary>Each listener adds the names of the segments for which it has data.</summary>
    public static event Action<List<string>>? KnownSegments;

    public static LogSubSystem SubSys { get; } = LogSubSystem.Create("Segmentation");

    public IManagerLogic? ManagerLogic { get; private set; }

    public SegmentDefinitions? SegmentDefinitions { get; private set; }

    public IReadOnlyList<string> Segments => ManagerLogic?.Segments ?? [];

    /// <summary>Whether the segments are those of the logged-in player.</summary>
    public virtual bool IsReady { get; protected set; }

    public virtual bool IsUpdating => m_requestedUpdate || ManagerLogic?.IsUpdating == true;

    public virtual ISegmentSaveData? SegmentSaveData => null;

    protected virtual int SegmentDefinitionsTID => tid.NULL;

    public static List<string> GetKnownSegments()
    {
        List<string> names = [];
        KnownSegments?.Invoke(names);
        return names;
    }

    /// <summary>Whether both lists have the same names, in any order.</summary>
    public static bool AreTheSame(List<string> some, List<string> others) => some.Count == others.Count && some.ToHashSet().SetEquals(others);

    /// <summary>Called after the login. All that matters is that the instance has been created by then.</summary>
    public virtual void Init()
    {
    }

    /// <summary>Starts an update. Calls during a running one share its result.</summary>
    /// <param name="callback">Called before <see cref="OnSegmentsChanged"/>.</param>
    public void CheckForUpdates(SegmentsUpdated? callback = null)
    {
        if (ShuttingDown || ManagerLogic is null)
        {
            callback?.Invoke(false, false);
            return;
        }

        m_updateCallbacks += callback;
        if (IsUpdating)
            return;
        m_requestedUpdate = true;
        ManagerLogic.Update(OnCheckForUpdatesComplete);
    }

    /// <summary>For developers.</summary>
    public void AddSegment(string segment, bool notifySegmentsChanged = true, Action<string, bool>? callback = null) =>
        ManagerLogic?.AddSegment(segment, (name, added) => OnAddSegmentComplete(name, added, notifySegmentsChanged, callback));

    /// <summary>For developers.</summary>
    public void RemoveSegment(string segment, bool notifySegmentsChanged = true, Action<string, bool>? callback = null) =>
        ManagerLogic?.RemoveSegment(segment, (name, removed) => OnRemoveSegmentComplete(name, removed, notifySegmentsChanged, callback));

    /// <summary>For developers.</summary>
    public virtual void ClearSegments(bool notifySegmentsChanged = true) =>
        ManagerLogic?.ClearSegments(notifySegmentsChanged ? PostOnSegmentsChanged : null);

    public virtual void Reset()
    {
        IsReady = false;
        ManagerLogic?.Reset();
        SegmentDefinitions = null;
    }

    protected static void TellSegmentsChanged() => OnSegmentsChanged?.Invoke();

    protected override void OnCreateInstance()
    {
        ManagerLogic = CreateManagerLogic();
        ManagerLogic.Initialize();
        RegisterOnPlayerDataLoaded(OnPlayerDataLoaded);
    }

    protected virtual IManagerLogic CreateManagerLogic()
    {
        var authority = new ClientAuthority(() => SegmentDefinitions, SegmentSaveData);
        authority.OnAnalyticEvent += LoginAnalytics.LogEvent;
        return authority;
    }

    /// <summary>Overridden by a subclass that knows where player data comes from. The callback must be called after each load.</summary>
    protected virtual void RegisterOnPlayerDataLoaded(Action callback)
    {
    }

    protected virtual void OnPlayerDataLoaded()
    {
        Reset();
        LoadSegmentDefinitions();
        CheckForUpdates(OnPlayerDataLoadedUpdateComplete);
    }

    [PublicAPI]
    protected virtual void OnInitialUpdateComplete(bool segmentsChanged, bool resetting) => IsReady |= !resetting;

    protected virtual void OnPlayerDataLoadedUpdateComplete(bool segmentsChanged, bool resetting) => IsReady |= !resetting;

    protected virtual void LoadSegmentDefinitions()
    {
        SegmentDefinitions = AssetFactory.Instance.LoadAsset<SegmentDefinitions>(SegmentDefinitionsTID);
        if (SegmentDefinitions is null)
            SubSys.Error($"Failed to load SegmentDefinitions file with TID: {SegmentDefinitionsTID}");
    }

    protected virtual void OnAddSegmentComplete(string segment, bool added, bool notifySegmentsChanged, Action<string, bool>? callback)
    {
        callback?.Invoke(segment, added);
        if (notifySegmentsChanged)
            PostOnSegmentsChanged();
    }

    protected virtual void OnRemoveSegmentComplete(string segment, bool removed, bool notifySegmentsChanged, Action<string, bool>? callback)
    {
        callback?.Invoke(segment, removed);
        if (notifySegmentsChanged)
            PostOnSegmentsChanged();
    }

    protected virtual void OnCheckForUpdatesComplete(bool segmentsChanged, bool resetting)
    {
        var waiting = m_updateCallbacks;
        m_updateCallbacks = null;
        m_requestedUpdate = false;
        waiting?.Invoke(segmentsChanged, resetting);
        if (segmentsChanged)
            PostOnSegmentsChanged();
    }

    protected virtual void PostOnSegmentsChanged()
    {
        SegmentSaveData?.Save();
        AssetCacher.Instance.ResetCache();
        GameObjectPool.ClearAll();
        TellSegmentsChanged();
    }
}
