using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Entering a board, and moving the token on it.</summary>
[Api(BOARD_SERVICE)]
internal sealed class MoveCalls(Call call)
{
    public LoadNewBoardResponseMessage LoadNewBoard(LoadNewBoardRequestMessage asked)
    {
        BoardAccess.Check(call.Session, asked.BoardTID);
        var state = call.Session.GetBoardState(asked.BoardTID) ?? BoardSetUp.LayOut(call.Changes, asked.BoardTID);
        return new() { NewBoardData = state };
    }

    public RollMovementDiceResponseMessage RollMovementDice(RollMovementDiceRequestMessage asked)
    {
        var visit = BoardVisit.OpenBetweenTurns(call, asked.BoardTID);
        Refusal.IfError(call.Changes.Charge([visit.Board.Template.RollCost], AccountingHelpers.PLAYER_ROLL));
        visit.Grant([new(AccountingHelpers.PLAYER_XP_SKU, call.Session.GameSettings.PlayerXPOnRoll)], AccountingHelpers.PLAYER_ROLL);

        var dice = visit.Roll(visit.Board.MovementDieCollection, asked.ForcedDieRoll);
        call.Changes.Events.PostEvent(new BoardRollData(dice.GetTotal()));
        var turn = visit.BeginTurn(new DieRollMoveRequest { DieRolls = dice.GetFaceIndexes(), DieRollTotal = dice.GetTotal() });
        return visit.Leave(new RollMovementDiceResponseMessage { NewTurn = turn });
    }

    public UseInventoryCardResponseMessage UseInventoryCard(UseInventoryCardRequestMessage asked)
    {
        var visit = BoardVisit.OpenBetweenTurns(call, asked.BoardTID);
        var card = call.Session.Loader.LoadAsset<InventoryCardTemplate>(asked.CardTID) ?? throw new Refusal(InvalidInventoryCard);
        Refusal.Unless(call.Session.GetCardCount(card.TID) > 0, NoInventoryCard);
        Refusal.Unless(card.CanBeUsed(visit.Game), CantUseInventoryCard);
        call.Changes.RemoveCards(card.TID, 1);
        call.Changes.Events.PostEvent(new CardUsedData(card.TID, call.Session.Loader));

        if (card.CreateBoardAction(visit.Game) is null)
            InventoryCardTemplate.PlayCard(card.TID, visit.Game);
        else
            visit.BeginTurn(new InventoryCardMoveRequest(card.TID));
        return visit.Leave(new UseInventoryCardResponseMessage { NewTurn = visit.State.CurrentTurn });
    }

    public FinalizePlayerMovementResponseMessage FinalizePlayerMovement(FinalizePlayerMovementRequestMessage asked)
    {
        var visit = BoardVisit.OpenTurn(call, asked);
        visit.RequireState<PerformMovementState>();
        var move = MoveCheck.Replay(visit.Game, asked.MoveInfo);

        visit.Mods.NewState = new Landing(visit, move).Act();
        visit.CollectResults();

        var answer = new FinalizePlayerMovementResponseMessage
        {
            BoardMods = visit.Mods,
            PlayerTileIndex = (visit.Mods.NewState as TeleportState)?.TeleportTile ?? move.FinalTile,
            LastStashSeed = visit.State.LastStashSeed,
            DynamicStateChanges = visit.Hits.DynamicStateChanges,
        };
        visit.State.ApplyFinalizedMove(visit.Game, move, answer);
        return visit.Leave(answer);
    }

    /// <summary>Without a hero, the offer is declined.</summary>
    public CardResolvedResponseMessage ResurrectCombatant(ResurrectCombatantRequestMessage asked)
    {
        var visit = BoardVisit.Open(call, asked.BoardTID);
        visit.RequireState<ResurrectCombatantState>();
        if (asked.CombatantInvID is not null)
        {
            var hero = call.UnlockedHero(asked.CombatantInvID);
            Refusal.Unless(TowerParty.IsFallen(hero), CombatantStillAlive);
            TowerParty.SetHealth(call.Changes, hero, 1);
        }

        visit.ResolveCard();
        return visit.Leave(new CardResolvedResponseMessage());
    }
}
