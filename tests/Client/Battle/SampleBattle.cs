namespace MORV.Tests;

/// <summary>A battle on screen between fighters of the real content. It counts as a battle of the console, so the service isn't involved.</summary>
public sealed class SampleBattle
{
    private readonly GameRig m_game;

    /// <param name="waves">The names of each wave's enemies, separated by blanks. Enemies that have a mild form appear in it.</param>
    public SampleBattle(GameRig game, int level, string heroes, int enemyLevel, params string[] waves)
    {
        m_game = game;
        List<ProtectionRule> lines = [.. Enumerable.Range(3, 2)
            .Select(back => new ProtectionRule { m_positionIndex = back, m_protectingPositions = [0, 1, 2] })];
        SetUp = new CombatPhaseInitInfo
        {
            EncounterCard = new EncounterCardTemplate { m_playerProtectionRules = lines, m_enemyProtectionRules = lines }
                .With("m_appearance", new AppearanceComponent { Name = "ENEMY_CREASEMAN_NAME" }),
            PlayerTeam = Fill(new LocalPlayerTeam(), "heroes", heroes, level),
            EnemyTeam = new SimpleCombatTeamSequence([.. waves.Select(wave => Fill(new CombatTeam(), "enemies", Mild(wave), enemyLevel))]),
            Owner = DebugEncounterOwner.Instance,
        };
    }

    public const string THREE_HEROES = "maud-lanternhand sel-threewater pip-cinderbrush";
    public const string FIVE_HEROES = $"{THREE_HEROES} ysk-of-the-long-grass sir-bristlecomb";

    public CombatPhaseInitInfo SetUp { get; }
    public CombatPhase Phase { get; private set; } = null!;
    public CombatInstance Combat => Phase.Combat!;

    public SampleBattle Enter()
    {
        Phase = m_game.Enter(new CombatPhase(SetUp));
        return this;
    }

    /// <summary>Replaces enemies by their mild forms, so that a battle lasts long enough to be looked at.</summary>
    private static string Mild(string wave) => string.Join(' ', wave.Split(' ').Select(
        name => File.Exists(Path.Combine(Repository.Content, "enemies", "mild", $"{name}.json")) ? $"mild/{name}" : name));

    /// <summary>Runs until it is a hero's turn and the player has to choose.</summary>
    public CombatantInstance AwaitChoice()
    {
        m_game.RunUntil(() => Combat.ActiveCombatant is { Waiting: true }, 60);
        m_game.App.Run(0.4f);
        return Combat.ActiveCombatant!;
    }

    public void AwaitSummary()
    {
        m_game.RunUntil(() => UIManager.Instance.IsOpen<CombatSummaryUI>(), 600);
        m_game.App.Run(0.5f);
    }

    public void PlayByItself()
    {
        Combat.SetAutoPlay(true);
        Combat.SetCombatSpeed(CombatPlaySpeed.FourX);
    }

    public static Vector2 PointOf(CombatantInstance fighter) =>
        Camera.Main!.ToScreen(((CombatantAppearanceVisual)fighter.Visual!).GetNodeNamed("Chest")!.Position).AsVector2();

    /// <summary>Presses the mouse button on one figure and releases it on another, or on the same one.</summary>
    public void Click(CombatantInstance down, CombatantInstance? up = null) => Click(PointOf(down), PointOf(up ?? down));

    public void Click(Vector2 point) => Click(point, point);

    private void Click(Vector2 down, Vector2 up)
    {
        Input.Feed(new InputEvent(Key.Mouse0, true, down));
        m_game.App.Run(0.05f);
        Input.Feed(new InputEvent(Key.Mouse0, false, up));
        m_game.App.Run(0.05f);
    }

    private CombatTeam Fill(CombatTeam team, string folder, string names, int level)
    {
        var strength = folder == "heroes" ? new() { m_level = level, m_heroRank = level / 3 } : FoeStrength.ForBareHeroes(level, level / 3);
        var progress = new ProgressionSaveData(strength) { m_passivesUnlocked = true };
        foreach (var (position, name) in names.Split(' ').Index())
        {
            var fighter = TestContent.Id($"{folder}/{name}");
            team.Place(CombatTeamSequence.CreateCombatantSaveData(
                m_game.Session, fighter, progress, new RNGContainer(position), team), position);
        }
        return team;
    }
}
