using Platform.Accounting;

namespace MORV.Shared;

/// <summary>All data of a player, and the context in which rules are evaluated.</summary>
/// <remarks>Each area adds its own containers, settings and queries in a file <c>GameSession.Area.cs</c>.</remarks>
public sealed partial class GameSession : EventData
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GameSession));

    private readonly List<VersionedSaveData> m_saveDatas = [];
    private readonly Dictionary<Type, TemplateObject> m_settings = [];

    public GameSession(AssetLoader loader, TimeProvider time)
    {
        Loader = loader;
        Time = time;
        Exchange = new Exchange(this);
        Exchange.OnBalanceChanged += MirrorBalance;
        m_powerCache = new InventoryItemPowerCache(this);
    }

    public event Action<bool>? OnPvPEnabledStateChanged;
    public event Action? OnGameModeChanged;

    public AssetLoader Loader { get; }
    public TimeProvider Time { get; }
    public DateTime UtcNow => Time.GetUtcNow().UtcDateTime;

    /// <summary>Used to draw loot and new items. Battles have their own generator, which uses the seed from <see cref="GetCombatSeed"/>.</summary>
    public RNGContainer RNG { get; set; } = new();

    public ConsoleSwitches Switches { get; } = new();
    public PlayerIdentity Identity { get; } = new();
    public CMAControlledFeatures CMAControlledFeatures { get; } = new();
    public GameSettings GameSettings => Settings<GameSettings>(MORVConsts.GAME_SETTINGS_TID);

    public SegmentationSettings SegmentationSettings => Settings<SegmentationSettings>(SegmentationSettings.DefaultTID);

    /// <summary>Null in the campaign.</summary>
    public IGameMode? CurrentGameMode { get; private set; }

    public int CurrentGameModeTID => CurrentGameMode?.TID ?? 0;
    public bool PvPServiceEnabled { get; private set; }

    [FeatureFlag]
    public bool EnablePvP => PvPServiceEnabled && InPvPEnabledSegment;

    public bool InPvPEnabledSegment => SegmentationSettings.m_enablePvP;
    public FeatureFlagTable FeatureFlags => field ??= new(this);

    /// <summary>The containers, in the order in which they were added.</summary>
    public IReadOnlyList<VersionedSaveData> AllSaveDatas => m_saveDatas.ConvertAll(Touch);

    public void SetCurrentGameMode(IGameMode? gameMode)
    {
        if (gameMode == CurrentGameMode)
            return;
        CurrentGameMode = gameMode;
        Raise(OnGameModeChanged);
    }

    public void EnablePvPService(bool enable)
    {
        if (enable == PvPServiceEnabled)
            return;
        PvPServiceEnabled = enable;
        Raise(OnPvPEnabledStateChanged, enable);
    }

    /// <summary>Uses these settings in place of those from the content files.</summary>
    [PublicAPI("for tests")]
    public void UseSettings(TemplateObject settings) => m_settings[settings.GetType()] = settings;

    /// <summary>Clears the cached settings, so that they are loaded again after the player's segments have changed.</summary>
    public void ForgetSettings() => m_settings.Clear();

    public T? GetSaveDataByType<T>() where T : VersionedSaveData
    {
        foreach (var data in m_saveDatas)
        {
            if (data is T found)
                return Touch(found);
        }
        return null;
    }

    /// <returns>Null if the name is empty, even if a container has no name.</returns>
    [PublicAPI]
    public T? GetSaveDataByObjectName<T>(string? name) where T : VersionedSaveData => string.IsNullOrEmpty(name)
        ? null
        : m_saveDatas.OfType<T>().Where(data => data.PersistObjectName == name).Select(Touch).FirstOrDefault();

    /// <summary>Adds a container. It replaces any <typeparamref name="T"/> with the same name.</summary>
    public void AddSaveData<T>(T data) where T : VersionedSaveData
    {
        m_saveDatas.RemoveAll(held => held is T && held.PersistObjectName == data.PersistObjectName);
        m_saveDatas.Add(Touch(data));
        if (data is CGSSaveData playerState)
        {
            playerState.Session = this;
            playerState.EnsureValid();
        }
    }

    /// <returns>Whether there was a container with this name.</returns>
    public bool RemoveSaveData(string name) => m_saveDatas.RemoveAll(held => held.PersistObjectName == name) > 0;

    public void ClearSaveData() => m_saveDatas.Clear();

    /// <summary>Used by the service to reuse the containers from the player's previous call in a new session. They don't count as touched.</summary>
    public void ResumeWith(IEnumerable<VersionedSaveData> containers)
    {
        foreach (var data in containers)
        {
            data.WasTouched = false;
            (data as CGSSaveData)?.Session = this;
            m_saveDatas.Add(data);
        }
    }

    /// <summary>
    /// Separates the containers that were added or accessed since <see cref="ResumeWith"/> from all others, which can't have changed.
    /// </summary>
    public (List<VersionedSaveData> Touched, List<VersionedSaveData> Untouched) SplitSaveDatasByTouch() =>
        (m_saveDatas.FindAll(data => data.WasTouched), m_saveDatas.FindAll(data => !data.WasTouched));

    private static T Touch<T>(T data) where T : VersionedSaveData
    {
        data.WasTouched = true;
        return data;
    }

    /// <summary>
    /// Returns the container of a type. If the player doesn't have it yet, an empty one is added, so that callers needn't check for null.
    /// </summary>
    private T Container<T>() where T : CGSSaveData, new()
    {
        if (GetSaveDataByType<T>() is { } held)
            return held;
        var empty = new T();
        AddSaveData(empty);
        return empty;
    }

    /// <summary>Returns the cached settings from the content files, or the default values of the class if there are none.</summary>
    private T Settings<T>(int settingsTID) where T : TemplateObject, new()
    {
        if (!m_settings.TryGetValue(typeof(T), out var settings))
            m_settings[typeof(T)] = settings = Loader.LoadAsset<T>(settingsTID) ?? new T();
        return (T)settings;
    }

    private static void Raise(Action? listeners) => Tell(listeners, static listener => listener());

    private static void Raise<T>(Action<T>? listeners, T argument) => Tell(listeners, listener => listener(argument));

    /// <summary>
    /// Calls all listeners. Exceptions are only logged, so that the other listeners are still called and the response is applied
    /// completely.
    /// </summary>
    internal static void Tell<TListener>(TListener? listeners, Action<TListener> call) where TListener : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                call(listener);
            }
            catch (Exception fault)
            {
                sm_log.Error($"{listener.Method.DeclaringType?.Name}.{listener.Method.Name} failed as a listener", fault);
            }
        }
    }
}
