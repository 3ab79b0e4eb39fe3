namespace MORV.Shared;

/// <summary>The player's answers during a walk.</summary>
public interface IMoveChoices
{
    /// <summary>One of the turnstile's <see cref="TileInstance.GetTurnstileChoices"/>.</summary>
    TileCardinalDirection ChooseExit(TileInstance turnstile);

    bool TakesTeleport(TileInstance teleporter);
}

/// <summary>Plays a whole move at once, with the tile events and the record that it has when it is played hop by hop.</summary>
public sealed class InstantMove
{
    private readonly BoardGameInstance m_game;
    private readonly IMoveChoices m_choices;
    private readonly MoveInfo m_record;
    private bool m_declinedTeleport;

    private InstantMove(BoardGameInstance game, IMoveChoices choices)
    {
        m_game = game;
        m_choices = choices;
        m_record = game.CurrentBoardInstance.OnBeginMovement();
    }

    private TileInstance Here => m_game.PlayerToken.CurrentTile ?? throw new InvalidOperationException("The token stands on no tile.");

    /// <param name="move">A <see cref="BoardMoveAction"/> or a <see cref="FollowPathAction"/>.</param>
    public static MoveInfo Play(BoardGameInstance game, BoardAction move, IMoveChoices choices)
    {
        var played = new InstantMove(game, choices);
        played.Land(move is FollowPathAction follow ? played.Follow(follow.Path) : played.Walk(((BoardMoveAction)move).TileCount));
        return played.m_record;
    }

    private int Follow(IReadOnlyList<BoardInstance.PathStep> path)
    {
        foreach (var (tileIndex, action) in path.Skip(1))
        {
            var tile = m_game.CurrentBoardInstance.FindTileByIndex(tileIndex)!;
            if (action == BoardInstance.PathStep.MoveAction.Teleport)
            {
                m_game.PlayerToken.MoveToTile(tile);
                m_record.TeleportToTile(tileIndex);
            }
            else if (!StepOnto(tile, TileLocalDirection.NextTile))
            {
                break;
            }
        }

        return path.Skip(1).Count(step => step.Action == BoardInstance.PathStep.MoveAction.Move);
    }

    private int Walk(int tileCount)
    {
        if (tileCount == 0 || Here.HasActiveBlockade)
            StepOnto(Here, TileLocalDirection.None);
        else
            WalkOn(Math.Abs(tileCount), tileCount > 0 ? TileLocalDirection.NextTile : TileLocalDirection.PreviousTile);
        return tileCount;
    }

    private void WalkOn(int moves, TileLocalDirection direction)
    {
        foreach (var step in TileWalker.WalkTiles(Here, moves, direction))
        {
            switch (step)
            {
                case TileWalker.WalkStep_Tile { Tile: { } tile } onto when !StepOnto(tile, onto.Dir):
                    return;
                case TileWalker.WalkStep_Turnstile turnstile:
                    LeaveTurnstile(turnstile.RemainingMoves, turnstile.Dir);
                    return;
                case TileWalker.WalkStep_Teleport teleport:
                    OfferTeleport(teleport.RemainingMoves, teleport.Dir);
                    return;
            }
        }
    }

    private void LeaveTurnstile(int remaining, TileLocalDirection direction)
    {
        var side = m_choices.ChooseExit(Here);
        direction = Here.GetDirectionAfterTurnstile(side, direction);
        if (Here.GetAdjacentTile(side) is not { } exit || !StepOnto(exit, direction))
            return;

        if (exit.ShouldShowTeleportPrompt(direction))
            OfferTeleport(remaining, direction);
        else
            WalkOn(remaining - 1, direction);
    }

    private void OfferTeleport(int remaining, TileLocalDirection direction)
    {
        m_declinedTeleport = !m_choices.TakesTeleport(Here);
        if (m_declinedTeleport)
            WalkOn(remaining - 1, direction);
    }

    /// <returns>False when a blockade ends the walk here.</returns>
    private bool StepOnto(TileInstance tile, TileLocalDirection direction)
    {
        m_game.PlayerToken.MoveToTile(tile);
        tile.PassTile(m_game.CreateBoardParticipant(), direction);
        return !tile.HasActiveBlockade;
    }

    private void Land(int rolledAmount)
    {
        // Slides that push in a circle must not hold the service for ever.
        for (int landings = 0; landings < m_game.CurrentBoardInstance.Tiles.Count; landings++)
        {
            var participant = m_game.CreateBoardParticipant();
            participant.AddData(new OrignalMoveAmountData(rolledAmount));
            participant.AddData(new DenyTeleportEventData(m_declinedTeleport && landings == 0));
            if (Here.LandOnTile(participant))
                return;

            var link = PushTileFunction.GetPushLink(Here);
            StepOnto(Here.GetLinkedTile(link)!, link);
        }
    }
}
