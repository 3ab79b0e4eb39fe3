using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>For a way into the tower. That it has closed is told with the same words as by everybody else who notices it, and so only once.</summary>
public sealed class TowerEntranceNetworkErrorHandler(Action onRetry, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : AlwaysReloadNetworkErrorHandler(onRetry, cancelOnlyErrorCodes)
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
