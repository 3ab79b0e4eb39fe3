using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>Handles errors on entering the tower. If it has closed, the usual message is shown, so that it doesn't appear twice.</summary>
public sealed class TowerEntranceNetworkErrorHandler(Action onRetry, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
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
}
