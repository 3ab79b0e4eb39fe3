using System.Runtime.CompilerServices;

namespace MORV.Client;

// Calls for console commands. Each area has its own in a file PlayerDataManager.AreaConsole.cs. The service refuses them to anybody but developers.
public sealed partial class PlayerDataManager
{
    public void CSRTestAutomaticMail(NetworkErrorHandler errorHandler) => SendConsoleCommand(null, errorHandler);

    /// <summary>Makes the service load a template. Only a failure of the call itself is reported.</summary>
    public void CSRLoadAsset(int templateID, NetworkErrorHandler errorHandler) => RequestAndApply<CSRLoadAssetResponseMessage>(
        PLAYER_DATA_SERVICE, nameof(CSRLoadAsset), new CSRLoadAssetRequestMessage(templateID), errorHandler);

    /// <param name="templateID">The id of an override.</param>
    public void CSRSetOverrideState(int templateID, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRLoadAssetRequestMessage(templateID), errorHandler);

    /// <summary>Deletes the player's save. The game must then be restarted, and the player begins from scratch.</summary>
    public void CSRDeletePersistData(NetworkErrorHandler errorHandler) =>
        RequestAndApply<PlayerDataResponseMessage>(PLAYER_DATA_SERVICE, nameof(CSRDeletePersistData), null, errorHandler, _ =>
        {
            Session.ClearSaveData();
            MessageBox.Quit();
        });

    /// <param name="onSuccess">Receives the size of each container.</param>
    public void CSRFillSaveData(NetworkErrorHandler errorHandler, Action<CSRFillSaveDataResponse>? onSuccess = null) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(CSRFillSaveData), null, errorHandler, onSuccess);

    /// <summary>Does nothing, because copies of saves are kept by the service itself.</summary>
    [PublicAPI]
    public void CSRExportSaveData(string fileName, NetworkErrorHandler errorHandler)
    {
    }

    /// <inheritdoc cref="CSRExportSaveData"/>
    [PublicAPI]
    public void CSRImportSaveData(string fileName, NetworkErrorHandler errorHandler)
    {
    }

    /// <summary>Makes the service simulate fights and write the results to its log. The game doesn't wait for an answer.</summary>
    /// <param name="playerTeamOverrideTID">0 for the player's own team.</param>
    public void CSRSimulateCombat(int encounterTID, int playerTeamOverrideTID, int numberOfSimulations, NetworkErrorHandler errorHandler)
    {
        var message = new SimulateCombatRequestMessage
        {
            EncounterTID = encounterTID,
            PlayerTeamOverrideTID = playerTeamOverrideTID,
            NumberOfSimulations = numberOfSimulations,
        };
        if (!SendCGSRequest(PLAYER_DATA_SERVICE, nameof(CSRSimulateCombat), message, _ => { }, blockPlayerInput: false))
            errorHandler.NetworkError(PlayerDataResponseStatus.SendError);
    }

    /// <summary>Makes a call about the player that only developers may make.</summary>
    /// <param name="call">The name of the calling method, which is also that of the call.</param>
    private void SendConsoleCommand(
        object? message, NetworkErrorHandler errorHandler, Action<InventoryModifyingResponseMessage>? onSuccess = null,
        [CallerMemberName] string call = "") =>
        RequestAndApply(PLAYER_DATA_SERVICE, call, message, errorHandler, onSuccess);

    /// <summary>On a board, immediately shows the quests that a command has completed, instead of after the next turn.</summary>
    private static void TryActivateBoardTurnEndUIs()
    {
        if (GameManager.Instance.CurrentGamePhase is BoardGamePhase { BoardGame: { IsTurnActive: false } game })
            game.NotifyEndTurn();
    }
}
