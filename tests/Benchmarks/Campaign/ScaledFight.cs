namespace MORV.Tests;

/// <summary>One of the game's fights, for one team. Its foes can have any strength, in steps of two fifths of a level.</summary>
public sealed class ScaledFight
{
    private const int USUAL_RANK = 2;

    /// <summary>The last step for which the content has stats of enemies.</summary>
    private const int HIGHEST_STEP = 128;

    private static readonly string[] sm_folders =
        Environment.GetEnvironmentVariable("MORV_FIGHTS") is { Length: > 0 } folder ? [folder] : ["encounters", "dungeons"];

    private readonly GameSession m_session;
    private readonly List<string> m_team;
    private readonly EncounterCardTemplate m_card;
    private readonly int m_wave, m_rank;

    private ScaledFight(GameSession session, List<string> team, EncounterCardTemplate card, int wave)
    {
        m_session = session;
        m_team = team;
        m_card = card;
        m_wave = wave;
        m_rank = (card as DungeonDifficultyLevelTemplate)?.GetProgression(new(session))?.m_heroRank ?? USUAL_RANK;
        OwnPower = LocalPlayerTeam.Create(session, team)!.GetTeamPower(session);
    }

    public string Name => m_card.Waves.Count == 1 ? m_card.ContentPath : $"{m_card.ContentPath}#{m_wave}";

    /// <summary>The team's power.</summary>
    public double OwnPower { get; }

    /// <summary>
    /// Returns each wave of each fight. MORV_FIGHTS=dungeons/ring selects those in that folder of the content. Each result is valid only
    /// until the next one is requested.
    /// </summary>
    /// <param name="team">Inventory ids.</param>
    public static IEnumerable<ScaledFight> All(GameSession session, List<string> team)
    {
        foreach (var card in sm_folders.SelectMany(TestContent.Library.All<EncounterCardTemplate>))
        {
            // Leave out waves with a single foe: other fights are based on them, or they can't be won.
            foreach (var (wave, foes) in card.Waves.Index().Where(wave => wave.Item!.Combatants.Count > 1))
            {
                // Waves at gates have a level of their own, which would be used instead of the step's.
                var ownLevel = foes!.m_progression;
                foes.m_progression = null;
                yield return new(session, team, card, wave);
                foes.m_progression = ownLevel;
            }
        }
    }

    public static int Limit(int step) => Math.Clamp(step, 0, HIGHEST_STEP);

    public int PowerAt(int step) =>
        SetUp(step).EnemyTeam!.GetCombatTeam(m_session, null, 0, rng: null, includeDead: false)!.GetTeamPower(m_session);

    /// <param name="share">The share of the team's power that the foes should have.</param>
    /// <returns>The step at which the foes' power comes closest to that.</returns>
    public int StepAt(double share) => Enumerable.Range(0, HIGHEST_STEP + 1).MinBy(step => Math.Abs(PowerAt(step) - share * OwnPower));

    /// <summary>Fights on automatic play.</summary>
    public Tries Try(int step, int count) => Tries.Of(m_session, () => SetUp(step), count, null);

    private CombatPhaseInitInfo SetUp(int step)
    {
        var strength = new SerializedProgressionState { m_heroRank = m_rank };
        strength.SetFifths(2 * step);
        var setUp = new CombatPhaseInitInfo { Owner = DebugEncounterOwner.Instance };
        setUp.Init(m_session, m_card, m_team, strength, forWave: m_wave);
        return setUp;
    }
}
