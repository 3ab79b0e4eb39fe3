using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>
/// Handles errors on playing a section of the tower, or on winning it at once. If the tower has closed, the usual message is shown, so that
/// it doesn't appear twice.
/// </summary>
/// <param name="reloadsIfDeclined">Whether all player data is reloaded even if the player only declines a retry.</param>
public sealed class TowerEntranceNetworkErrorHandler(
    Action onRetry, bool reloadsIfDeclined, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : AlwaysReloadNetworkErrorHandler(onRetry, [DungeonBlockedBySchedule, .. cancelOnlyErrorCodes])
{
    protected override void OnCancelOnlyError(PlayerDataResponseStatus code)
    {
        if (code != DungeonBlockedBySchedule)
        {
            base.OnCancelOnlyError(code);
            return;
        }
        ServiceManager.LogError(code, "", EndPointName);
        TowerClimb.ShowClosed();
    }

    protected override void DefaultCancelBehavior(bool cancelOnlyError)
    {
        if (cancelOnlyError || reloadsIfDeclined)
            base.DefaultCancelBehavior(cancelOnlyError);
    }
}
