using MORV.Client;

namespace Platform.Persistence;

/// <summary>The functions of the persist manager that other parts of the platform use.</summary>
[PublicAPI]
public interface IPersistManager : ICoreManager
{
    /// <summary>Whether all data on the device is discarded when the persistence starts next.</summary>
    bool ForceOverwriteLocalData { get; set; }

    /// <summary>Whether the data of the logged-in player is loaded.</summary>
    bool IsReady { get; }

    /// <summary>Whether the next conflict is resolved in favour of the service's data, without asking the player.</summary>
    bool SuppressConflictWarning { set; }

    /// <summary>Sends all changes to the service now, without waiting for the timer.</summary>
    void FlushImmediate(Action? onFlushComplete = null);

    /// <summary>Whether this product is granted by the service.</summary>
    bool IsServiceManagedProduct(string productID);

    void LoadPlayerData();

    /// <summary>Called after a link or a purchase, which may entitle the player to remote storage.</summary>
    void RecheckEnableRemoteStorage();

    /// <param name="forceRestart">Whether to restart even if the device's objects already belong to this profile.</param>
    /// <param name="onPersistenceStarted">Called once any conflict is resolved and the objects are loaded. It must load the player's data.</param>
    void StartPersistence(bool forceRestart, Action? onPersistenceStarted);
}

/// <summary>Manages push notifications, on systems that have them.</summary>
public interface IPushNotificationManager : ICoreManager
{
    /// <summary>Whether the options offer to turn notifications on and off.</summary>
    bool CanToggleNotifications { get; }

    /// <summary>Registers for notifications, unless the player has turned them off.</summary>
    void Register(bool showMessageBox);

    void Unregister();
}
