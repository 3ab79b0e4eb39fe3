namespace MORV.Client;

/// <summary>A fight in a tournament leads back to the host's card.</summary>
internal sealed class TournamentEncounterOwnerOnScreen(TournamentEncounterOwner it) : EncounterOwnerOnScreen<TournamentEncounterOwner>(it)
{
    public override LocalizationText ReturnButtonText => "BATTLE_BACK_TOURNAMENT";

    public override int GetCombatSummaryUITID() => MORVUISettings.Instance.m_pvpTournamentsCombatSummaryUITID;

    public override bool CanFightCombat(CombatPhaseInitInfo initInfo)
    {
        if (!base.CanFightCombat(initInfo))
            return false;
        if (Session.TournamentSaveData.IsTournamentActive && Session.TournamentSaveData.IsHostInPhase(It.HostTID, TournamentHostPhase.Available))
            return true;
        MessageBox.OK(Session.LocSettings.m_tournamentHasClosed);
        return false;
    }

    public override void EnterEncounter(
        CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler) =>
        PlayerDataManager.Instance.AttackTournamentOpponent(
            It.HostTID, It.OpponentIndex, initInfo.PlayerTeam?.CombatantIDs ?? [], () => responseHandler(initInfo, PlayerDataResponseStatus.None),
            new AlwaysReloadNetworkErrorHandler(() => EnterEncounter(initInfo, responseHandler)));

    public override void SaveDefenseTeam(CombatPhaseInitInfo initInfo, Action onSuccess) => PlayerDataManager.Instance.SetTournamentDefenseTeam(
        It.HostTID, 0, initInfo.PlayerTeam?.CombatantIDs ?? [], onSuccess, new AlwaysReloadNetworkErrorHandler(() => SaveDefenseTeam(initInfo, onSuccess)));

    /// <summary>The service hears of the attacking teams when they attack. Until then they are kept here.</summary>
    public override void OnTeamSelectionClosed(CombatPhaseInitInfo initInfo)
    {
        if (!initInfo.IsAttack)
            return;
        Session.TeamsSaveData.SetTournamentAttackTeam(It.HostTID, initInfo.PlayerTeam?.CombatantIDs);
        initInfo.OnTeamEditSaved();
    }

    public override LocalizationText GetExitPrompt(LocSettings texts) => texts.m_tournamentCombatExitPrompt;

    public override GamePhase GetReturnPhase() => new HomePhase(
        Session.CMAControlledFeatures.EnableTournaments ? new(HomePhase.Destination.TournamentsFightCard, It.HostTID) : null);
}
