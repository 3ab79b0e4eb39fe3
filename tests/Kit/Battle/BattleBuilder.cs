using System.Globalization;

namespace MORV.Tests;

/// <summary>
/// Builds battles between made-up fighters whose stats a test chooses. There are no dice and no elements, and all other stats are 0.
/// </summary>
public sealed class BattleBuilder
{
    private readonly TestTemplates m_templates = new(TestContent.Library);
    private readonly List<int> m_heroes = [];
    private int m_paths;

    public BattleBuilder(int seed = 7)
    {
        Session = new GameSession(m_templates.Loader, TimeProvider.System);
        Session.TeamsSaveData.UpdateTeams(new TeamsModifications { Seed = seed });
        m_templates.Read<TargetingRule>(
            """
            { m_teamTarget: 'Enemies', m_baseFilter: 'targeting/filters/alive',
              m_targetSelectionPolicy: { $type: 'SelectTargetBasedOnLowestHealthPolicy' } }
            """, "test/weakest-foe");
    }

    public GameSession Session { get; }
    public EncounterCardTemplate Card { get; } = new() { m_waves = [new WaveData()] };
    public TestOwner Owner { get; } = new();

    /// <summary>Returns a plain attack, which hits the most wounded foe with the fighter's full attack.</summary>
    public static string Strike(string moreOfTheAction = "") => Skill(
        "test/weakest-foe", $"$type: 'DamageSkillAction', m_statTID: 'stats/attack', m_scalarList: [100], {moreOfTheAction}");

    /// <summary>Returns a skill with one action on its primary targets, as it would be in a file.</summary>
    public static string Skill(string targeting, string action, string more = "m_skillSelectionRule: { $type: 'CooledDownRule' }") =>
        $"{{ m_primaryTargetRuleTID: '{targeting}', "
        + $"m_actions: [{{ {action.TrimEnd(' ', ',')}, m_actionTargets: 'PrimaryTargets' }}], {more} }}";

    public BattleBuilder Hero(int health = 100, int attack = 20, int defence = 20, int speed = 100, int crit = 0, params string[] skills)
    {
        m_heroes.Add(Fighter(health, attack, defence, speed, crit, skills));
        return this;
    }

    /// <summary>Adds an enemy at the next position of the last wave.</summary>
    public BattleBuilder Enemy(int health = 100, int attack = 20, int defence = 20, int speed = 50, params string[] skills)
    {
        Card.Waves[^1]!.m_combatants.Add(new WaveDataCombatant { m_combatantTID = Fighter(health, attack, defence, speed, 0, skills) });
        return this;
    }

    /// <summary>Adds an enemy who stays alive below 0 health, and only waits. Its stats are those of the tables at the first level.</summary>
    public BattleBuilder ImmortalEnemy()
    {
        var boss = m_templates.Read<CombatantTemplate>("{ m_stats: { m_playerEvaluatorTID: 'stats/tables/hero', m_immortal: true } }");
        Card.Waves[^1]!.m_combatants.Add(new WaveDataCombatant { m_combatantTID = boss.TID });
        return this;
    }

    public BattleBuilder NextWave()
    {
        Card.m_waves.Add(new WaveData());
        return this;
    }

    /// <returns>The id of a rune that plays this skill.</returns>
    public int Rune(string trigger, string skill) =>
        m_templates.Read<RuneTemplate>($"{{ m_runeTrigger: {{ $type: '{trigger}' }}, m_skillTID: '{Add<SkillTemplate>(skill)}' }}").TID;

    public T Read<T>(string json) where T : TemplateObject => m_templates.Read<T>(json);

    public CombatPhaseInitInfo SetUp()
    {
        var setUp = new CombatPhaseInitInfo { Owner = Owner };
        setUp.Init(Session, Card, new CombatTeam(m_heroes, minimumRank: true), defaultProgression: null);
        return setUp;
    }

    /// <summary>Starts the battle. Both sides are in place, but no turn has begun.</summary>
    public CombatInstance Start(IBattleStage? stage = null, CombatPhaseInitInfo? setUp = null)
    {
        var battle = new CombatInstance(Session, setUp ?? SetUp(), stage);
        battle.Update();
        return battle;
    }

    public CombatSimulationResults Simulate(string? records = null) => CombatSimulator.StartSimulation(SetUp(), records, Session);

    private int Fighter(int health, int attack, int defence, int speed, int crit, string[] skills)
    {
        var values = string.Create(CultureInfo.InvariantCulture, $"{health}, {attack}, {defence}, {speed}, {crit}, 150");
        var table = Add<SingleTrackStatValuesTemplate>($"{{ m_rows: [{{ m_values: [{values}] }}] }}");
        var slots = skills.DefaultIfEmpty(Strike()).Select(skill => $"{{ m_skillTID: '{Add<SkillTemplate>(skill)}' }}");
        return m_templates.Read<CombatantTemplate>(
            $"{{ m_stats: {{ m_playerEvaluatorTID: '{table}' }}, "
            + $"m_baseSkills: {{ m_activatableSkills: [{string.Join(',', slots)}] }} }}").TID;
    }

    private string Add<T>(string json) where T : TemplateObject
    {
        var path = $"test/part-{m_paths++}";
        m_templates.Read<T>(json, path);
        return path;
    }
}

/// <summary>A game mode whose rules a test sets.</summary>
public sealed class TestOwner : EncounterOwner
{
    public bool SuddenDeath { get; set; }
    public List<int> Runes { get; } = [];
    public List<int> EnemyWaveRunes { get; } = [];
    public Dictionary<int, float>? EnemyStartingHealth { get; set; }

    public override bool ShouldUseSuddenDeathRules => SuddenDeath;

    public override int GetTeamTypeTID(GameSession session) => 0;

    public override string GetAnalyticCombatType() => "Test";

    public override IReadOnlyList<int> GetRunes(GameSession session) => Runes;

    public override IReadOnlyList<int> GetWaveRunes(EventParticipant participant, CombatTeamID team, bool ignoreRequirements) =>
        team == CombatTeamID.Enemy ? EnemyWaveRunes : [];

    public override IReadOnlyDictionary<int, float>? GetEnemyStartingHealth(GameSession session) => EnemyStartingHealth;
}

public static class BattleSteps
{
    public static CombatantInstance Hero(this CombatInstance battle, int position = 0) =>
        battle.GetCombatantAtPosition(CombatTeamID.Player, position)!;

    public static CombatantInstance Enemy(this CombatInstance battle, int position = 0) =>
        battle.GetCombatantAtPosition(CombatTeamID.Enemy, position)!;

    public static void RunUntil(this CombatInstance battle, Func<bool> done)
    {
        for (var updates = 0; !done(); updates++)
        {
            if (updates == CombatSimulator.MAX_UPDATES)
                throw new TimeoutException($"The battle is stuck at {battle.ExecutingCombatStep.TurnStep} in turn {battle.CurrentTurn}");
            battle.Update();
        }
    }

    /// <summary>Plays until this many more turns are over, or the battle has ended.</summary>
    public static CombatInstance PlayTurns(this CombatInstance battle, int turns = 1)
    {
        var last = battle.CurrentTurn + turns;
        battle.RunUntil(() => battle.ActiveCombatant is null && (battle.CurrentTurn == last || battle.EndState != CombatEndState.None));
        return battle;
    }

    /// <summary>Plays the whole battle. Afterwards the fighters are still as they were at the end.</summary>
    public static CombatInstance PlayToTheEnd(this CombatInstance battle) => battle.PlayTurns(int.MaxValue / 2);
}
