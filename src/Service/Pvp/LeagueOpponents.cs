using static MORV.Shared.PvPDifficultyGroup;

namespace MORV.Service;

/// <summary>Finds the three opponents whom a player can attack: real players first, then inhabitants, and generated teams if nobody fits.</summary>
internal sealed class LeagueOpponents(Call call, LeagueBoards boards, PvPLeagueTemplate league)
{
    private const int FRONT_ROW = 3, BACK_ROW = 2;

    public static readonly IReadOnlyList<PvPDifficultyGroup> Difficulties = [Easy, Medium, Hard];

    private readonly HashSet<string> m_known =
    [
        call.PlayerID, .. call.Session.PvPSaveData.OpponentHistory,
        .. call.Session.PvPSaveData.RequestedOpponents.Select(opponent => opponent.PlayerID),
    ];

    /// <summary>The family names of the opponents drawn so far. They should differ if possible, but older worlds have only ten families.</summary>
    private readonly HashSet<string> m_familyNames = [];

    private PvPSettings Settings => boards.Settings;
    private Population Population => call.Transaction.World.Population;

    /// <summary>
    /// Draws the opponents, in the order of the player's list: sorted by the power of their teams. The difficulty alone isn't enough for
    /// that, because the ranges are adjacent, and a strong inhabitant may have chosen weak heroes.
    /// </summary>
    public List<PvPOpponentData> Draw() => [.. Difficulties.Select(Draw).OrderBy(opponent => opponent.Team?.Power)];

    /// <returns>Null if nobody has that id, or they have no team.</returns>
    public PvPOpponentData? Find(string playerID) => Population.Find(playerID) is { } inhabitant
        ? new() { m_playerID = playerID, m_team = Population.TeamOf(inhabitant) }
        : TeamOfPlayer(playerID) is { } team ? new() { m_playerID = playerID, m_team = team } : null;

    /// <summary>Returns a team's heroes without their equipment, for screens that show many teams.</summary>
    /// <returns>Null if nobody has that id, or they have no team.</returns>
    public PvPDefenseTeam? PreviewOf(string playerID) => Population.Find(playerID) is { } inhabitant
        ? Population.PreviewOf(inhabitant)
        : TeamOfPlayer(playerID) is { } team ? new(team.Power, team.Combatants, []) : null;

    /// <summary>Generates an opponent by the league's settings, with a name that hasn't been used recently.</summary>
    public PvPOpponentData Generate(PvPDifficultyGroup difficulty)
    {
        var random = new StableRandom().For(call.RNG.Next(int.MaxValue));
        var recent = call.Session.PvPSaveData.OpponentNameHistory;
        List<int> names = [.. Enumerable.Range(0, Settings.OpponentNames.Count).Except(recent)];
        var heroes = ChooseHeroes(random);
        return new()
        {
            m_playerID = string.Join(
                PvPSettings.GENERATED_PLAYERID_DELIMITER, PvPTeamGenerator.PLAYER_ID_PREFIX, random.For("name").Pick(names), heroes[0].TID),
            m_team = Population.TeamMaker.Make(heroes, PlanFor(league.GetTeamGenerator(difficulty)!), random),
        };
    }

    private PvPOpponentData Draw(PvPDifficultyGroup difficulty)
    {
        var range = league.GetOpponentRange(difficulty);
        var found = boards.RealPlayers().Where(playerID => !m_known.Contains(playerID)).Select(Find)
            .FirstOrDefault(player => range?.Contains(Population.PercentileOf(player?.Team?.Power ?? 0)) == true);
        if (found is null)
        {
            var fitting = Population.All.Where(inhabitant => range?.Contains(inhabitant.Strength) == true && !m_known.Contains(inhabitant.PlayerID)).ToList();
            var unrelated = fitting.FindAll(inhabitant => !m_familyNames.Contains(FamilyNameOf(inhabitant.PlayerID)));
            var choices = unrelated.Count > 0 ? unrelated : fitting;
            found = choices.Count > 0 ? Find(choices[call.RNG.Next(choices.Count)].PlayerID)! : Generate(difficulty);
        }
        m_known.Add(found.PlayerID);
        m_familyNames.Add(FamilyNameOf(found.PlayerID));
        return found;
    }

    private string FamilyNameOf(string playerID) => Handles.Find(call.Transaction.Database, playerID)?.Name.Split(' ')[^1] ?? "";

    /// <summary>Returns a copy of the team with which a real player last attacked, or else of their board team.</summary>
    private PvPDefenseTeam? TeamOfPlayer(string playerID)
    {
        if (call.Transaction.FindPlayer(playerID)?.Session is not { } session)
            return null;
        IReadOnlyList<string>[] choices = [session.PvPTeam, session.BoardTeam];
        return choices.Select(ids => new PvPDefenseTeam(session, ids)).FirstOrDefault(team => team.IsValid())?.CopyForAttackers();
    }

    private List<CombatantTemplate> ChooseHeroes(StableRandom random) =>
    [
        .. random.For("front").Shuffle(Settings.FrontRowCombatantTIDs).Take(FRONT_ROW)
            .Concat(random.For("back").Shuffle(Settings.BackRowCombatantTIDs).Take(BACK_ROW))
            .Select(call.Session.Loader.Require<CombatantTemplate>),
    ];

    private TeamPlan PlanFor(PvPTeamGenerator team) => new()
    {
        HeroLevel = team.Level,
        HeroRank = team.Stars,
        SkillLevel = team.SkillLevel,
        GearLevel = team.GearLevel,
        DieLevel = team.DieLevel,
        GearDescriptorTIDs = league.GearDescriptorTIDs,
        DieDescriptorTIDs = league.DieDescriptorTIDs,
    };
}
