namespace MORV.Shared;

/// <summary>The player's teams, and the random seed of the next battle.</summary>
/// <remarks>A team is a list of inventory ids. Empty positions contain <see cref="InventoryHelpers.BAD_INVENTORY_GUID_STR"/>.</remarks>
public sealed class TeamsSaveDataContainer : CGSSaveData
{
    private readonly List<string> m_boardTeam = [];
    private readonly Dictionary<int, List<string>> m_teamsByType = [];
    private readonly List<string> m_pvpTeam = [];

    /// <summary>By host. Each list contains all teams for that host, one after another.</summary>
    private readonly Dictionary<int, List<string>> m_tournamentDefenseTeams = [];

    private readonly Dictionary<int, List<string>> m_tournamentAttackTeams = [];
    private int m_seed;
    private bool m_isPracticeCombat;

    public override string PersistObjectName => "Teams";
    public IReadOnlyList<string> BoardTeam => m_boardTeam;

    /// <summary>The team of the last league fight. Before the first one, all places are empty.</summary>
    public IReadOnlyList<string> PvPTeam => m_pvpTeam.Count > 0 ? m_pvpTeam : EmptyTeam;

    public IReadOnlyDictionary<int, List<string>> TeamsByType => m_teamsByType;
    public int Seed => m_seed;
    public bool IsPracticeCombat => m_isPracticeCombat;

    private List<string> EmptyTeam => [.. Enumerable.Repeat(InventoryHelpers.BAD_INVENTORY_GUID_STR, Session.GameSettings.MaxTeamSize)];

    /// <summary>Returns the board team if there is no separate team for the type, or null for the type 0.</summary>
    public IReadOnlyList<string>? GetTeamByType(int typeTID) =>
        typeTID == 0 ? null : m_teamsByType.GetValueOrDefault(typeTID, m_boardTeam);

    public IReadOnlyList<string> GetTournamentAttackTeam(int hostTID) =>
        m_tournamentAttackTeams.GetValueOrDefault(hostTID) ?? EmptyTeam;

    /// <param name="teamIndex">A negative index returns all teams for the host in a single list.</param>
    public IReadOnlyList<string>? GetTournamentDefenseTeam(int hostTID, int teamIndex)
    {
        if (teamIndex >= Session.MaxTournamentTeamCount || !m_tournamentDefenseTeams.TryGetValue(hostTID, out var teams))
            return null;
        return teamIndex < 0 ? teams : teams.Chunk(Session.GameSettings.MaxTeamSize).ElementAtOrDefault(teamIndex);
    }

    public void SetBoardTeam(IReadOnlyList<string>? team) => Replace(m_boardTeam, team);

    public void SetPvPTeam(IReadOnlyList<string>? team) => Replace(m_pvpTeam, team);

    public void SetTeamByType(int typeTID, IReadOnlyList<string>? team) => Replace(m_teamsByType, typeTID, team);

    public void SetTournamentAttackTeam(int hostTID, IReadOnlyList<string>? team) => Replace(m_tournamentAttackTeams, hostTID, team);

    public void SetTournamentDefenseTeam(int hostTID, IReadOnlyList<string>? team)
    {
        if (Replace(m_tournamentDefenseTeams, hostTID, team))
            Session.DefenseTeamUpdated();
    }

    public void TutorialSlotCombatant(CombatantSaveData? hero, int slotIndex)
    {
        if (hero?.InventoryID is { } id && slotIndex >= 0 && slotIndex < m_boardTeam.Count)
            m_boardTeam[slotIndex] = id;
    }

    /// <summary>
    /// Creates a modification that removes a hero from all teams except the league team, which can't be changed by such a modification.
    /// </summary>
    public TeamsModifications Vacate(string inventoryID)
    {
        Dictionary<int, List<string>> Each(Dictionary<int, List<string>> teams) =>
            teams.Where(team => team.Value.Contains(inventoryID)).ToDictionary(team => team.Key, team => Without(team.Value, inventoryID)!);

        return new()
        {
            NewBoardTeam = Without(m_boardTeam, inventoryID),
            NewTeamsByType = Each(m_teamsByType),
            NewTournamentDefenseTeams = Each(m_tournamentDefenseTeams),
            NewTournamentAttackTeams = Each(m_tournamentAttackTeams),
        };
    }

    public void VacatePvPTeam(string inventoryID) => SetPvPTeam(Without(m_pvpTeam, inventoryID));

    /// <summary>Doesn't change the league team, which is set by the league's own responses.</summary>
    public void UpdateTeams(TeamsModifications mods)
    {
        SetBoardTeam(mods.NewBoardTeam);
        UpdateTeamsByType(mods.NewTeamsByType);
        UpdateSeed(mods.Seed);
        UpdateIsPracticeCombat(mods.IsPracticeCombatMod);
        UpdateTournamentDefenseTeams(mods.NewTournamentDefenseTeams);
        UpdateTournamentAttackTeams(mods.NewTournamentAttackTeams);
    }

    public void UpdateTeamsByType(Dictionary<int, List<string>>? teams) => SetEach(teams, SetTeamByType);

    public void UpdateTournamentDefenseTeams(Dictionary<int, List<string>>? teams) => SetEach(teams, SetTournamentDefenseTeam);

    public void UpdateTournamentAttackTeams(Dictionary<int, List<string>>? teams) => SetEach(teams, SetTournamentAttackTeam);

    /// <param name="seed">0 to keep the current seed.</param>
    public void UpdateSeed(int seed)
    {
        if (seed != 0)
            m_seed = seed;
    }

    public void UpdateIsPracticeCombat(OptionalFlag? change)
    {
        if (change is (true, var isPractice))
            m_isPracticeCombat = isPractice;
    }

    private static void SetEach(Dictionary<int, List<string>>? teams, Action<int, List<string>> set)
    {
        foreach (var (key, team) in teams ?? [])
            set(key, team);
    }

    /// <summary>Null if the hero isn't in the team.</summary>
    private static List<string>? Without(List<string> team, string inventoryID) =>
        team.Contains(inventoryID) ? team.ConvertAll(id => id == inventoryID ? InventoryHelpers.BAD_INVENTORY_GUID_STR : id) : null;

    private static bool Replace(Dictionary<int, List<string>> teams, int key, IReadOnlyList<string>? team)
    {
        if (key == 0 || team is not { Count: > 0 })
            return false;
        teams.TryAdd(key, []);
        Replace(teams[key], team);
        return true;
    }

    /// <summary>Changes the stored list in place, so that other objects that refer to it see the change.</summary>
    private static void Replace(List<string> stored, IReadOnlyList<string>? team)
    {
        if (team is not { Count: > 0 } || ReferenceEquals(stored, team))
            return;
        stored.Clear();
        stored.AddRange(team);
    }
}
