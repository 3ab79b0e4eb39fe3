namespace MORV.Client;

/// <summary>The screen half of a tournament fight. It leads back to the host's fight card.</summary>
internal sealed class TournamentEncounterOwnerOnScreen(TournamentEncounterOwner rule) : EncounterOwnerOnScreen<TournamentEncounterOwner>(rule)
{
    public override LocalizationText ReturnButtonText => "BATTLE_BACK_TOURNAMENT";

    public override int GetCombatSummaryUITID() => MORVUISettings.Instance.PvPTournamentsCombatSummaryUITID;

    public override bool CanFightCombat(CombatPhaseInitInfo initInfo)
    {
        if (!base.CanFightCombat(initInfo))
            return false;
        if (Session.TournamentSaveData.IsTournamentActive && Session.TournamentSaveData.IsHostInPhase(Rule.HostTID, TournamentHostPhase.Available))
            return true;
        MessageBox.OK(Session.LocSettings.TournamentHasClosed);
        return false;
    }

    public override void EnterEncounter(
        CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler) =>
        PlayerDataManager.Instance.AttackTournamentOpponent(
            Rule.HostTID, Rule.OpponentIndex, initInfo.PlayerTeam?.CombatantIDs ?? [], () => responseHandler(initInfo, PlayerDataResponseStatus.None),
            new AlwaysReloadNetworkErrorHandler(() => EnterEncounter(initInfo, responseHandler)));

    public override void SaveDefenseTeam(CombatPhaseInitInfo initInfo, Action onSuccess) => PlayerDataManager.Instance.SetTournamentDefenseTeam(
        Rule.HostTID, 0, initInfo.PlayerTeam?.CombatantIDs ?? [], onSuccess,
        new OnCancelOnlyReloadNetworkErrorHandler(() => SaveDefenseTeam(initInfo, onSuccess)));

    /// <summary>Keeps the attacking teams on this device, as the service only receives them with the attack.</summary>
    public override void OnTeamSelectionClosed(CombatPhaseInitInfo initInfo)
    {
        if (!initInfo.IsAttack)
            return;
        Session.TeamsSaveData.SetTournamentAttackTeam(Rule.HostTID, initInfo.PlayerTeam?.CombatantIDs);
        initInfo.OnTeamEditSaved();
    }

    public override LocalizationText GetExitPrompt(LocSettings texts) => texts.TournamentCombatExitPrompt;

    public override GamePhase GetReturnPhase() => new HomePhase(
        Session.CMAControlledFeatures.EnableTournaments ? new(HomePhase.Destination.TournamentsFightCard, Rule.HostTID) : null);
}
