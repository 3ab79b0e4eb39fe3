namespace MORV.Tests;

/// <summary>One fight, fought many times over with other luck.</summary>
/// <param name="Won">The share that automatic play wins.</param>
/// <param name="WonWithTrick">The share that a <see cref="TrickPlayer"/> wins; null where no boss stands.</param>
/// <param name="Gold">What a win is sure to pay.</param>
public sealed record Rehearsal(bool IsAtGate, double Turns, double Won, double? WonWithTrick, int FoePower, int Gold)
{
    private const int ORDINARY_TRIES = 15, GATE_TRIES = 60;

    public static Rehearsal Of(EncounterCardTemplate card, BoardGameInstance game, List<string> team, bool isAtGate)
    {
        var session = game.GameSession;

        // What the last trial has left for the next battle would colour all of these.
        var state = game.CurrentBoardInstance.SaveData;
        (var modifier, state.m_encounterModifier) = (state.m_encounterModifier, null);
        CombatPhaseInitInfo SetUp() => CombatPhaseInitInfo.CreateBoardInitInfo(card, game, team);

        int tries = isAtGate ? GATE_TRIES : ORDINARY_TRIES;
        var (turns, won) = Fight(session, SetUp, tries, null);
        var foes = SetUp().EnemyTeam!.GetCombatTeam(session, SetUp(), card.GetDisplayWaveIndex(null), rng: null, includeDead: false)!;
        int gold = card.GetCombatWinRewardSKUs(game.CreateBoardParticipant()).Where(pay => pay.m_sku == Roster.GOLD).Sum(pay => pay.m_amount);
        double? wonWithTrick = BossTrick.For(card) is { } trick ? Fight(session, SetUp, tries, new TrickPlayer(trick)).Won : null;
        state.m_encounterModifier = modifier;
        return new(isAtGate, turns, won, wonWithTrick, foes.GetTeamPower(session), gold);
    }

    /// <param name="player">Null: automatic play.</param>
    public static (double Turns, double Won) Fight(GameSession session, Func<CombatPhaseInitInfo> setUp, int tries, TrickPlayer? player)
    {
        int ownSeed = session.GetCombatSeed();
        var seeds = new Random(ownSeed);
        var (turns, wins) = (0.0, 0.0);
        for (int done = 0; done < tries; done++)
        {
            session.UpdateTeams(new TeamsModifications { Seed = seeds.Next(1, int.MaxValue) });
            var battle = new CombatInstance(session, setUp(), player);
            for (int updates = 0; battle.EndState == CombatEndState.None && updates < CombatSimulator.MAX_UPDATES; updates++)
                battle.Update();
            turns += battle.CurrentTurn + 1;
            wins += battle.EndState == CombatEndState.Victory ? 1 : 0;
        }

        session.UpdateTeams(new TeamsModifications { Seed = ownSeed });
        return (turns / tries, wins / tries);
    }
}
