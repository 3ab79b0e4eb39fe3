using System.Runtime.CompilerServices;

namespace MORV.Client;

// For the developer's commands; each area has its own in a file PlayerDataManager.AreaConsole.cs. The service refuses them to everybody else.
public sealed partial class PlayerDataManager
{
    public void CSRTestAutomaticMail(NetworkErrorHandler errorHandler) => SendConsoleCommand(null, errorHandler);

    /// <summary>Has the service load a template. Only whether it could answer is told.</summary>
    public void CSRLoadAsset(int templateID, NetworkErrorHandler errorHandler) => RequestAndApply<CSRLoadAssetResponseMessage>(
        PLAYER_DATA_SERVICE, nameof(CSRLoadAsset), new CSRLoadAssetRequestMessage(templateID), errorHandler);

    /// <param name="templateID">Of an override.</param>
    public void CSRSetOverrideState(int templateID, NetworkErrorHandler errorHandler) =>
        SendConsoleCommand(new CSRLoadAssetRequestMessage(templateID), errorHandler);

    /// <summary>The player begins anew with the next start of the game; until then nothing can be done.</summary>
    public void CSRDeletePersistData(NetworkErrorHandler errorHandler) =>
        RequestAndApply<PlayerDataResponseMessage>(PLAYER_DATA_SERVICE, nameof(CSRDeletePersistData), null, errorHandler, _ =>
        {
            Session.ClearSaveData();
            MessageBox.Quit();
        });

    /// <param name="onSuccess">Gets the size of each container.</param>
    public void CSRFillSaveData(NetworkErrorHandler errorHandler, Action<CSRFillSaveDataResponse>? onSuccess = null) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(CSRFillSaveData), null, errorHandler, onSuccess);

    /// <summary>Does nothing: the save's copies are the service's own.</summary>
    public void CSRExportSaveData(string fileName, NetworkErrorHandler errorHandler)
    {
    }

    /// <inheritdoc cref="CSRExportSaveData"/>
    public void CSRImportSaveData(string fileName, NetworkErrorHandler errorHandler)
    {
    }

    /// <summary>The service fights by itself, and writes the result into its log. Nobody waits for an answer.</summary>
    /// <param name="playerTeamOverrideTID">0: the player's own team.</param>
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

    /// <summary>A call about the player that only a developer may make.</summary>
    /// <param name="call">The method's own name.</param>
    private void SendConsoleCommand(
        object? message, NetworkErrorHandler errorHandler, Action<InventoryModifyingResponseMessage>? onSuccess = null,
        [CallerMemberName] string call = "") =>
        RequestAndApply(PLAYER_DATA_SERVICE, call, message, errorHandler, onSuccess);

    /// <summary>On the board, quests that were completed by a command are shown at once, not only after the next turn.</summary>
    private static void TryActivateBoardTurnEndUIs()
    {
        if (GameManager.Instance.CurrentGamePhase is BoardGamePhase { BoardGame: { IsTurnActive: false } game })
            game.NotifyEndTurn();
    }
}
