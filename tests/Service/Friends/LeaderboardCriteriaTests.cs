using Newtonsoft.Json.Linq;

namespace MORV.Tests;

public sealed class LeaderboardCriteriaTests : LeagueWire
{
    [Theory]
    [InlineData("leaderboardName", "SCORE", true)]
    [InlineData("leaderboardCategory", "SCORE", true)]
    [InlineData("leaderboardName", "XP", false)] // no leaderboard counts that
    public void Strangers_can_be_searched_by_their_score_in_a_league(string by, string value, bool areFound)
    {
        AskForOpponents();
        Rig.Clock.Advance(TimeSpan.FromHours(30));
        var board = Ask<GetPvPLeaderboardResponseMessage>(null, call: "GetLeaderboard").Leaderboard!;
        var score = board.m_entries.First(entry => entry.m_isGhost).m_score;
        var name = by == "leaderboardName" ? board.m_id : Session.LoadLeagueTemplate()!.name;
        var wanted = board.m_entries.FindAll(entry => entry.m_isGhost && entry.m_score == score).ConvertAll(entry => entry.m_playerID);

        var found = Find(new JObject { [by] = name, ["minValue"] = $"{score}", ["maxValue"] = $"{score}", ["valueType"] = value });

        Assert.Equal(areFound ? wanted.Order() : [], found["recommendedStrangers"]!.Select(record => (string)record["playerId"]!).Order());
    }

    [Fact]
    public void Malformed_criteria_are_rejected() =>
        Assert.Equal(RestStatus.ERROR, (int)Find(new JObject { ["minValue"] = "a few" })["status"]!);

    private JObject Find(JObject criterion) => Player.Rest(
        FRIEND_SERVICE, "getRecommendedEveryoneV2", ("requiredNumberOfFriends", "20"), ("data", $"{new JObject { ["criteria"] = new JArray(criterion) }}"));
}
