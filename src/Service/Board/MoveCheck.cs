using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Replays a move with the choices from the player's record, and refuses a record that differs.</summary>
internal sealed class MoveCheck(BoardInstance board, MoveInfo claimed) : IMoveChoices
{
    private int TilesPassed => board.MoveInfo!.PassedTiles.Count;

    /// <returns>The service's own record. The token is then where it ends.</returns>
    public static MoveInfo Replay(BoardGameInstance game, MoveInfo? claimed)
    {
        Refusal.Unless(claimed is { PassedTiles: not null, LandedOnTiles: not null, TeleportTiles: not null }, NoMoveRecord);
        var move = game.SaveData.CurrentTurn?.MoveRequest?.CreateBoardAction(game) ?? throw new Refusal(InvalidMoveRecord);
        var walked = InstantMove.Play(game, move, new MoveCheck(game.CurrentBoardInstance, claimed));
        Refusal.IfError(ComparePasses(game.CurrentBoardInstance, walked, claimed));
        Refusal.IfError(CompareEnds(walked, claimed));
        return walked;
    }

    public TileCardinalDirection ChooseExit(TileInstance turnstile)
    {
        var next = claimed.PassedTiles.ElementAtOrDefault(TilesPassed) ?? throw new Refusal(InvalidMoveRequest_MoveTooShort);

        // If the turnstile doesn't lead there, the replay ends here, and so differs from the record.
        return turnstile.GetTurnstileChoices()
            .FirstOrDefault(side => turnstile.GetAdjacentTile(side)!.TileIndex == next.m_tileIndex, TileCardinalDirection.None);
    }

    public bool TakesTeleport(TileInstance teleporter) => claimed.PassedTiles.Count == TilesPassed && claimed.TeleportTiles.Count > 0;

    private static PlayerDataResponseStatus ComparePasses(BoardInstance board, MoveInfo walked, MoveInfo claimed)
    {
        var same = walked.PassedTiles.Zip(claimed.PassedTiles).TakeWhile(pair => pair.First == pair.Second).Count();
        var claimEnds = same == claimed.PassedTiles.Count;
        return walked.PassedTiles.ElementAtOrDefault(same)?.m_direction switch
        {
            null when claimEnds => None,
            null when board.FindTileByIndex(walked.FinalTile)!.HasActiveBlockade => InvalidMoveRequest_MovePreventedByBlockade,
            TileLocalDirection.None => InvalidMoveRequest_BrokenMoveInPlace,
            TileLocalDirection.PushTile =>
                claimEnds ? InvalidMoveRequest_MissingPushDestination : InvalidMoveRequest_IncorrectPushDestination,
            _ => claimEnds ? InvalidMoveRequest_MoveTooShort : InvalidMoveRequest_MovedToWrongTile,
        };
    }

    private static PlayerDataResponseStatus CompareEnds(MoveInfo walked, MoveInfo claimed)
    {
        if (claimed.LandedOnTiles.Count > walked.LandedOnTiles.Count)
            return InvalidMoveRequest_TooManyTileLandEvents;
        if (!claimed.LandedOnTiles.SequenceEqual(walked.LandedOnTiles))
            return InvalidMoveRequest_LandedOnTileWithoutPassing;
        if (claimed.TeleportTiles.Count < walked.TeleportTiles.Count)
            return InvalidMoveRequest_TooFewTeleports;
        if (claimed.TeleportTiles.Count > walked.TeleportTiles.Count)
            return walked.TeleportTiles.Count == 0 ? InvalidMoveRequest_TeleportWithoutTeleportTile : InvalidMoveRequest_TooManyTeleports;
        if (!claimed.TeleportTiles.SequenceEqual(walked.TeleportTiles))
            return InvalidMoveRequest_TeleportToWrongTile;
        return claimed.DenyTeleportActivation == walked.DenyTeleportActivation ? None : InvalidMoveRecord;
    }
}
