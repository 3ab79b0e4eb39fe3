namespace MORV.Shared;

public static class PlayerDataResponseStatus_Extension
{
    /// <summary>
    /// Whether the call has been refused, so that nothing has changed. A battle whose result differs from the reported one isn't refused:
    /// the service's own result counts, and its response is applied like any other.
    /// </summary>
    public static bool IsRefusal(this PlayerDataResponseStatus status) =>
        status is not (PlayerDataResponseStatus.None or PlayerDataResponseStatus.CombatValidationFailed);
}
