using static MORV.Shared.TournamentOpponentData;

namespace MORV.Client;

/// <summary>Lets the player restart a tournament fight that was interrupted, or count it as lost. It's ignored if the host has closed.</summary>
internal sealed class TournamentModeOnScreen(TournamentSettings rule) : OnScreen<TournamentSettings>(rule), IGameModeOnScreen
{
    public bool TryRestoreSession(GameSession session)
    {
        if (!session.TournamentSaveData.IsTournamentActive || Rule.FactionHostTIDs.Select(hostTID => FindFight(session, hostTID))
            .FirstOrDefault(fight => fight is not null) is not { } setUp)
            return false;
        SessionRestoreHelpers.AskToContinue(
            session.LocSettings.RestoreTournamentBattleConfirmationText,
            () => GameManager.Instance.SetNextPhase(new CombatPhase(setUp)), () => GiveUp(setUp));
        return true;
    }

    /// <returns>Null if no interrupted fight is left at that host.</returns>
    private static CombatPhaseInitInfo? FindFight(GameSession session, int hostTID)
    {
        var tournaments = session.TournamentSaveData;
        var index = tournaments.GetRequestedOpponents(hostTID)?.ToList()
            .FindIndex(opponent => opponent?.IsValid() == true && opponent.AttackState == State.AttackInProgress) ?? -1;
        return index >= 0 && tournaments.IsHostInPhase(hostTID, TournamentHostPhase.Available)
            && session.Loader.LoadAsset<TournamentHostTemplate>(hostTID) is { } host && session.GetDivisionForHost(hostTID) is { } division
                ? CombatPhaseInitInfo.CreateTournamentInitInfo(
                    session, host, tournaments.GetOpponentDefenseTeam(hostTID, index), index, session.TeamsSaveData.GetTournamentAttackTeam(hostTID),
                    division.MaxTeamCount)
                : null;
    }

    private static void GiveUp(CombatPhaseInitInfo setUp) => PlayerDataManager.Instance.ProcessEncounterResults(
        setUp.EncounterCard?.TID ?? tid.NULL, EncounterResultType.Loss, setUp.Owner!, summary: null,
        _ => SessionRestoreHelpers.GoToHomePhase(), new AlwaysReloadNetworkErrorHandler(() => GiveUp(setUp)));
}
