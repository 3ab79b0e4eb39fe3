using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Settles a fight in a tournament: trophies for both sides, rewards, and a record of the fight.</summary>
internal sealed class TournamentEncounterSettlement(Call call, TournamentEncounterOwner owner) : IEncounterSettlement
{
    private readonly TournamentPlayer m_player = new(call);
    private readonly TournamentProcessEncounterResultsResponse m_answer = new();

    private TournamentSettings Settings => m_player.Settings;

    private TournamentOpponentData Opponent =>
        m_player.SaveData.GetOpponent(owner.HostTID, owner.OpponentIndex) ?? throw new Refusal(InvalidTournamentOpponentIndex);

    public ProcessEncounterResultsResponseMessage NewAnswer() => m_answer;

    public CombatPhaseInitInfo Open(EncounterCardTemplate card)
    {
        var host = m_player.Boards.Season.Find(owner.HostTID) ?? throw new Refusal(InvalidTournamentHost);
        Refusal.Unless(call.UtcNow < host.Closes + Settings.HostGracePeriodDuration, TournamentHostUnavailable);
        Refusal.Unless(Opponent.AttackState == TournamentOpponentData.State.AttackInProgress, InvalidTournamentOpponent);
        Refusal.Unless(card.TID == Settings.EncounterCardTID, EncounterInvalid_DataMismatch);
        return CombatPhaseInitInfo.CreateTournamentInitInfo(
            call.Session, call.Session.Loader.Require<TournamentHostTemplate>(owner.HostTID), Opponent.Team, owner.OpponentIndex,
            call.Session.TeamsSaveData.GetTournamentAttackTeam(owner.HostTID), m_player.TeamCountAt(owner.HostTID));
    }

    public void Settle(EncounterCardTemplate card, EncounterResultType result, CombatSummary? summary)
    {
        var host = m_player.Boards.Season.Find(owner.HostTID)!;
        var place = m_player.PlaceAt(host) ?? throw new Refusal(PlayerNotCompetingInTournament);

        // Otherwise players could start other battles to get new seeds, and retry this one until they like the result.
        Refusal.Unless(summary is null || summary.Seed == place.AttackSeed, EncounterInvalid_DataMismatch);
        var heroes = call.Session.TeamsSaveData.GetTournamentAttackTeam(owner.HostTID);
        var won = result.IsVictory();
        new GrantContext(call.Changes, AccountingHelpers.COMBAT_REWARD) { SourceTID = card.TID, Team = heroes }
            .Grant(won ? card.GetCombatWinRewardSKUs(new(call.Session)) : Settings.LossRewards);

        var opponent = SerializerBridge.Copy(Opponent);
        var (change, theirs) = ChangeOf(result, place.Trophies, opponent.TrophyCount);
        change = m_player.AddTrophies(place, change);
        opponent.CompleteAttack(won);
        opponent.SetAttackTrophyChange(change);
        var attackers = new PvPDefenseTeam(call.Session, heroes);
        opponent.m_attackerTeamPower = attackers.Power;
        var record = new TournamentCombatRecord
        {
            m_opponentID = opponent.PlayerID,
            m_opponentTrophyCount = opponent.TrophyCount,
            m_trophyCountChange = change,
            m_playerTeam = summary?.PlayerStats ?? ListIdle(attackers),
            m_playerTeamPower = opponent.AttackerTeamPower,
            m_opponentTeam = summary?.EnemyStats ?? ListIdle(opponent.Team),
            m_opponentTeamPower = opponent.OpponentTeamPower,
        };
        m_player.Remember(record);
        UpdateOpponent(host, record, theirs, place.Trophies - change);

        m_answer.OpponentUpdates = new() { [owner.OpponentIndex] = opponent };
        m_answer.NewPlayerInfo = m_player.InfoAt(host);
        owner.ProcessSuccessfulResponse(call.Session, m_answer, result, card.TID);
    }

    /// <summary>Lists only the heroes, because nothing else is known about a fight that was given up.</summary>
    private List<TournamentCombatRecord.CombatantData?> ListIdle(CombatTeam? team) =>
    [
        .. (team?.Combatants ?? []).Take(m_player.TeamCountAt(owner.HostTID) * call.Session.GameSettings.MaxTeamSize)
            .Select(hero => hero is null ? null : new TournamentCombatRecord.CombatantData(hero)),
    ];

    /// <summary>
    /// Returns how the trophies of both sides change. Winners get more if no hero died, and a bonus for their victories on this host's fight
    /// card.
    /// </summary>
    private (long Own, long Theirs) ChangeOf(EncounterResultType result, long own, long theirs)
    {
        if (!result.IsVictory())
        {
            var lost = TournamentHelpers.ComputeTrophyCountChange(Settings, theirs, own).Loser;
            return (lost, Math.Max(-lost, 1));
        }
        var (gain, loss) = TournamentHelpers.ComputeTrophyCountChange(Settings, own, theirs);
        if (result == EncounterResultType.PerfectVictory)
            gain = (long)Math.Round(gain * Settings.PerfectVictoryMultiplier);
        return (gain + Settings.GetBonusTrophyAmountForWinCount(m_player.SaveData.GetVictoryCount(owner.HostTID) + 1), loss);
    }

    /// <summary>Updates the opponent's trophies and records, if it is a real player.</summary>
    private void UpdateOpponent(TournamentSeason.HostRun host, TournamentCombatRecord record, long change, long ownTrophies)
    {
        if (call.FindPlayer(record.OpponentID) is not { } other)
            return;
        var opponent = new TournamentPlayer(other);
        if (opponent.PlaceAt(host) is not { } place)
            return;
        opponent.Remember(new()
        {
            m_opponentID = call.PlayerID,
            m_opponentTrophyCount = ownTrophies,
            m_trophyCountChange = opponent.AddTrophies(place, change),
            m_isDefense = true,
            m_playerTeam = record.m_opponentTeam,
            m_playerTeamPower = record.OpponentTeamPower,
            m_opponentTeam = record.m_playerTeam,
            m_opponentTeamPower = record.PlayerTeamPower,
        });
    }
}
