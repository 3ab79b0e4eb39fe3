using static MORV.Shared.TileTypeMovementCounter;

namespace MORV.Service;

/// <summary>What a move brings: what its tiles count for, and what the last of them does.</summary>
internal sealed class Landing(BoardVisit visit, MoveInfo move)
{
    private GameSession Session => visit.Session;

    /// <returns>The state that the turn goes on with; null when the tile does nothing.</returns>
    public TurnState? Act()
    {
        CountTheWay();
        AddStashXP(visit.Board.Template.m_stash?.m_landingXP ?? 0);

        var next = visit.Tile.GetActiveTileFunction() switch
        {
            HomeTileFunction => ComeHome(),
            DeckTileFunction deck when visit.Draw(deck) is { } card => Play(card),
            TeleportTileFunction teleport when IsTaken(teleport) => new TeleportState { TeleportTile = teleport.m_destinationTileIndex },
            CampTileFunction camp => Rest(camp),
            ResurrectTileFunction => new ResurrectCombatantState { m_rezCount = Session.Combatants.Any(TowerParty.IsFallen) ? 1 : 0 },
            _ => null,
        };

        if (next is not { IsDisplayOnly: false })
            visit.CountResolved();
        return next;
    }

    private void CountTheWay()
    {
        var board = visit.Board;

        // A token that waits at a gate passes nothing.
        foreach (var step in move.PassedTiles.Where(step => step.m_direction != TileLocalDirection.None))
        {
            var tile = board.FindTileByIndex(step.m_tileIndex)!;
            visit.Count(TileMoveType.Pass, tile);
            visit.Hits.Hit(tile, TieredTileFunction.ActivationType.OnPass, step.m_direction);
        }

        foreach (var tile in move.LandedOnTiles.Select(board.FindTileByIndex))
        {
            visit.Count(TileMoveType.Land, tile!);
            visit.Hits.Hit(tile, TieredTileFunction.ActivationType.OnLand);
        }

        var touched = move.PassedTiles.Select(step => step.m_tileIndex).Concat(move.TeleportTiles).Append(move.FinalTile)
            .Select(board.FindTileByIndex);
        foreach (var destination in move.TeleportTiles)
        {
            if (touched.LastOrDefault(tile => LeadsTo(tile, destination)) is { } ferry)
                visit.Count(TileMoveType.Teleport, ferry);
        }
    }

    private static bool LeadsTo(TileInstance? tile, int destination) =>
        tile?.GetActiveTileFunction() is TeleportTileFunction teleport && teleport.m_destinationTileIndex == destination;

    private bool IsTaken(TeleportTileFunction teleport) =>
        !move.DenyTeleportActivation && move.GetLastLandedOnTeleportDestination() == teleport.m_destinationTileIndex;

    private void AddStashXP(int amount)
    {
        if (visit.Board.Template.m_stash is null)
            return;
        visit.Mods.ActualTotalStashXPChange += amount;
        visit.Mods.VisualizeTotalStashXPChange += amount;
    }

    private TurnState ComeHome()
    {
        AddStashXP(Session.BoardSettings.m_homeTileStashXPAdded);
        if (Session.BoardSettings.m_homeTileSKUAdded is { } thrownBack)
            visit.Grant([thrownBack], AccountingHelpers.HOME_TILE_COLLECT);
        return new LandOnHomeTileState();
    }

    private ShowCampTileHealthGainState Rest(CampTileFunction camp)
    {
        TowerParty.Heal(visit.Changes, camp.m_healPercent);
        return new ShowCampTileHealthGainState { HealthPercentGain = camp.m_healPercent };
    }

    private PlayCardState Play(CardTemplate card)
    {
        switch (card)
        {
            case TreasureCardTemplate treasure:
                visit.Grant(treasure.GetRewardSKUs(visit.Game.CreateBoardParticipant()), AccountingHelpers.TREASURE_TILE_COLLECT);
                break;
            case JournalCardTemplate page:
                visit.Grant(page.m_rewards, AccountingHelpers.JOURNAL_TILE_COLLECT);
                break;
            case GreedyGoblinCardTemplate:
                Stash.Sabotage(visit);
                break;
        }

        return new PlayCardState
        {
            CardTID = card.TID,
            CardResultIsDisplayOnly = card.IsDisplayOnly,
            PreRolledItems = card is MerchantCardTemplate merchant ? MerchantCalls.RollWares(visit, merchant) : null,
        };
    }
}
