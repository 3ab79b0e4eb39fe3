using static MORV.Shared.PvPDifficultyGroup;

namespace MORV.Service;

/// <summary>Finds the three whom a player may attack: real players first, then inhabitants; a made-up team where nobody fits.</summary>
internal sealed class LeagueOpponents(Call call, LeagueBoards boards, PvPLeagueTemplate league)
{
    private const int FRONT_ROW = 3, BACK_ROW = 2;

    public static readonly IReadOnlyList<PvPDifficultyGroup> Difficulties = [Easy, Medium, Hard];

    private readonly HashSet<string> m_known =
    [
        call.PlayerID, .. call.Session.PvPSaveData.m_opponentHistory,
        .. call.Session.PvPSaveData.m_requestedOpponents.Select(opponent => opponent.m_playerID),
    ];

    /// <summary>Of those who were drawn. In older worlds only ten families sit at the table.</summary>
    private readonly HashSet<string> m_familyNames = [];

    private PvPSettings Settings => boards.Settings;
    private Population Population => call.Transaction.World.Population;

    /// <summary>
    /// In the order in which the player's list has them. The bands that they are drawn from touch, and who is strong for an
    /// inhabitant may have picked weak heroes: so their power decides who is the warm-up.
    /// </summary>
    public List<PvPOpponentData> Draw() => [.. Difficulties.Select(Draw).OrderBy(opponent => opponent.m_team?.Power)];

    /// <returns>Null: nobody has that id, or they have no team.</returns>
    public PvPOpponentData? Find(string playerID) => Population.Find(playerID) is { } inhabitant
        ? new() { m_playerID = playerID, m_team = Population.TeamOf(inhabitant) }
        : TeamOfPlayer(playerID) is { } team ? new() { m_playerID = playerID, m_team = team } : null;

    /// <summary>Who is in somebody's team, for a screen that shows many.</summary>
    /// <returns>Null: nobody has that id, or they have no team.</returns>
    public PvPDefenseTeam? PreviewOf(string playerID) => Population.Find(playerID) is { } inhabitant
        ? Population.PreviewOf(inhabitant)
        : TeamOfPlayer(playerID) is { } team ? new(team.Power, team.Combatants, []) : null;

    /// <summary>By the league's own measure, with a name that hasn't been seen lately.</summary>
    public PvPOpponentData Generate(PvPDifficultyGroup difficulty)
    {
        var luck = new StableRandom().For(call.RNG.Next(int.MaxValue));
        var recent = call.Session.PvPSaveData.m_opponentNameHistory;
        List<int> names = [.. Enumerable.Range(0, Settings.m_opponentNames.Count).Except(recent)];
        var heroes = ChooseHeroes(luck);
        return new()
        {
            m_playerID = string.Join(
                PvPSettings.GENERATED_PLAYERID_DELIMITER, PvPTeamGenerator.PLAYER_ID_PREFIX, luck.For("name").Pick(names), heroes[0].TID),
            m_team = Population.TeamMaker.Make(heroes, PlanFor(league.GetTeamGenerator(difficulty)!), luck),
        };
    }

    private PvPOpponentData Draw(PvPDifficultyGroup difficulty)
    {
        var range = league.GetOpponentRange(difficulty);
        var found = boards.RealPlayers().Where(playerID => !m_known.Contains(playerID)).Select(Find)
            .FirstOrDefault(player => range?.Contains(Population.PercentileOf(player?.m_team?.Power ?? 0)) == true);
        if (found is null)
        {
            var fitting = Population.All.Where(inhabitant => range?.Contains(inhabitant.Strength) == true && !m_known.Contains(inhabitant.PlayerID)).ToList();
            var unrelated = fitting.FindAll(inhabitant => !m_familyNames.Contains(FamilyNameOf(inhabitant.PlayerID)));
            var choices = unrelated.Count > 0 ? unrelated : fitting;
            found = choices.Count > 0 ? Find(choices[call.RNG.Next(choices.Count)].PlayerID)! : Generate(difficulty);
        }
        m_known.Add(found.m_playerID);
        m_familyNames.Add(FamilyNameOf(found.m_playerID));
        return found;
    }

    private string FamilyNameOf(string playerID) => Handles.Find(call.Transaction.Database, playerID)?.Name.Split(' ')[^1] ?? "";

    /// <summary>The heroes with whom a real player last attacked, or else plays. A copy: the records are theirs.</summary>
    private PvPDefenseTeam? TeamOfPlayer(string playerID)
    {
        if (call.Transaction.FindPlayer(playerID)?.Session is not { } session)
            return null;
        var team = new PvPDefenseTeam(session, session.PvPTeam.Count > 0 ? session.PvPTeam : session.BoardTeam);
        return team.IsValid() ? SerializerBridge.Copy(team) : null;
    }

    private List<CombatantTemplate> ChooseHeroes(StableRandom luck) =>
    [
        .. luck.For("front").Shuffle(Settings.m_frontRowCombatantTIDs).Take(FRONT_ROW)
            .Concat(luck.For("back").Shuffle(Settings.m_backRowCombatantTIDs).Take(BACK_ROW))
            .Select(call.Session.Loader.Require<CombatantTemplate>),
    ];

    private TeamPlan PlanFor(PvPTeamGenerator team) => new()
    {
        HeroLevel = team.m_level,
        HeroRank = team.m_stars,
        SkillLevel = team.m_skillLevel,
        GearLevel = team.m_gearLevel,
        DieLevel = team.m_dieLevel,
        GearDescriptorTIDs = league.m_gearDescriptorTIDs,
        DieDescriptorTIDs = league.m_dieDescriptorTIDs,
    };
}
