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
        var score = board.Entries.First(entry => entry.IsGhost).Score;
        var name = by == "leaderboardName" ? board.ID : Session.LoadLeagueTemplate()!.name;
        var wanted = board.m_entries.FindAll(entry => entry.IsGhost && entry.Score == score).ConvertAll(entry => entry.PlayerID);

        var found = Find(new JObject { [by] = name, ["minValue"] = $"{score}", ["maxValue"] = $"{score}", ["valueType"] = value });

        Assert.Equal(areFound ? wanted.Order() : [], found["recommendedStrangers"]!.Select(record => (string)record["playerId"]!).Order());
    }

    [Fact]
    public void Malformed_criteria_are_rejected() =>
        Assert.Equal(RestStatus.ERROR, (int)Find(new JObject { ["minValue"] = "a few" })["status"]!);

    private JObject Find(JObject criterion) => Player.Rest(
        FRIEND_SERVICE, "getRecommendedEveryoneV2", ("requiredNumberOfFriends", "20"), ("data", $"{new JObject { ["criteria"] = new JArray(criterion) }}"));
}
