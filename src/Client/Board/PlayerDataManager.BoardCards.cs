namespace MORV.Client;

// The service calls for what follows the movement in a turn: cards, the stash, reviving a hero. The turn continues after the caller was notified.
public sealed partial class PlayerDataManager
{
    /// <param name="onSuccess">Receives the answer and the player's choice.</param>
    public void ResolveAdventureCard(
        BoardInstance board, int choiceIndex, Action<InventoryModifyingResponseMessage, int>? onSuccess,
        NetworkErrorHandler errorHandler) =>
        RequestAndApply(BOARD_SERVICE, nameof(ResolveAdventureCard),
            new ResolveAdventureCardRequestMessage { BoardTID = board.BoardTemplateTID, ChoiceIndex = choiceIndex },
            errorHandler, answer => onSuccess?.Invoke(answer, choiceIndex));

    /// <param name="onComplete">Called after a failure too.</param>
    public void ResolveEncounterCard(
        int boardTID, CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> onComplete,
        NetworkErrorHandler errorHandler)
    {
        // The turn is over, so there is nothing left to fight, and no error to report.
        if (GetCurrentTurn(boardTID) is null)
        {
            onComplete(initInfo, PlayerDataResponseStatus.SendError);
            return;
        }

        var message = new ResolveEncounterCardRequestMessage
        {
            BoardTID = boardTID,
            Team = [.. initInfo.PlayerTeam?.CombatantIDs ?? []],
            GameModeTID = Session.CurrentGameModeTID,
        };
        RequestAndApply<EnterCombatResponseMessage>(BOARD_SERVICE, nameof(ResolveEncounterCard), message, errorHandler,
            _ => onComplete(initInfo, PlayerDataResponseStatus.None), status => onComplete(initInfo, status));
    }

    public void PurchaseMerchantWare(
        int boardTID, int wareIndex, Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(BOARD_SERVICE, nameof(PurchaseMerchantWare),
            new PurchaseMerchantWareRequestMessage { BoardTID = boardTID, WareIndex = wareIndex }, errorHandler, onSuccess);

    public void ResolveMerchantCard(BoardInstance board, Action? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(BOARD_SERVICE, nameof(ResolveMerchantCard),
            new ResolveMerchantCardRequestMessage { BoardTID = board.BoardTemplateTID }, errorHandler, _ => onSuccess?.Invoke());

    public void SkipCasinoCard(int boardTID, Action? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(BOARD_SERVICE, nameof(SkipCasinoCard), new SkipCasinoCardRequestMessage { BoardTID = boardTID }, errorHandler,
            _ => onSuccess?.Invoke());

    /// <param name="onSuccess">Has to apply the currencies in the answer, after the dice have shown who won. Everything else is applied here.</param>
    public void ResolveCasinoCard(BoardInstance board, Action<ResolveCasinoCardResponseMessage> onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new ResolveCasinoCardRequestMessage { BoardTID = board.BoardTemplateTID };
        if (TakeForcedRolls() is [var gambler, var player, ..])
        {
            message.GamblerForcedRollID = gambler;
            message.PlayerForcedRollID = player;
        }
        RequestAndApply(BOARD_SERVICE, nameof(ResolveCasinoCard), message, errorHandler, onSuccess, withholdCurrencies: true);
    }

    /// <param name="combatantSelected">The hero's inventory id.</param>
    public void ResolveSkillCheckCard(
        BoardInstance board, string combatantSelected, Action<OutcomeTableRollResponseMessage>? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new ResolveSkillCheckCardRequestMessage
        {
            BoardTID = board.BoardTemplateTID,
            CombatantSelected = combatantSelected,
            ForcedDieRoll = TakeForcedRolls().FirstOrDefault(),
        };
        RequestAndApply(BOARD_SERVICE, nameof(ResolveSkillCheckCard), message, errorHandler, onSuccess, onFailure: status =>
        {
            if (status == PlayerDataResponseStatus.MercenaryNotAllowed)
                FlagCombatantAsInvalidForSkillCheck(Session.CurrentGameMode, combatantSelected);
        });
    }

    public void QueueStashRewardRollOutcome(
        BoardInstance board, bool purchase, Action<OutcomeTableRollResponseMessage>? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new QueueStashRewardRollOutcomeRequestMessage
        {
            BoardTID = board.BoardTemplateTID,
            Purchase = purchase,
            ForcedDieRoll = TakeForcedRolls().FirstOrDefault(),
        };
        RequestAndApply(BOARD_SERVICE, nameof(QueueStashRewardRollOutcome), message, errorHandler, onSuccess);
    }

    public void StashRewardRollsComplete(BoardInstance board, Action onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(BOARD_SERVICE, nameof(StashRewardRollsComplete),
            new StashRewardRollsCompleteRequestMessage { BoardTID = board.BoardTemplateTID }, errorHandler, _ => onSuccess());

    public void CollectStash(int boardTID, Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(
            BOARD_SERVICE, nameof(CollectStash), new CollectStashRequestMessage { BoardTID = boardTID }, errorHandler, onSuccess);

    /// <param name="combatant">The hero to revive, or null for nobody.</param>
    public void ResurrectCombatant(
        BoardGameInstance game, CombatantSaveData? combatant, Action? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(BOARD_SERVICE, nameof(ResurrectCombatant),
            new ResurrectCombatantRequestMessage { BoardTID = game.BoardTID, CombatantInvID = combatant?.InventoryID },
            errorHandler, _ => onSuccess?.Invoke());
}
