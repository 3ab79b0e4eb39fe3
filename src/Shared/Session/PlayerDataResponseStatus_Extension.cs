namespace MORV.Shared;

public static class PlayerDataResponseStatus_Extension
{
    /// <summary>
    /// Whether the call has changed nothing. A battle that replays otherwise than reported is settled all the same, by the
    /// service's own result: its answer is stored and applied like any good one.
    /// </summary>
    public static bool IsRefusal(this PlayerDataResponseStatus status) =>
        status is not (PlayerDataResponseStatus.None or PlayerDataResponseStatus.CombatValidationFailed);
}
