namespace MORV.Client;

// Tells the service how much of their progress the player has already been shown.
public sealed partial class PlayerDataManager
{
    /// <param name="onComplete">Always called, even after an error.</param>
    public void SetPlayerDisplayLevel(int level, int xp, Action? onComplete, NetworkErrorHandler errorHandler) =>
        SetDisplayed(nameof(SetPlayerDisplayLevel), Session.UserSaveData.DisplayedPlayerProgression, level, xp,
            (newLevel, newXP) => new SetPlayerDisplayLevelRequestMessage(newLevel, newXP), onComplete, errorHandler);

    /// <inheritdoc cref="SetPlayerDisplayLevel"/>
    public void SetDisplayedVipProgress(int level, int xp, Action? onComplete, NetworkErrorHandler errorHandler) =>
        SetDisplayed(nameof(SetDisplayedVipProgress), Session.UserSaveData.DisplayedVipProgression, level, xp,
            (newLevel, newXP) => new SetDisplayedVipProgressRequestMessage(newLevel, newXP), onComplete, errorHandler);

    private void SetDisplayed(string call, IProgressionSaveData shown, int level, int xp, Func<int, int, object> message,
        Action? onComplete, NetworkErrorHandler errorHandler)
    {
        if (level == shown.Level && xp == shown.XP)
        {
            onComplete?.Invoke();
            return;
        }

        var request = message(level == shown.Level ? -1 : level, xp == shown.XP ? -1 : xp);

        // Set at once. Otherwise a progress bar that opens before the answer arrives would count the same XP again.
        shown.SetLevel(level);
        shown.SetXP(xp);
        Report<InventoryModifyingResponseMessage>(PLAYER_DATA_SERVICE, call, request, errorHandler, onComplete, blockPlayerInput: true);
    }

    /// <summary>
    /// Tells the service what the player has seen. If no answer arrives, the message may have been lost, so it's sent once more in the
    /// background.
    /// </summary>
    private void Report<T>(
        string api, string call, object message, NetworkErrorHandler errorHandler, Action? onComplete = null, bool blockPlayerInput = false)
        where T : PlayerDataResponseMessage =>
        RequestAndApply<T>(api, call, message, errorHandler, _ => onComplete?.Invoke(), code =>
        {
            if (code == PlayerDataResponseStatus.ServerResponseNull)
                RequestAndApply<T>(api, call, message, errorHandler, blockPlayerInput: false);
            onComplete?.Invoke();
        }, blockPlayerInput: blockPlayerInput);
}
