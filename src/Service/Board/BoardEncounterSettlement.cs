using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Settles a battle on a board: grants the rewards, records wounds, and continues the turn that was waiting for it.</summary>
internal sealed class BoardEncounterSettlement(Call call, BoardEncounterOwner owner) : IEncounterSettlement
{
    private readonly BoardVisit m_visit = BoardVisit.Open(call, owner.BoardTID);
    private List<string> m_team = [];

    public CombatPhaseInitInfo Open(EncounterCardTemplate card)
    {
        var turn = m_visit.State.CurrentTurn;
        Refusal.Unless(turn is not null && turn.ID == owner.TurnID, EncounterInvalid_InvalidTurnRecord);
        Refusal.Unless(turn.State is IEncounterCardState, EncounterInvalid_InvalidTurnState);
        Refusal.Unless(((IEncounterCardState)turn.State).EncounterCardTID == card.TID, EncounterInvalid_DataMismatch);

        // If another fight was entered elsewhere meanwhile, it has replaced the seed, and maybe the team.
        Refusal.Unless(turn.CombatSeed != 0 && turn.CombatSeed == call.Session.GetCombatSeed(), EncounterInvalid_InvalidTurnState);

        var setUp = CombatPhaseInitInfo.CreateBoardInitInfo(card, m_visit.Game);
        m_team = setUp.PlayerTeam?.CombatantIDs ?? [];
        return setUp;
    }

    public void Settle(EncounterCardTemplate card, EncounterResultType result, CombatSummary? summary)
    {
        var won = result.IsVictory();
        if (won)
        {
            var participant = m_visit.Game.CreateBoardParticipant();
            participant.AddData(new EncounterCompleteData(card.TID, result, owner.GetType().Name, summary?.Scores));
            new GrantContext(call.Changes, AccountingHelpers.COMBAT_REWARD) { SourceTID = owner.BoardTID, Team = m_team }
                .Grant(card.GetCombatWinRewardSKUs(participant));
            m_visit.CountResolved();
        }
        else
        {
            m_visit.Count(TileTypeMovementCounter.TileMoveType.Fail, m_visit.Tile);
        }

        if (call.Session.IsTowerMode)
            KeepWounds(won, summary);
        if (call.Session.CurrentGameMode is LootLagoonActivityTemplate lagoon)
            LootLagoonCalls.CountFight(call.Changes, lagoon, card.TID, won);
        if (call.Session.CurrentGameMode is TwilightHallsActivityTemplate halls)
            TwilightHallsCalls.CountFight(call.Changes, halls, card.TID, won);
        m_visit.CollectResults();
        m_visit.State.ApplyEncounterResult(m_visit.Mods, won, card.TID, call.Session, m_visit.Game);
        m_visit.Leave();
    }

    private void KeepWounds(bool won, CombatSummary? summary)
    {
        if (summary?.PlayerTeamHealthPercentages is { } health)
        {
            foreach (var hero in m_team.Select(call.Session.GetCombatantSaveData).OfType<CombatantSaveData>())
                TowerParty.SetHealth(call.Changes, hero, health.GetValueOrDefault(hero.InventoryID));
        }

        // Only the enemies at a blockade keep their wounds, because no others are met again.
        var tower = call.Changes.ChangeTower();
        if (won || !m_visit.Tile.HasActiveBlockade)
        {
            tower.m_enemyHealthPerc.Clear();
            return;
        }

        foreach (var (position, lost) in summary?.EnemyTeamHealthPercentages ?? [])
            tower.m_enemyHealthPerc[position] = Math.Max(tower.m_enemyHealthPerc.GetValueOrDefault(position, 1) - lost, 0);
    }
}
