namespace MORV.Tests;

/// <summary>One fight, fought many times over with other luck.</summary>
/// <param name="Auto">On automatic play.</param>
/// <param name="ByHand">By a <see cref="TrickPlayer"/>.</param>
/// <param name="Gold">What a win is sure to pay.</param>
public sealed record Rehearsal(bool IsAtGate, Tries Auto, Tries ByHand, int FoePower, int Gold)
{
    private const int ORDINARY_TRIES = 15, GATE_TRIES = 60;

    public static Rehearsal Of(EncounterCardTemplate card, BoardGameInstance game, List<string> team, bool isAtGate)
    {
        var session = game.GameSession;

        // What the last trial has left for the next battle would colour all of these.
        var state = game.CurrentBoardInstance.SaveData;
        (var modifier, state.m_encounterModifier) = (state.m_encounterModifier, null);
        CombatPhaseInitInfo SetUp() => CombatPhaseInitInfo.CreateBoardInitInfo(card, game, team);

        var tries = isAtGate ? GATE_TRIES : ORDINARY_TRIES;
        var auto = Tries.Of(session, SetUp, tries, null);
        var byHand = Tries.Of(session, SetUp, tries, new(BossTrick.For(card)));
        var foes = SetUp().EnemyTeam!.GetCombatTeam(session, SetUp(), card.GetDisplayWaveIndex(null), rng: null, includeDead: false)!;
        var gold = card.GetCombatWinRewardSKUs(game.CreateBoardParticipant()).Where(pay => pay.m_sku == Roster.GOLD).Sum(pay => pay.m_amount);
        state.m_encounterModifier = modifier;
        return new(isAtGate, auto, byHand, foes.GetTeamPower(session), gold);
    }
}
