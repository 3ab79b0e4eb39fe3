namespace MORV.Tests;

/// <summary>One fight, fought many times with different luck.</summary>
/// <param name="Auto">The results on automatic play.</param>
/// <param name="ByHand">The results of a <see cref="TrickPlayer"/>.</param>
/// <param name="Gold">The gold that every win pays.</param>
public sealed record Rehearsal(bool IsAtGate, Tries Auto, Tries ByHand, int FoePower, int Gold)
{
    private const int ORDINARY_TRIES = 15, GATE_TRIES = 60;

    public static Rehearsal Of(EncounterCardTemplate card, BoardGameInstance game, List<string> team, bool isAtGate)
    {
        var session = game.GameSession;

        // Otherwise the modifier that the last skill check has left for the next battle would affect all of these.
        var state = game.CurrentBoardInstance.SaveData;
        var modifier = state.EncounterModifier;
        state.m_encounterModifier = null;
        CombatPhaseInitInfo SetUp() => CombatPhaseInitInfo.CreateBoardInitInfo(card, game, team);

        var tries = isAtGate ? GATE_TRIES : ORDINARY_TRIES;
        var auto = Tries.Of(session, SetUp, tries, null);
        var byHand = Tries.Of(session, SetUp, tries, new(BossTrick.For(card)));
        var foes = SetUp().EnemyTeam!.GetCombatTeam(session, SetUp(), card.GetDisplayWaveIndex(null), rng: null, includeDead: false)!;
        var gold = card.GetCombatWinRewardSKUs(game.CreateBoardParticipant()).Where(pay => pay.ID == Roster.GOLD).Sum(pay => pay.Amount);
        state.m_encounterModifier = modifier;
        return new(isAtGate, auto, byHand, foes.GetTeamPower(session), gold);
    }
}
