namespace MORV.Tests;

/// <summary>A battle between fighters of the real content, which can be repeated any number of times with the same result.</summary>
public sealed class Skirmish(int seed)
{
    private static readonly EncounterCardTemplate sm_twoLines = new()
    {
        m_playerProtectionRules = [BehindTheFront(3), BehindTheFront(4)],
        m_enemyProtectionRules = [BehindTheFront(3), BehindTheFront(4)],
    };

    private readonly RNGContainer m_rng = new(seed);

    public static IReadOnlyList<CombatantTemplate> AllHeroes { get; } = Sorted<CombatantTemplate>("heroes");
    public static IReadOnlyList<RuneTemplate> AllRunes { get; } = Sorted<RuneTemplate>("runes");

    /// <summary>All enemies that can be beaten.</summary>
    public static IReadOnlyList<CombatantTemplate> AllEnemies { get; } =
        [.. Sorted<CombatantTemplate>("enemies").Where(enemy => !enemy.m_stats!.m_immortal)];

    public GameSession Session { get; } = NewSession(seed);
    public CombatTeam Heroes { get; } = new LocalPlayerTeam();
    public List<CombatTeam> Waves { get; } = [];
    public List<int> Runes { get; } = [];

    /// <summary>Whether damage grows in a long battle, so that it ends even between two teams of healers.</summary>
    public bool HasSuddenDeath { get; init; } = true;

    /// <summary>
    /// Creates a battle of five experienced heroes with dice and talents against heroes or waves of enemies, with up to three runes.
    /// </summary>
    public static Skirmish Random(int seed)
    {
        var skirmish = new Skirmish(seed);
        var level = skirmish.m_rng.Next(30);
        skirmish.Fill(skirmish.Heroes, AllHeroes, level);
        var againstHeroes = skirmish.m_rng.Next(4) == 0;
        for (var waves = againstHeroes ? 1 : skirmish.m_rng.Next(1, 3); waves > 0; waves--)
            skirmish.Fill(skirmish.AddWave(), againstHeroes ? AllHeroes : AllEnemies, level);
        for (var runes = skirmish.m_rng.Next(4); runes > 0; runes--)
            skirmish.Runes.Add(skirmish.Pick(AllRunes).TID);
        return skirmish;
    }

    public static GameSession NewSession(int seed, ITemplateSource? templates = null)
    {
        var session = new GameSession(new AssetLoader(templates ?? TestContent.Library), TimeProvider.System);
        session.TeamsSaveData.UpdateTeams(new TeamsModifications { Seed = seed });
        return session;
    }

    public CombatTeam AddWave(CombatTeam? team = null)
    {
        Waves.Add(team ?? new CombatTeam());
        return Waves[^1];
    }

    /// <summary>Adds a fighter at the next position, with the initial dice for the open slots.</summary>
    public CombatantSaveData Add(CombatTeam team, CombatantTemplate fighter, int level, int rank) =>
        Add(team, fighter, new() { m_level = level, m_heroRank = rank });

    private CombatantSaveData Add(CombatTeam team, CombatantTemplate fighter, SerializedProgressionState strength)
    {
        var record = CombatTeamSequence.CreateCombatantSaveData(Session, fighter.TID, new ProgressionSaveData(strength), m_rng, team)!;
        team.Place(record, team.CombatantCount);
        return record;
    }

    public CombatPhaseInitInfo SetUp() => new()
    {
        EncounterCard = sm_twoLines,
        PlayerTeam = Heroes,
        EnemyTeam = new SimpleCombatTeamSequence(Waves),
        Owner = new SkirmishOwner(Runes, HasSuddenDeath),
    };

