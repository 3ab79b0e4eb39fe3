namespace MORV.Client;

/// <summary>A fight in a tournament leads back to the host's card.</summary>
internal sealed class TournamentEncounterOwnerOnScreen(TournamentEncounterOwner it) : EncounterOwnerOnScreen<TournamentEncounterOwner>(it)
{
    public override bool CanFightCombat(CombatPhaseInitInfo initInfo) =>
        base.CanFightCombat(initInfo) && Session.TournamentSaveData.IsTournamentActive
            && Session.TournamentSaveData.IsHostInPhase(It.HostTID, TournamentHostPhase.Available);

    public override void EnterEncounter(
        CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler) =>
        PlayerDataManager.Instance.AttackTournamentOpponent(
            It.HostTID, It.OpponentIndex, initInfo.PlayerTeam?.CombatantIDs ?? [], () => responseHandler(initInfo, PlayerDataResponseStatus.None),
            new AlwaysReloadNetworkErrorHandler(() => EnterEncounter(initInfo, responseHandler)));

    public override GamePhase GetReturnPhase() => new HomePhase(
        Session.CMAControlledFeatures.EnableTournaments ? new(HomePhase.Destination.TournamentsFightCard, It.HostTID) : null);
}
