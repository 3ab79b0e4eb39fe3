namespace Platform.Networking;

/// <summary>Checks whether the client or its data is too old for the service. Routines can yield it to wait for the result.</summary>
public sealed class ClientVersionCheck : IWaitable
{
    public enum Result { NoUpdateAvailable, ClientOutOfDate, DataOutOfDate, Error }

    static ClientVersionCheck() =>
        AppStatics.OnReset(() =>
    {
        ClientOutOfDateEvent = null;
        DataOutOfDateEvent = null;
        CanCheckForDataOutOfDate = false;
    });

    public static event Action? ClientOutOfDateEvent, DataOutOfDateEvent;

    public static bool CanCheckForDataOutOfDate { get; private set; }

    public bool IsDone { get; private set; } = true;

    /// <summary>Called when the boot has updated the data.</summary>
    public static void EnableCheckForDataOutOfDate() => CanCheckForDataOutOfDate = true;

    public ClientVersionCheck Run(Action<Result>? onComplete = null) => Start(silent: false, onComplete);

    /// <summary>Runs the check without raising events.</summary>
    public ClientVersionCheck RunSilent(Action<Result> onComplete) => Start(silent: true, onComplete);

    private ClientVersionCheck Start(bool silent, Action<Result>? onComplete)
    {
        IsDone = false;
        Runnable.Run(Check(silent, onComplete), nameof(ClientVersionCheck));
        return this;
    }

    private IEnumerator Check(bool silent, Action<Result>? onComplete)
    {
        var result = Result.Error;
        yield return AssetFactoryPatcher.Instance.CheckClientVersion((isChecked, isOutOfDate) =>
            result = !isChecked ? Result.Error
                : isOutOfDate ? Result.ClientOutOfDate
                : CanCheckForDataOutOfDate && IsDataOutOfDate() ? Result.DataOutOfDate
                : Result.NoUpdateAvailable);

        IsDone = true;
        if (!silent && result == Result.ClientOutOfDate)
            ClientOutOfDateEvent?.Invoke();
        if (!silent && result == Result.DataOutOfDate)
            DataOutOfDateEvent?.Invoke();
        onComplete?.Invoke(result);
    }

    private static bool IsDataOutOfDate()
    {
        var local = ClientVersion.ConfigVersion.LocalVersion.Release;
        var web = AssetFactoryPatcher.Instance.WebVersion.Release;
        return local.Length > 0 && web.Length > 0 && local != web;
    }
}
