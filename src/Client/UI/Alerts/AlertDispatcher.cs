namespace MORV.Client;

/// <summary>Holds the handler of each alert by its name. All alerts are off until the condition for enabling them is met.</summary>
public static class AlertDispatcher
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(AlertDispatcher));
    private static readonly OrderedDictionary<string, AlertHandler> sm_alertHandlers = [];
    private static readonly Dictionary<Type, string> sm_typeToAlertHandlerNames = [];

    /// <summary>Handlers that haven't been started. PERF: they read all heroes, so they wait for the hub or the first query.</summary>
    private static Func<List<Type>>? sm_waitingHandlers;

    private static bool sm_initialized, sm_alertsEnabled;
    private static EnabledEvaluator? sm_enabledEvaluator;

    static AlertDispatcher() => AppStatics.OnReset(() =>
    {
        sm_alertHandlers.Clear();
        sm_typeToAlertHandlerNames.Clear();
        sm_waitingHandlers = null;
        sm_initialized = false;
        sm_alertsEnabled = false;
        sm_enabledEvaluator = null;
    });

    public delegate bool EnabledEvaluator();

    /// <summary>Sets the condition for enabling alerts. The handlers are only started later. Further calls have no effect.</summary>
    /// <param name="enabledEvaluator">The condition. If null, alerts are always enabled.</param>
    public static void Initialize(EnabledEvaluator? enabledEvaluator) => Initialize(enabledEvaluator, AlertHandler.FindDerivedAlertHandlers);

    /// <summary>Checks the condition again, and lets each handler update its state.</summary>
    public static void Reset()
    {
        sm_alertsEnabled = false;
        CheckAlertsEnabled();
        foreach (var handler in sm_alertHandlers.Values)
            handler.Reset();
    }

    /// <summary>Whether alerts are enabled. Once they are, that lasts until <see cref="Reset"/>. Listeners aren't notified of it.</summary>
    public static bool CheckAlertsEnabled() => sm_alertsEnabled = sm_alertsEnabled || (sm_enabledEvaluator?.Invoke() ?? true);

    public static AlertHandler? GetAlertHandler(string? name)
    {
        if (name is null)
            return null;
        StartWaitingHandlers();
        return sm_alertHandlers.GetValueOrDefault(name);
    }

    public static string? GetAlertHandlerName(Type? type)
    {
        if (type is null)
            return "";
        StartWaitingHandlers();
        return sm_typeToAlertHandlerNames.GetValueOrDefault(type);
    }

    public static void RegisterListener(string? name, object? optionalData, Action<string>? listener) =>
        GetAlertHandler(name)?.RegisterListener(listener, optionalData);

    public static void UnregisterListener(string? name, object? optionalData, Action<string>? listener) =>
        GetAlertHandler(name)?.UnregisterListener(listener, optionalData);

    [PublicAPI]
    public static void NotifyListeners(string? name, object? optionalData = null) => GetAlertHandler(name)?.NotifyListeners(optionalData);

    public static void MarkAlertViewed(string? name, object? optionalData = null) => GetAlertHandler(name)?.MarkViewed(optionalData);

    [PublicAPI]
    public static void MarkAlertViewed(Type? type, object? optionalData = null) => MarkAlertViewed(GetAlertHandlerName(type), optionalData);

    public static bool IsAlertActive(string? name, object? optionalData = null) =>
        CheckAlertsEnabled() && GetAlertHandler(name)?.IsAlertActive(optionalData) == true;

    /// <summary>Starts one handler of each type. If several have the same name, the first wins. A handler that fails is skipped.</summary>
    public static void LoadAllHandlers(List<Type> types)
    {
        foreach (var type in types)
        {
            try
            {
                if (Activator.CreateInstance(type) is not AlertHandler { AlertName: { Length: > 0 } name } handler
                    || sm_alertHandlers.ContainsKey(name))
                    continue;

                handler.Initialize();
                sm_alertHandlers[name] = handler;
                sm_typeToAlertHandlerNames[type] = name;
            }
            catch (Exception fault)
            {
                sm_log.Error($"{type.Name} could not be started", fault);
            }
        }
    }

    internal static void Initialize(EnabledEvaluator? enabledEvaluator, Func<List<Type>> handlers)
    {
        if (sm_initialized)
            return;

        sm_enabledEvaluator = enabledEvaluator;
        sm_waitingHandlers = handlers;
        sm_initialized = true;
    }

    internal static void StartWaitingHandlers()
    {
        if (sm_waitingHandlers is not { } handlers)
            return;

        // This must come first, as a handler may request another one while it starts.
        sm_waitingHandlers = null;
        LoadAllHandlers(handlers());
    }
}
