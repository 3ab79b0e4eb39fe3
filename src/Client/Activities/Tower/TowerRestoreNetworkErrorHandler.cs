using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>A run that can't be taken up again is given up, so that the player gets past the title.</summary>
public sealed class TowerRestoreNetworkErrorHandler(Action onRetry, Action onCancel) : NetworkErrorHandler(onRetry)
{
    protected override void OnCancelOnlyError(PlayerDataResponseStatus code)
    {
        // Only the answer got lost: the run still waits, and the title offers it again.
        if (code is ServerResponseNull or ServerResponseCorrupt)
            ServiceManager.ShowErrorMessage(code, EndPointName, PlayerDataManager.Instance.ForcePlayerDataReload);
        else
            ServiceManager.ShowErrorMessage(
                code, code == DungeonBlockedBySchedule ? Session.LocSettings.m_restoreActiveSessionEventEndedErrorText : RestoreError,
                EndPointName, () => OnCancel(true));
    }

    protected override void OnRetryableError(PlayerDataResponseStatus code) =>
        ServiceManager.ShowErrorMessage(code, RestoreError, OnRetry, () => OnCancel(false), EndPointName);

    protected override void DefaultCancelBehavior(bool cancelOnlyError) => onCancel();

    private static LocalizationText RestoreError => Session.LocSettings.m_towerSessionRestoreErrorText;
}
