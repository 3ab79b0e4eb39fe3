using System.Runtime.CompilerServices;

namespace MORV.Service;

/// <summary>All inhabitants of one world, with their teams and looks. None of this is stored: it is computed when needed.</summary>
internal sealed class Population
{
    /// <summary>The population that was last requested, for each version of the content.</summary>
    private static readonly ConditionalWeakTable<TemplateCatalogue, Population> sm_known = [];

    private readonly WorldRow m_world;
    private readonly GameSession m_rules;
    private readonly Dictionary<string, Inhabitant> m_byID;
    private readonly Dictionary<(Inhabitant, int TeamCount), int> m_powers = [];

    /// <summary>The power of a single beginner's hero; 0 until it is first needed.</summary>
    private int m_beginnersPower;

    private Population(WorldRow world, GameSession rules)
    {
        m_world = world;
        m_rules = rules;
        Random = new StableRandom().For(world.Seed);
        Settings = rules.Loader.Require<InhabitantSettings>(tid.Of(InhabitantSettings.PATH));
        TeamMaker = new(rules);

        // Strengths are shuffled, not random, so that every world has the same number of beginners and of masters.
        var strengths = Random.For("strength").Shuffle(Enumerable.Range(0, Settings.m_names.Count))
            .Select(place => place * TeamMakerSettings.MAX_STRENGTH / (Settings.m_names.Count - 1));
        All = [.. strengths.Select((strength, number) =>
            new Inhabitant(number, strength, Random.For("inhabitant").For(number), Settings, rules, world.UtcOffsetMinutes / TimeSlot.MINUTES))];
        m_byID = All.ToDictionary(inhabitant => inhabitant.PlayerID);
    }

    public StableRandom Random { get; }
    public InhabitantSettings Settings { get; }
    public TeamMaker TeamMaker { get; }

    /// <summary>A session without a player, for rules that need one to look things up.</summary>
    public GameSession Rules => m_rules;

    /// <summary>All inhabitants, by number.</summary>
    public IReadOnlyList<Inhabitant> All { get; }

    /// <summary>Returns the population of a world. Call it only within a transaction.</summary>
    public static Population Of(WorldRow world, TemplateCatalogue catalogue)
    {
        if (!sm_known.TryGetValue(catalogue, out var known) || known.m_world != world)
            sm_known.AddOrUpdate(catalogue, known = new(world, catalogue.NewSession(new(), [], DateTime.UnixEpoch, seed: 0)));
        return known;
    }

    /// <returns>Null if the id isn't an inhabitant's.</returns>
    public Inhabitant? Find(string? playerID) => m_byID.GetValueOrDefault(playerID ?? "");

    /// <summary>Returns their team. It always has the same five heroes, but the records are new ones that the caller may change.</summary>
    /// <param name="teamCount">How many groups of five heroes the team has. The first group is always the same.</param>
    public PvPDefenseTeam TeamOf(Inhabitant inhabitant, int teamCount = 1) =>
        TeamMaker.Make(inhabitant.Strength, inhabitant.Random.For("team"), inhabitant.FavouriteFactionTID, teamCount);

    /// <summary>Returns the heroes of their team without items, for leaderboards, which send a hundred teams at once.</summary>
    public PvPDefenseTeam PreviewOf(Inhabitant inhabitant) =>
        TeamMaker.MakePreview(inhabitant.Strength, inhabitant.Random.For("team"), inhabitant.FavouriteFactionTID);

    /// <summary>Returns the power of their team, which is computed only once. See <see cref="TeamOf"/>.</summary>
    public int PowerOf(Inhabitant inhabitant, int teamCount = 1) => m_powers.TryGetValue((inhabitant, teamCount), out var power)
        ? power
        : m_powers[(inhabitant, teamCount)] = TeamOf(inhabitant, teamCount).GetTeamPower(m_rules);

    /// <summary>Returns how many inhabitants out of 100 are weaker.</summary>
    public int PercentileOf(int power)
    {
        // PERF: each power needs a whole team, so a binary search computes only a few of the two hundred.
        var byStrength = All.OrderBy(inhabitant => inhabitant.Strength).ToList();
        var low = 0;
        var high = byStrength.Count;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (PowerOf(byStrength[middle]) < power)
                low = middle + 1;
            else
                high = middle;
        }
        return low * 100 / byStrength.Count;
    }

    /// <summary>Returns the avatar, which shows one of their heroes.</summary>
    public int AvatarOf(Inhabitant inhabitant) => inhabitant.Random.For("avatar")
        .Pick(TeamMaker.ChooseHeroes(inhabitant.Strength, inhabitant.Random.For("team"), inhabitant.FavouriteFactionTID)).TID;

    public MORVPublicPlayerData PublicDataOf(Inhabitant inhabitant) => new(inhabitant.PlayerID)
    {
        m_playerLevel = TeamMaker.Settings.ValueAt(inhabitant.Strength, stage => stage.m_playerLevel),
        m_vipLevel = TeamMaker.Settings.ValueAt(inhabitant.Strength, stage => stage.m_vipLevel),
        m_combatantLibraryPower = LibraryPowerOf(inhabitant),
        AvatarTID = AvatarOf(inhabitant),
        AvatarFrameTID = LookOf<PlayerCustomizationOptionTypeAvatarFrame>(inhabitant),
        PlayerTitleTID = LookOf<PlayerCustomizationOptionTypePlayerTitle>(inhabitant),
    };

    /// <summary>
    /// Returns the power of all their heroes. Like players, they own more than the five who fight, but have hardly raised the others. The
    /// result is rarely less than the power of the teams that defend them in a tournament.
    /// </summary>
    private int LibraryPowerOf(Inhabitant inhabitant)
    {
        if (m_beginnersPower == 0)
            m_beginnersPower = TeamMaker.Make(strength: 0, Random.For("beginners")).GetTeamPower(m_rules) / WaveData.MAX_POSITIONS;
        var heroes = TeamMaker.Settings.ValueAt(inhabitant.Strength, stage => stage.m_heroCount);
        var teams = Math.Clamp(heroes / WaveData.MAX_POSITIONS - 1, 1, m_rules.MaxTournamentTeamCount);
        return Math.Max(PowerOf(inhabitant) + (heroes - WaveData.MAX_POSITIONS) * m_beginnersPower, PowerOf(inhabitant, teams));
    }

    /// <summary>Picks one of the options, which are listed in the order in which players win them: the stronger have more to choose from.</summary>
    private int LookOf<TType>(Inhabitant inhabitant)
    {
        var options = m_rules.PlayerCustomizationSettings.Options
            .Where(option => m_rules.Loader.LoadAsset<PlayerCustomizationOptionTemplate>(option)?.m_type is TType).ToList();
        var won = Math.Min(2 + inhabitant.Strength * options.Count / TeamMakerSettings.MAX_STRENGTH, options.Count);
        return won == 0 ? tid.NULL : options[inhabitant.Random.For(typeof(TType).Name).Below(won)];
    }
}
