namespace MORV.Client;

/// <summary>A board's battles are opened by the board's service, and lead back to their board.</summary>
internal sealed class BoardEncounterOwnerOnScreen(BoardEncounterOwner it) : EncounterOwnerOnScreen<BoardEncounterOwner>(it)
{
    public override void EnterEncounter(
        CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler) =>
        PlayerDataManager.Instance.ResolveEncounterCard(
            It.BoardTID, initInfo, responseHandler, new SilentNetworkErrorHandler());

    public override GamePhase GetReturnPhase() => It.ReturnDestination switch
    {
        BoardDestination.Dungeon => new HomePhase(new(HomePhase.Destination.RotatingDungeon)),
        BoardDestination.BossBattle => new HomePhase(new(HomePhase.Destination.BossBattle)),
        var onBoard => new BoardGamePhase(new BoardGamePhaseInitInfo(It.BoardTID, FromCombat: true, onBoard)),
    };
}
