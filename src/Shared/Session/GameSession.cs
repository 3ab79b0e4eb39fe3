using Platform.Accounting;

namespace MORV.Shared;

/// <summary>All that is known about one player, and the context that rules run in.</summary>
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

    /// <summary>Draws loot and new items. A battle never uses it: it has its own, from <see cref="GetCombatSeed"/>.</summary>
    public RNGContainer RNG { get; set; } = new();

    public ConsoleSwitches Switches { get; } = new();
    public PlayerIdentity Identity { get; } = new();
    public CMAControlledFeatures CMAControlledFeatures { get; } = new();
    public GameSettings GameSettings => Settings<GameSettings>(MORVConsts.GAME_SETTINGS_TID);

    public SegmentationSettings SegmentationSettings => Settings<SegmentationSettings>(SegmentationSettings.DefaultTID);

    /// <summary>Null in normal play.</summary>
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

    /// <summary>Puts these settings in the place of the authored ones of their class.</summary>
    public void UseSettings(TemplateObject settings) => m_settings[settings.GetType()] = settings;

    /// <summary>Has all settings loaded again when next asked for: the player's segments have changed.</summary>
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

    public T? GetSaveDataByObjectName<T>(string? name) where T : VersionedSaveData =>
        m_saveDatas.OfType<T>().Where(data => data.PersistObjectName == name).Select(Touch).FirstOrDefault();

    /// <summary>Appends a container, and drops every <typeparamref name="T"/> that has its name.</summary>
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

    /// <returns>Whether there was one.</returns>
    public bool RemoveSaveData(string name) => m_saveDatas.RemoveAll(held => held.PersistObjectName == name) > 0;

    public void ClearSaveData() => m_saveDatas.Clear();

    /// <summary>For the service: a new session takes over the containers of the player's last call, without looking at any.</summary>
    public void ResumeWith(IEnumerable<VersionedSaveData> containers)
    {
        foreach (var data in containers)
        {
            data.WasTouched = false;
            (data as CGSSaveData)?.Session = this;
            m_saveDatas.Add(data);
        }
    }

    /// <summary>Those that were added or asked for since <see cref="ResumeWith"/>, and the rest, which can't have changed.</summary>
    public (List<VersionedSaveData> Touched, List<VersionedSaveData> Untouched) SplitSaveDatasByTouch() =>
        (m_saveDatas.FindAll(data => data.WasTouched), m_saveDatas.FindAll(data => !data.WasTouched));

    private static T Touch<T>(T data) where T : VersionedSaveData
    {
        data.WasTouched = true;
        return data;
    }

    /// <summary>The container of a kind. One that the player doesn't have yet is added empty, so no rule has to ask.</summary>
    private T Container<T>() where T : CGSSaveData, new()
    {
        if (GetSaveDataByType<T>() is { } held)
            return held;
        var empty = new T();
        AddSaveData(empty);
        return empty;
    }

    /// <summary>Authored settings, loaded once; where none are authored, the defaults of their class.</summary>
    private T Settings<T>(int settingsTID) where T : TemplateObject, new()
    {
        if (!m_settings.TryGetValue(typeof(T), out var settings))
            m_settings[typeof(T)] = settings = Loader.LoadAsset<T>(settingsTID) ?? new T();
        return (T)settings;
    }

    private static void Raise(Action? listeners) => Tell(listeners, static listener => listener());

    private static void Raise<T>(Action<T>? listeners, T argument) => Tell(listeners, listener => listener(argument));

    /// <summary>A listener that fails must neither silence the others nor leave an answer half applied.</summary>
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
                sm_log.Error($"{listener.Method.DeclaringType?.Name}.{listener.Method.Name} failed as a listener: {fault}");
            }
        }
    }
}
