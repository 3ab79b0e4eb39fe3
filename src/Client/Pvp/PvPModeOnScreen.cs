namespace MORV.Client;

/// <summary>
/// Restores an interrupted league fight: the player either fights it again, or loses it. After a change of season, it no longer counts.
/// </summary>
internal sealed class PvPModeOnScreen(PvPModeDescriptor rule) : OnScreen<PvPModeDescriptor>(rule), IGameModeOnScreen
{
    public bool TryRestoreSession(GameSession session)
    {
        var pvp = session.PvPSaveData;
        var index = pvp.RequestedOpponents.FindIndex(opponent => opponent is { IsUnderAttack: true });
        if (index < 0 || IsOver(pvp.SeasonID))
            return false;
        Restore(session, pvp.GetPvPOpponent(index)!, index, pvp.SeasonID);
        return true;
    }

    private static bool IsOver(string? seasonID) =>
        PvPManager.Instance.IsSeasonUpdateInProgress || Session.PvPSaveData.SeasonID != seasonID;

    private static void Restore(GameSession session, PvPOpponentData opponent, int index, string? seasonID)
    {
        var league = session.LoadLeagueTemplate();
        var initInfo = CombatPhaseInitInfo.CreatePvPInitInfo(session, league, opponent.Team, index, session.PvPTeam);
        ((PvPEncounterOwner)initInfo.Owner!).SetAttackID(opponent.AttackID);

        // If the league or one of the teams is missing, the fight can't be restored.
        if (league is null || opponent.Team?.IsValid() != true || !initInfo.HasValidTeam())
        {
            GiveUp(initInfo, seasonID);
            return;
        }
        SessionRestoreHelpers.AskToContinue(
            session.LocSettings.RestorePvPBattleConfirmationText, () => FightOn(initInfo, seasonID), () => GiveUp(initInfo, seasonID));
    }

    private static void FightOn(CombatPhaseInitInfo initInfo, string? seasonID)
    {
        if (IsOver(seasonID))
            MessageBox.OK(Session.LocSettings.RestorePvPBattleSeasonUpdatedErrorText, ForgetAndGoHome);
        else
            GameManager.Instance.SetNextPhase(new CombatPhase(initInfo));
    }

    private static void GiveUp(CombatPhaseInitInfo initInfo, string? seasonID)
    {
        if (IsOver(seasonID))
        {
            ForgetAndGoHome();
            return;
        }
        PlayerDataManager.Instance.ProcessEncounterResults(
            initInfo.EncounterCard?.TID ?? tid.NULL, EncounterResultType.Loss, initInfo.Owner!, summary: null,
            outcome => GameManager.Instance.SetNextPhase(new HomePhase(new PvPDefeatDestinationInfo(initInfo, outcome.Rewards))),
            new AlwaysReloadNetworkErrorHandler(() => GiveUp(initInfo, seasonID)));
    }

    /// <summary>
    /// Reloads all player data, which makes the service forget the fight as well. Otherwise the new season would wait an hour for its
    /// result.
    /// </summary>
    private static void ForgetAndGoHome() => PlayerDataManager.Instance.ForcePlayerDataReload();
}
