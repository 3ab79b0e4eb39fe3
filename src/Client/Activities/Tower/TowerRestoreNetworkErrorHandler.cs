using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>Handles errors on continuing a run. The run may be given up, so that the player isn't stuck at the title screen.</summary>
public sealed class TowerRestoreNetworkErrorHandler(Action onRetry, Action onCancel) : NetworkErrorHandler(onRetry, DungeonBlockedBySchedule)
{
    protected override void OnCancelOnlyError(PlayerDataResponseStatus code)
    {
        // If only the answer was lost, the run still exists, and the title screen offers it again.
        if (code is ServerResponseNull or ServerResponseCorrupt)
            ServiceManager.ShowErrorMessage(code, EndPointName, PlayerDataManager.Instance.ForcePlayerDataReload);
        else
            ServiceManager.ShowErrorMessage(
                code, code == DungeonBlockedBySchedule ? Session.LocSettings.RestoreActiveSessionEventEndedErrorText : RestoreError,
                EndPointName, () => OnCancel(true));
    }

    protected override void OnRetryableError(PlayerDataResponseStatus code) =>
        ServiceManager.ShowErrorMessage(code, RestoreError, OnRetry, () => OnCancel(false), EndPointName);

    protected override void DefaultCancelBehavior(bool cancelOnlyError) => onCancel();

    private static LocalizationText RestoreError => Session.LocSettings.TowerSessionRestoreErrorText;
}
