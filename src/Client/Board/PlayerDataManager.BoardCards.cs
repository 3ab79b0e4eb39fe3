namespace MORV.Client;

// What a turn asks of the player after the move: cards, the stash, a fallen hero.
public sealed partial class PlayerDataManager
{
    /// <param name="onSuccess">Gets the answer and the choice.</param>
    public void ResolveAdventureCard(
        BoardInstance board, int choiceIndex, Action<InventoryModifyingResponseMessage, int>? onSuccess,
        NetworkErrorHandler errorHandler) =>
        ResolveCard<InventoryModifyingResponseMessage>(
            nameof(ResolveAdventureCard),
            new ResolveAdventureCardRequestMessage { BoardTID = board.BoardTemplateTID, ChoiceIndex = choiceIndex },
            errorHandler.NetworkError, answer => onSuccess?.Invoke(answer, choiceIndex));

    /// <param name="onComplete">Called after a failure too.</param>
    public void ResolveEncounterCard(
        int boardTID, CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> onComplete,
        NetworkErrorHandler errorHandler)
    {
        var message = new ResolveEncounterCardRequestMessage
        {
            BoardTID = boardTID,
            Team = [.. initInfo.PlayerTeam?.CombatantIDs ?? []],
            GameModeTID = Session.CurrentGameModeTID,
        };
        RequestOnBoard<EnterCombatResponseMessage>(nameof(ResolveEncounterCard), message, Fail, (state, answer) =>
        {
            state.m_currentTurn?.CombatSeed = answer.Seed;
            Session.UpdateTowerData(answer.BoardMods?.TowerState);
            onComplete(initInfo, PlayerDataResponseStatus.None);
        });

        void Fail(PlayerDataResponseStatus status)
        {
            errorHandler.NetworkError(status);
            onComplete(initInfo, status);
        }
    }

    public void PurchaseMerchantWare(int boardTID, int wareIndex, Action? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new PurchaseMerchantWareRequestMessage { BoardTID = boardTID, WareIndex = wareIndex };
        RequestOnBoard<InventoryModifyingResponseMessage>(nameof(PurchaseMerchantWare), message, errorHandler, (state, _) =>
        {
            state.m_currentTurn?.GetState<PlayCardState>()?.MarkWareSold(wareIndex);
            onSuccess?.Invoke();
        });
    }

    public void ResolveMerchantCard(BoardInstance board, Action? onSuccess, NetworkErrorHandler errorHandler) =>
        ResolveCard<InventoryModifyingResponseMessage>(nameof(ResolveMerchantCard),
            new ResolveMerchantCardRequestMessage { BoardTID = board.BoardTemplateTID }, errorHandler.NetworkError,
            _ => onSuccess?.Invoke());

    public void SkipCasinoCard(int boardTID, Action? onSuccess, NetworkErrorHandler errorHandler) =>
        ResolveCard<InventoryModifyingResponseMessage>(nameof(SkipCasinoCard),
            new SkipCasinoCardRequestMessage { BoardTID = boardTID }, errorHandler.NetworkError, _ => onSuccess?.Invoke());

    /// <param name="onSuccess">Must apply the answer's currencies, once the dice have shown who won. All else is applied here.</param>
    public void ResolveCasinoCard(BoardInstance board, Action<ResolveCasinoCardResponseMessage> onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new ResolveCasinoCardRequestMessage { BoardTID = board.BoardTemplateTID };
        if (TakeForcedRolls() is [var gambler, var player, ..])
            (message.GamblerForcedRollID, message.PlayerForcedRollID) = (gambler, player);

        RequestOnBoard<ResolveCasinoCardResponseMessage>(nameof(ResolveCasinoCard), message, errorHandler, (state, answer) =>
        {
            if (!answer.GamblerRolls.Any(roll => roll.Count > 0) || !answer.PlayerRolls.Any(roll => roll.Count > 0))
            {
                errorHandler.NetworkError(PlayerDataResponseStatus.ServerResponseCorrupt);
                return;
            }

            onSuccess(answer);
            state.ApplyCardResult(answer.BoardMods, Session, GameShowing(state));
        }, answer =>
        {
            (var winnings, answer.CurrencyMods) = (answer.CurrencyMods, null);
            UpdateCache(nameof(ResolveCasinoCard), answer);
            answer.CurrencyMods = winnings;
        });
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
        ResolveCard(nameof(ResolveSkillCheckCard), message, status =>
        {
            if (status == PlayerDataResponseStatus.MercenaryNotAllowed)
                FlagCombatantAsInvalidForSkillCheck(Session.CurrentGameMode, combatantSelected);
            errorHandler.NetworkError(status);
        }, onSuccess);
    }

    /// <param name="onSuccess">Gets the index of the outcome, and the face that each die shows.</param>
    public void QueueStashRewardRollOutcome(
        BoardInstance board, bool purchase, Action<int, List<int>>? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new QueueStashRewardRollOutcomeRequestMessage
        {
            BoardTID = board.BoardTemplateTID,
            Purchase = purchase,
            ForcedDieRoll = TakeForcedRolls().FirstOrDefault(),
        };
        RequestOnBoard<OutcomeTableRollResponseMessage>(nameof(QueueStashRewardRollOutcome), message, errorHandler, (state, answer) =>
        {
            state.m_currentTurn?.MarkOutcomeSelected(answer.OutcomeIndex);
            onSuccess?.Invoke(answer.OutcomeIndex, answer.DieRolls);
        });
    }

    public void StashRewardRollsComplete(BoardInstance board, Action onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new StashRewardRollsCompleteRequestMessage { BoardTID = board.BoardTemplateTID };
        RequestOnBoard<InventoryModifyingResponseMessage>(nameof(StashRewardRollsComplete), message, errorHandler, (state, answer) =>
        {
            onSuccess();
            state.ApplyStashRollsComplete(answer.BoardMods, GameShowing(state));
        });
    }

    public void CollectStash(int boardTID, Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new CollectStashRequestMessage { BoardTID = boardTID };
        RequestOnBoard<InventoryModifyingResponseMessage>(nameof(CollectStash), message, errorHandler, (state, answer) =>
        {
            state.ClearForgeSabotage();
            onSuccess?.Invoke(answer);
        });
    }

    /// <param name="combatant">Null: nobody is stood up.</param>
    public void ResurrectCombatant(
        BoardGameInstance game, CombatantSaveData? combatant, Action? onSuccess, NetworkErrorHandler errorHandler) =>
        ResolveCard<InventoryModifyingResponseMessage>(nameof(ResurrectCombatant),
            new ResurrectCombatantRequestMessage { BoardTID = game.BoardTID, CombatantInvID = combatant?.m_inventoryID },
            errorHandler.NetworkError, _ => onSuccess?.Invoke());

    private void ResolveCard<T>(
        string call, BoardRequestMessage message, Action<PlayerDataResponseStatus> onError, Action<T>? onSuccess)
        where T : InventoryModifyingResponseMessage =>
        RequestOnBoard<T>(call, message, onError, (state, answer) =>
        {
            onSuccess?.Invoke(answer);
            state.ApplyCardResult(answer.BoardMods, Session, GameShowing(state));
        });
}
