using MORV.Client;

namespace Platform.Persistence;

// Lets the player decide in a conflict between two profiles, and if the disk is full.
public abstract partial class PersistManager
{
    private const float DISK_RETRY_SECONDS = 0.5f;

    /// <summary>For how many seconds the player isn't asked again after choosing not to retry.</summary>
    [FromLayout] private readonly int m_diskAlertInterval = 300;

    [FromLayout] private readonly LocalizationText m_messageConfirmStartNewGame = null!;
    [FromLayout] private readonly LocalizationText? m_messageDiskFull;
    [FromLayout] private readonly LocalizationText? m_messageObsoleteData;
    [FromLayout] private readonly LocalizationText m_messageUserConflict = null!;
    [FromLayout] private readonly LocalizationText m_messageUserConflictCancel = null!;
    [FromLayout] private readonly LocalizationText m_messageUserConflictOK = null!;

    public int DiskAlertInterval => m_diskAlertInterval;
    public LocalizationText MessageConfirmStartNewGame => m_messageConfirmStartNewGame;
    public LocalizationText? MessageDiskFull => m_messageDiskFull;
    public LocalizationText? MessageObsoleteData => m_messageObsoleteData;
    public LocalizationText MessageUserConflict => m_messageUserConflict;
    public LocalizationText MessageUserConflictCancel => m_messageUserConflictCancel;
    public LocalizationText MessageUserConflictOK => m_messageUserConflictOK;

    public DateTime LastDiskAlertTime { get; private set; }

    public MessageBox? ActiveDiskFullNotification { get; private set; }

    protected abstract void BackupPreviousIDs();

    protected abstract void ForgetPreviousIDs();

    protected abstract void RestorePreviousIDs();

    protected abstract void RevertToPreviousLogin();

    /// <returns>False if no screen was opened, so that a message box asks instead.</returns>
    protected virtual bool OpenConflictResolutionUI(
        string oldPID, ConflictData oldData, Action keepOldData, string newPID, ConflictData newData, Action useNewData) => false;

    /// <summary>Replaces objects that are too old to use with new ones.</summary>
    protected virtual void ValidateSaveDataObjects(ConflictData conflictData)
    {
        foreach (var contextID in conflictData.GetContextIDs())
        {
            foreach (var objectID in conflictData.GetObjectIDs(contextID))
            {
                if (conflictData.GetSaveDataObject<VersionedSaveData>(objectID, contextID) is { } data
                    && !VersionedSaveData.ValidateLoadedData(ref data))
                    conflictData.SetSaveDataObject(data, objectID, contextID);
            }
        }
    }

    protected virtual void OnDiskFull()
    {
        if (m_messageDiskFull is null || ActiveDiskFullNotification is not null
            || (Clock.UtcNow - LastDiskAlertTime).Duration().TotalSeconds < m_diskAlertInterval)
            return;
        ActiveDiskFullNotification = MessageBox.RetryCancel(
            m_messageDiskFull,
            () => StartRoutine(RetrySaving()),
            () =>
            {
                ActiveDiskFullNotification = null;
                LastDiskAlertTime = Clock.UtcNow;
            });
        ActiveDiskFullNotification?.OutlastsReload = true;
    }

    private IEnumerator RetrySaving()
    {
        yield return Wait.RealSeconds(DISK_RETRY_SECONDS);
        ActiveDiskFullNotification = null;
        PersistClient.Instance.SaveAllLocalObjects();
    }

    private void OnConflictDetected(string oldPID, ConflictData oldData, string newPID, ConflictData newData)
    {
        ForceOverwriteLocalData = false;
        PopOverlays();
        sm_log.Status("Data Conflict Detected!");
        if (SuppressConflictWarning)
        {
            SuppressConflictWarning = false;
            OnConflictUseRemote();
            return;
        }

        // The player has already chosen the old profile, which no longer exists. Asking again would lead nowhere.
        if (LoginClient.Instance.IsPreviousAccountLost)
        {
            MessageBox.OK("SAVE_CONFLICT_GONE", OnConflictUseRemote);
            return;
        }

        ValidateSaveDataObjects(oldData);
        ValidateSaveDataObjects(newData);
        BackupPreviousIDs();
        if (!OpenConflictResolutionUI(oldPID, oldData, OnConflictKeepLocal, newPID, newData, OnConflictUseRemote))
        {
            ButtonConfig[] answers = [new(m_messageUserConflictOK, OnConflictUseRemote), new(m_messageUserConflictCancel, OnConflictKeepLocal)];
            MessageBox.Custom(m_messageUserConflict, answers);
        }
    }

    private void OnConflictUseRemote()
    {
        sm_log.Status("Conflict Resolution: Use Remote Data");

        // The order matters: as long as the old profile's objects are on disk, the previous ids are needed to return to it.
        StartPersistence(forceRestart: true, forceOverwriteLocalData: true);
        ForgetPreviousIDs();
    }

    private void OnConflictKeepLocal()
    {
        sm_log.Status("Conflict Resolution: Use Local Data");
        OnReadyToLoadPlayerData = null;
        RestorePreviousIDs();
        RevertToPreviousLogin();
    }
}
