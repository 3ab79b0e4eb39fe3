using MORV.Client;

namespace Platform.Login;

// The managers that the login turns to. It goes on without any of them that the game doesn't have.

public interface IAnalyticsService : ICoreManager
{
    /// <summary>For the player who has just logged in.</summary>
    void Initialize();

    void LogEvent(string name, params object[] values);
}

public interface IMarketingManager : ICoreManager
{
    void Initialize();

    void PostLoginEvent();

    void SetupAdvertising(Action onComplete);
}

public interface ICatalogManager : ICoreManager
{
    bool IsStoreStarted { get; }

    bool IsCatalogLoading { get; }

    IEnumerator StartStore();

    void ForceCatalogUpdate();
}

public interface IMailboxManager : ICoreManager
{
    /// <summary>For the player who has just logged in.</summary>
    void Initialize();
}
