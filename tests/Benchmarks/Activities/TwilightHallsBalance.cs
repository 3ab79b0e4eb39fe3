namespace MORV.Tests;

/// <summary>
/// How hard is each depth of the twilight halls? Teams as strong as those that have played seven to ten boards of the campaign meet all who
/// wait there, with the runes of each set. They wear nothing, so a player's team wins some more. The bosses should get harder evenly.
/// </summary>
public sealed class TwilightHallsBalance : IBenchmark
{
    private const int TRIES = 20;

    /// <summary>At the end of the seventh board, the eighth and so on, as the benchmark of the campaign prints it.</summary>
    private static readonly int[] sm_powers = [2710, 2880, 3020, 3150];

    /// <summary>Those of the first evenings, the tough ones in front.</summary>
    private static readonly string[] sm_team =
        ["maud-lanternhand", "sir-bristlecomb", "pip-cinderbrush", "ysk-of-the-long-grass", "sel-threewater"];

    private static readonly string[] sm_foes = ["the-footmen", "the-lamp-round", "the-cloak-stand", "not-at-this-hour"];

    private readonly GameSession m_session = TestPlayer.New().Session;
    private readonly List<DungeonRuneSet> m_runeSets = [.. TestContent.Library.All<DungeonRuneSet>("dungeons/runes")];

    public void Run()
    {
        Console.WriteLine($"Won of 100, by teams with a power of {string.Join("/", sm_powers)}");
        foreach (var (index, level) in TestContent.Library.Get<TwilightHallsActivityTemplate>("activities/twilight-halls").DifficultyLevels.Index())
        {
            var boss = m_session.Loader.Require<EncounterCardTemplate>(level.BossEncounterTID);
            var cards = sm_foes.Select(foe => TestContent.Library.Get<EncounterCardTemplate>($"encounters/twilight-halls/{foe}")).Append(boss);
            Console.WriteLine($"depth {index + 1}: {string.Join(", ", cards.Select(card => $"{card.name} {WonBy(card, level)}"))}");
        }
    }

    private string WonBy(EncounterCardTemplate card, TwilightHallsActivityTemplate.DifficultyLevel level)
    {
        var step = m_session.Loader.Require<BoardTemplate>(level.BoardTID).m_boardStorySteps[0];
        return string.Join('/', sm_powers.Select(Train).Select(team => (int)(100 * m_runeSets.Average(runes =>
            Rehearsal.Fight(m_session, () => SetUp(runes, team), TRIES, player: null).Won))));

        CombatPhaseInitInfo SetUp(DungeonRuneSet runes, List<string> team)
        {
            var setUp = new CombatPhaseInitInfo { Owner = new RunesOnly([.. runes.m_runeTIDs.Take(level.RuneCount)]) };
            setUp.Init(m_session, card, team, step.GetCombatantProgression(new(m_session)), null);
            return setUp;
        }
    }

    /// <summary>Level by level, until the team is as strong as that.</summary>
    private List<string> Train(int power)
    {
        var team = sm_team.Select(name => m_session.Hero(name)).ToList();
        var ids = team.ConvertAll(hero => hero.InventoryID);
        for (int level = 5; new LocalPlayerTeam(m_session, ids).GetTeamPower(m_session) < power || level == 5; level++)
        {
            foreach (var hero in team)
                (hero.m_unlocked, hero.m_progress) = (true, new(0, level, 3, 3) { m_passivesUnlocked = true });
        }
        return ids;
    }

    private sealed class RunesOnly(IReadOnlyList<int> runes) : EncounterOwner
    {
        public override IReadOnlyList<int> GetRunes(GameSession session) => runes;

        public override int GetTeamTypeTID(GameSession session) => tid.NULL;

        public override string GetAnalyticCombatType() => "";
    }
}
