using MORV.Client;

namespace Platform.Persistence;

/// <summary>What the platform's other parts ask of the persist manager.</summary>
public interface IPersistManager : ICoreManager
{
    /// <summary>The next start throws away what the device holds.</summary>
    bool ForceOverwriteLocalData { get; set; }

    /// <summary>The player's data is loaded for the profile that is logged in.</summary>
    bool IsReady { get; }

    /// <summary>The next conflict goes to the service's data without a question.</summary>
    bool SuppressConflictWarning { set; }

    /// <summary>Sends the service what has changed, without waiting for the timer.</summary>
    void FlushImmediate(Action? onFlushComplete = null);

    /// <summary>Whether it is the service that grants this product.</summary>
    bool IsServiceManagedProduct(string productID);

    void LoadPlayerData();

    /// <summary>After a link or a purchase, which may have earned the player a copy on the service.</summary>
    void RecheckEnableRemoteStorage();

    /// <param name="forceRestart">Also if the device's objects are this profile's already.</param>
    /// <param name="onPersistenceStarted">Once any conflict is settled and the objects are loaded. It is to load the player's data.</param>
    void StartPersistence(bool forceRestart, Action? onPersistenceStarted);
}

/// <summary>Reminders from afar, where the machine has any.</summary>
public interface IPushNotificationManager : ICoreManager
{
    /// <summary>Whether the player may switch them in the options.</summary>
    bool CanToggleNotifications { get; }

    /// <summary>Does nothing for a player who wants none.</summary>
    void Register(bool showMessageBox);

    void Unregister();
}
