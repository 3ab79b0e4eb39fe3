using MORV.Client;

namespace Platform.Login;

// The managers that are notified by the login. All of them are optional.

public interface IAnalyticsService : ICoreManager
{
    /// <summary>Called at the start, and when another account has logged in.</summary>
    void Init();

    /// <param name="values">The values in the order that the event's format in <c>content/analytics</c> defines.</param>
    void LogEvent(string name, params object[] values);

    /// <summary>Called after the first login of each run. Reports only the first launch of each version.</summary>
    void LogFirstLaunch()
    {
    }

    /// <summary>Called when the account was deleted. Removes all of its events that haven't been sent yet.</summary>
    void ForgetPlayer()
    {
    }
}

public interface IMarketingManager : ICoreManager
{
    /// <summary>Called when another account has logged in.</summary>
    void Init();

    bool PostLoginEvent();

    /// <summary>Called when another account has logged in, and its data has been loaded.</summary>
    void SetupAdvertising(Action onComplete);
}

public interface ICatalogManager : ICoreManager
{
    /// <summary>Whether the last load has failed, or something new has been offered since.</summary>
    [PublicAPI] bool CatalogUpdateRequired { get; }

    bool IsLoading { get; }
    bool IsStoreStarted { get; }

    void ForceUpdateCatalog();

    /// <summary>Called when there is a new offer.</summary>
    void UpdateLastRequestTime();

    IEnumerator StartStore();
}

public interface IMailboxManager : ICoreManager
{
    /// <summary>Called when another account has logged in, and its data has been loaded.</summary>
    void Init();
}