    /// <summary>Fights the battle to its end, and fails if there is none.</summary>
    /// <param name="records">The recorded choices to replay, or null to leave them to the computer.</param>
    public SkirmishOutcome Fight(IBattleStage? stage = null, string? records = null, Action<CombatInstance>? beforeUpdate = null)
    {
        var setUp = SetUp();
        setUp.ActionRecords = records == null ? null : CombatActionRecord.Expand(records);
        var battle = new CombatInstance(Session, setUp, stage);
        SkirmishOutcome? outcome = null;
        battle.OnEnded += () => outcome = new SkirmishOutcome(battle);

        for (var updates = 0; outcome == null; updates++)
        {
            if (updates == CombatSimulator.MAX_UPDATES * (stage == null ? 1 : 10))
                throw new TimeoutException($"The battle of seed {seed} is still going on in turn {battle.CurrentTurn}");
            beforeUpdate?.Invoke(battle);
            battle.Update();
        }
        return outcome;
    }

    private static List<T> Sorted<T>(string folder) where T : TemplateObject =>
        [.. TestContent.Library.All<T>(folder).OrderBy(template => template.ContentPath, StringComparer.Ordinal)];

    private static ProtectionRule BehindTheFront(int position) =>
        new() { m_positionIndex = position, m_protectingPositions = [0, 1, 2] };

    private T Pick<T>(IReadOnlyList<T> choices) => choices[m_rng.Next(choices.Count)];

    private void Fill(CombatTeam team, IReadOnlyList<CombatantTemplate> choices, int level)
    {
        while (team.CombatantCount < 5)
        {
            var fighter = Pick(choices);
            var rank = m_rng.Next(2, 9);
            var record = choices == AllHeroes
                ? Add(team, fighter, level, rank)
                : Add(team, fighter, FoeStrength.ForBareHeroes(level, rank));
            record.Progress.m_passivesUnlocked = true;
            if (choices == AllHeroes)
                Raise(record, team);
        }
    }

    private void Raise(CombatantSaveData hero, CombatTeam team)
    {
        var tree = Pick(Catalogue.Trees);
        hero.m_talents.AddRange(
            Enumerable.Range(0, m_rng.Next(tree.NumNodes + 1)).Select(node => new TalentSaveData(tree.TID, node)));

        foreach (var skill in hero.Skills)
        {
            skill.Progress.m_level = m_rng.Next(10);
            var kinds = Session.Loader.Require<SkillTemplate>(skill.SkillTID).DescriptorTIDs;
            for (var slot = m_rng.Next(3); slot >= 0; slot--)
            {
                var template = Pick(Catalogue.Dice.FindAll(die => die.Descriptors.Intersect(kinds).Any()));
                var die = CombatTeamSequence.CreateDie(Session, template.TID, hero, m_rng)!;
                team.AddItem(die);
                skill.SetEquippedItem(slot, die.InventoryID);
            }
        }
    }

    private static class Catalogue
    {
        public static List<TalentTreeTemplate> Trees { get; } = Sorted<TalentTreeTemplate>("talents");
        public static List<InventoryItemTemplate> Dice { get; } = Sorted<InventoryItemTemplate>("dice");
    }

    private sealed class SkirmishOwner(List<int> runes, bool suddenDeath) : EncounterOwner
    {
        public override bool ShouldUseSuddenDeathRules => suddenDeath;

        public override int GetTeamTypeTID(GameSession session) => 0;

        public override string GetAnalyticCombatType() => "Skirmish";

        public override IReadOnlyList<int> GetRunes(GameSession session) => runes;
    }
}

/// <summary>The state of a battle after its last turn.</summary>
public sealed record SkirmishOutcome(CombatEndState EndState, int Turns, long Draws, string Records, string Health)
{
    public SkirmishOutcome(CombatInstance battle) : this(
        battle.EndState, battle.CurrentTurn + 1, battle.RNG.UseCount, battle.CreateSummary().ActionRecords ?? "",
        string.Join(' ',
            battle.AllCombatants.Select(fighter => $"{fighter.DebugName}:{fighter.CurrentHealth}+{fighter.TotalShields}"))) { }
}
