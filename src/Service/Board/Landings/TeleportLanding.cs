namespace MORV.Service;

internal sealed class TeleportLanding(BoardVisit visit, TeleportTileFunction teleport) : TileLanding<TeleportTileFunction>(visit, teleport)
{
    private bool IsTaken => Visit.Board.MoveInfo is { DenyTeleportActivation: false } move
        && move.GetLastLandedOnTeleportDestination() == Function.m_destinationTileIndex;

    public override TurnState? Land() => IsTaken ? new TeleportState { TeleportTile = Function.m_destinationTileIndex } : null;
}
