namespace MORV.Client;

/// <summary>A board's battles are opened by the board's service, and lead back to their board.</summary>
internal sealed class BoardEncounterOwnerOnScreen(BoardEncounterOwner it) : EncounterOwnerOnScreen<BoardEncounterOwner>(it)
{
    public override void EnterEncounter(
        CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler) =>
        PlayerDataManager.Instance.ResolveEncounterCard(
            It.BoardTID, initInfo, responseHandler, new SilentNetworkErrorHandler());

    public override GamePhase GetReturnPhase() => It.ReturnDestination is BoardDestination.Dungeon or BoardDestination.BossBattle
        ? new HomePhase()
        : new BoardGamePhase(new BoardGamePhaseInitInfo(It.BoardTID, FromCombat: true, It.ReturnDestination));
}
