namespace MORV.Client;

/// <summary>
/// An alert with a separate state and listeners for each key, which callers pass as the optional data. If that isn't a key, 0 is used for
/// numbers, and nothing happens for texts.
/// </summary>
/// <param name="sameKey">Needed for keys from templates, because they are new objects after the file has been reloaded.</param>
public abstract class MappedAlertHandlerT<T>(IEqualityComparer<T>? sameKey = null) : AlertHandler where T : notnull
{
    protected Dictionary<T, bool> DataToAlertActive { get; } = new(sameKey);

    protected Dictionary<T, Action<string>?> DataToListeners { get; } = new(sameKey);

    public override bool IsAlertActive(object? optionalData) => IsAlertActive(GetTFromObject(optionalData));

    public override void MarkViewed(object? optionalData) => MarkViewed(GetTFromObject(optionalData));

    public override void NotifyListeners(object? optionalData) => NotifyListeners(GetTFromObject(optionalData));

    public override void RegisterListener(Action<string>? listener, object? optionalData)
    {
        if (listener is not null && GetTFromObject(optionalData) is { } key)
            DataToListeners[key] = DataToListeners.GetValueOrDefault(key) + listener;
    }

    public override void UnregisterListener(Action<string>? listener, object? optionalData)
    {
        if (listener is not null && GetTFromObject(optionalData) is { } key)
            DataToListeners[key] = DataToListeners.GetValueOrDefault(key) - listener;
    }

    public virtual bool IsAlertActive(T? key) => key is not null && DataToAlertActive.GetValueOrDefault(key);

    [PublicAPI]
    public virtual void SetAlertActive(object? optionalData, bool active) => SetAlertActive(GetTFromObject(optionalData), active);

    public virtual void SetAlertActive(T? key, bool active)
    {
        if (key is null)
            return;

        var wasActive = DataToAlertActive.GetValueOrDefault(key);
        DataToAlertActive[key] = active;
        if (active != wasActive)
            NotifyListeners(key);
    }

    public virtual void MarkViewed(T? key) => SetAlertActive(key, false);

    public virtual void NotifyListeners(T? key)
    {
        if (key is not null)
            DataToListeners.GetValueOrDefault(key)?.Invoke(AlertName);
    }

    protected static T? GetTFromObject(object? data) => data is T key ? key : default;
}
