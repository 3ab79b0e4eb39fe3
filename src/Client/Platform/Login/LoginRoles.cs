using MORV.Client;

namespace Platform.Login;

// The managers that the login turns to. It goes on without any of them that the game doesn't have.

public interface IAnalyticsService : ICoreManager
{
    /// <summary>At the start, and when somebody has logged in.</summary>
    void Init();

    /// <param name="values">As the event's format in <c>content/analytics</c> orders them.</param>
    void LogEvent(string name, params object[] values);

    /// <summary>After the login. Only the first launch of each version is told.</summary>
    void LogFirstLaunch()
    {
    }

    /// <summary>The account was deleted: what it has told and nobody has got yet is dropped.</summary>
    void ForgetPlayer()
    {
    }
}

public interface IMarketingManager : ICoreManager
{
    /// <summary>Another account has logged in.</summary>
    void Init();

    bool PostLoginEvent();

    /// <summary>The player's data has come.</summary>
    void SetupAdvertising(Action onComplete);
}

public interface ICatalogManager : ICoreManager
{
    /// <summary>The last load has failed, or something new has been offered since.</summary>
    bool CatalogUpdateRequired { get; }

    bool IsLoading { get; }
    bool IsStoreStarted { get; }

    void ForceUpdateCatalog();

    /// <summary>Something new was offered.</summary>
    void UpdateLastRequestTime();

    IEnumerator StartStore();
}

public interface IMailboxManager : ICoreManager
{
    /// <summary>For the player who has just logged in.</summary>
    void Init();
}
