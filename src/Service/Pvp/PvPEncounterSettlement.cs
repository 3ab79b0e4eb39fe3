using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Settles a fight in the league: points, rewards, and three new opponents.</summary>
internal sealed class PvPEncounterSettlement(Call call, PvPEncounterOwner owner) : IEncounterSettlement
{
    private readonly LeaguePlayer m_player = new(call);

    private PvPSettings Settings => call.Session.PvPSettings;

    public CombatPhaseInitInfo Open(EncounterCardTemplate card)
    {
        var opponent = call.Session.PvPSaveData.GetPvPOpponent(owner.OpponentIndex);
        Refusal.Unless(opponent is { IsUnderAttack: true }, EncounterInvalid_InvalidPvPAttackID);
        Refusal.Unless(opponent.AttackID == owner.AttackID, EncounterInvalid_PvPAttackIDMismatch);
        Refusal.Unless(card.TID == Settings.EncounterCardTID, EncounterInvalid_DataMismatch);
        return CombatPhaseInitInfo.CreatePvPInitInfo(
            call.Session, call.Session.LoadLeagueTemplate(), opponent.Team, owner.OpponentIndex, call.Session.PvPTeam);
    }

    public void Settle(EncounterCardTemplate card, EncounterResultType result, CombatSummary? summary)
    {
        // Otherwise players could start other battles to get new seeds, and retry this one until they like the result.
        Refusal.Unless(summary is null || summary.Seed == m_player.Place.AttackSeed, EncounterInvalid_PvPAttackIDMismatch);
        var stakes = Settings.GetRankPointChangeDataForOpponentIndex(owner.OpponentIndex) ?? new();
        var won = result.IsVictory();
        new GrantContext(call.Changes, AccountingHelpers.COMBAT_REWARD) { SourceTID = card.TID, Team = call.Session.PvPTeam }
            .Grant(won ? card.GetCombatWinRewardSKUs(new(call.Session)) : Settings.LossRewards);
        m_player.EndFight(won ? stakes.WinAmount : -stakes.LossAmount);
    }
}
