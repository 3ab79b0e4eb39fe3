namespace MORV.Tests;

/// <summary>How a fight went, on average over all tries.</summary>
/// <param name="Won">The share of them.</param>
/// <param name="Fallen">Heroes, in a fight that was won.</param>
/// <param name="FallenUnasked">Heroes who fell before their first turn, in a fight.</param>
/// <param name="FallenAtOnce">Heroes, in a fight, who had nearly all their health and lost it in a single turn.</param>
public sealed record Tries(double Turns, double Won, double Fallen, double FallenUnasked, double FallenAtOnce)
{
    private const float NEARLY_ALL = 0.9f;

    /// <param name="player">Null: automatic play.</param>
    public static Tries Of(GameSession session, Func<CombatPhaseInitInfo> setUp, int count, TrickPlayer? player)
    {
        var ownSeed = session.GetCombatSeed();
        var seeds = new Random(ownSeed);
        var (turns, wins, fallen, unasked, atOnce) = (0.0, 0.0, 0.0, 0.0, 0.0);
        for (var done = 0; done < count; done++)
        {
            session.UpdateTeams(new TeamsModifications { Seed = seeds.Next(1, int.MaxValue) });
            var battle = new CombatInstance(session, setUp(), player);
            Dictionary<CombatantInstance, float> health = [];
            battle.OnCombatantTurnStart += Look;
            for (var updates = 0; battle.EndState == CombatEndState.None && updates < CombatSimulator.MAX_UPDATES; updates++)
                battle.Update();
            Look();

            turns += battle.CurrentTurn + 1;
            if (battle.EndState == CombatEndState.Victory)
            {
                wins++;
                fallen += health.Values.Count(share => share <= 0);
            }

            void Look()
            {
                foreach (var hero in battle.GetAllPlayerTeamCombatants())
                {
                    var before = health.GetValueOrDefault(hero, 1);
                    health[hero] = hero.HealthPercentage;
                    if (before <= 0 || hero.IsAlive)
                        continue;
                    unasked += hero.TurnsTaken == 0 ? 1 : 0;
                    atOnce += before >= NEARLY_ALL ? 1 : 0;
                }
            }
        }

        session.UpdateTeams(new TeamsModifications { Seed = ownSeed });
        return new(turns / count, wins / count, fallen / Math.Max(1, wins), unasked / count, atOnce / count);
    }
}
