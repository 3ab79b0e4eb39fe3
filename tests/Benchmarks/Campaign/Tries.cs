namespace MORV.Tests;

/// <summary>How a fight went, on average over all tries.</summary>
/// <param name="Won">
/// The share of fights that were won. A foe who always gets up again, stronger than before, counts as beaten after its first defeat.
/// </param>
/// <param name="Fallen">How many heroes fell in a fight that was won.</param>
/// <param name="FallenBeforeTurn">How many heroes fell in a fight before their first turn.</param>
/// <param name="FallenAtOnce">How many heroes fell in a fight within a single turn, from nearly full health.</param>
/// <param name="Taken">For the ziggurat, the share of its health that the enemy lost for good.</param>
public sealed record Tries(double Turns, double Won, double Fallen, double FallenBeforeTurn, double FallenAtOnce, double Taken)
{
    private const float NEARLY_ALL = 0.9f;

    /// <param name="player">Null for automatic play.</param>
    public static Tries Of(GameSession session, Func<CombatPhaseInitInfo> setUp, int count, TrickPlayer? player)
    {
        var ownSeed = session.GetCombatSeed();
        var seeds = new Random(ownSeed);
        var turns = 0.0;
        var wins = 0.0;
        var fallen = 0.0;
        var beforeTurn = 0.0;
        var atOnce = 0.0;
        var taken = 0.0;
        for (var done = 0; done < count; done++)
        {
            session.UpdateTeams(new TeamsModifications { Seed = seeds.Next(1, int.MaxValue) });
            var battle = new CombatInstance(session, setUp(), player);
            Dictionary<CombatantInstance, float> health = [];
            int? firstLevel = null;
            battle.OnCombatantTurnStart += Look;
            for (var updates = 0; battle.EndState == CombatEndState.None && updates < CombatSimulator.MAX_UPDATES; updates++)
                battle.Update();
            Look();

            turns += battle.CurrentTurn + 1;
            if (battle.InitInfo.Owner is ZigguratEncounterOwner stair)
            {
                var place = ZigguratHelper.GetHighlightedCharacterPosition(session, stair.Encounter);
                taken += battle.GetCombatantAtPosition(CombatTeamID.Enemy, place) is { IsAlive: true } foe ? 1 - foe.HealthPercentage : 1;
            }
            if (battle.EndState == CombatEndState.Victory || LevelOfImmortal() > firstLevel)
            {
                wins++;
                fallen += health.Values.Count(share => share <= 0);
            }

            int? LevelOfImmortal() =>
                battle.AllCombatants.Find(fighter => fighter.Template?.m_stats?.m_immortal == true)?.ProgressState?.m_level;

            void Look()
            {
                firstLevel ??= LevelOfImmortal();
                foreach (var hero in battle.GetAllPlayerTeamCombatants())
                {
                    var before = health.GetValueOrDefault(hero, 1);
                    health[hero] = hero.HealthPercentage;
                    if (before <= 0 || hero.IsAlive)
                        continue;
                    beforeTurn += hero.TurnsTaken == 0 ? 1 : 0;
                    atOnce += before >= NEARLY_ALL ? 1 : 0;
                }
            }
        }

        session.UpdateTeams(new TeamsModifications { Seed = ownSeed });
        return new(turns / count, wins / count, fallen / Math.Max(1, wins), beforeTurn / count, atOnce / count, taken / count);
    }
}
