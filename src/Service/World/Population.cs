using System.Runtime.CompilerServices;

namespace MORV.Service;

/// <summary>All inhabitants of one world, with their teams and looks. Nothing of it is stored: it is worked out when it is needed.</summary>
internal sealed class Population
{
    /// <summary>For the content in force, the population that was last asked for.</summary>
    private static readonly ConditionalWeakTable<TemplateCatalogue, Population> sm_known = [];

    private readonly WorldRow m_world;
    private readonly GameSession m_rules;
    private readonly Dictionary<string, Inhabitant> m_byID;
    private readonly Dictionary<(Inhabitant, int TeamCount), int> m_powers = [];

    /// <summary>Of one hero; 0 until it is asked for.</summary>
    private int m_beginnersPower;

    private Population(WorldRow world, GameSession rules)
    {
        (m_world, m_rules) = (world, rules);
        Random = new StableRandom().For(world.Seed);
        Settings = rules.Loader.Require<InhabitantSettings>(tid.Of(InhabitantSettings.PATH));
        TeamMaker = new(rules);

        // Strengths are dealt, not drawn: every world has as many beginners and as many masters.
        var strengths = Random.For("strength").Shuffle(Enumerable.Range(0, Settings.m_names.Count))
            .Select(place => place * TeamMakerSettings.MAX_STRENGTH / (Settings.m_names.Count - 1));
        All = [.. strengths.Select((strength, number) =>
            new Inhabitant(number, strength, Random.For("inhabitant").For(number), Settings, rules, world.UtcOffsetMinutes / TimeSlot.MINUTES))];
        m_byID = All.ToDictionary(inhabitant => inhabitant.PlayerID);
    }

    public StableRandom Random { get; }
    public InhabitantSettings Settings { get; }
    public TeamMaker TeamMaker { get; }

    /// <summary>Nobody's session, for rules that need one to look things up.</summary>
    public GameSession Rules => m_rules;

    /// <summary>By their numbers.</summary>
    public IReadOnlyList<Inhabitant> All { get; }

    /// <summary>Within a transaction only.</summary>
    public static Population Of(WorldRow world, TemplateCatalogue catalogue)
    {
        if (!sm_known.TryGetValue(catalogue, out var known) || known.m_world != world)
            sm_known.AddOrUpdate(catalogue, known = new(world, catalogue.NewSession(new(), [], DateTime.UnixEpoch, seed: 0)));
        return known;
    }

    /// <returns>Null: it is no inhabitant's id.</returns>
    public Inhabitant? Find(string? playerID) => m_byID.GetValueOrDefault(playerID ?? "");

    /// <summary>The same five each time, in records that are the caller's.</summary>
    /// <param name="teamCount">More than one: further fives, who come after them.</param>
    public PvPDefenseTeam TeamOf(Inhabitant inhabitant, int teamCount = 1) =>
        TeamMaker.Make(inhabitant.Strength, inhabitant.Random.For("team"), inhabitant.FavouriteFactionTID, teamCount);

    /// <summary>The same heroes without all that they own, to be looked at: a whole board of them is sent at once.</summary>
    public PvPDefenseTeam PreviewOf(Inhabitant inhabitant) =>
        TeamMaker.MakePreview(inhabitant.Strength, inhabitant.Random.For("team"), inhabitant.FavouriteFactionTID);

    /// <inheritdoc cref="TeamOf"/>
    public int PowerOf(Inhabitant inhabitant, int teamCount = 1) => m_powers.TryGetValue((inhabitant, teamCount), out var power)
        ? power
        : m_powers[(inhabitant, teamCount)] = TeamOf(inhabitant, teamCount).GetTeamPower(m_rules);

    /// <summary>How many of a hundred inhabitants are weaker.</summary>
    public int PercentileOf(int power)
    {
        // PERF: each power costs a whole team, so of two hundred only a few are asked for.
        var byStrength = All.OrderBy(inhabitant => inhabitant.Strength).ToList();
        var (low, high) = (0, byStrength.Count);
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

    /// <summary>The face of one of their heroes.</summary>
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
    /// Beside the five who fight there are others, whom they have hardly raised: so it is with players. But it is hardly ever less
    /// than the teams have with which they defend themselves in a tournament.
    /// </summary>
    private int LibraryPowerOf(Inhabitant inhabitant)
    {
        if (m_beginnersPower == 0)
            m_beginnersPower = TeamMaker.Make(strength: 0, Random.For("beginners")).GetTeamPower(m_rules) / WaveData.MAX_POSITIONS;
        var heroes = TeamMaker.Settings.ValueAt(inhabitant.Strength, stage => stage.m_heroCount);
        var teams = Math.Clamp(heroes / WaveData.MAX_POSITIONS - 1, 1, m_rules.MaxTournamentTeamCount);
        return Math.Max(PowerOf(inhabitant) + (heroes - WaveData.MAX_POSITIONS) * m_beginnersPower, PowerOf(inhabitant, teams));
    }

    /// <summary>The options are listed as they are won: the stronger have more to choose from.</summary>
    private int LookOf<TType>(Inhabitant inhabitant)
    {
        var options = m_rules.PlayerCustomizationSettings.Options
            .Where(option => m_rules.Loader.LoadAsset<PlayerCustomizationOptionTemplate>(option)?.m_type is TType).ToList();
        var won = Math.Min(2 + inhabitant.Strength * options.Count / TeamMakerSettings.MAX_STRENGTH, options.Count);
        return won == 0 ? tid.NULL : options[inhabitant.Random.For(typeof(TType).Name).Below(won)];
    }
}
