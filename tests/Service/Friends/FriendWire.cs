using Newtonsoft.Json.Linq;

namespace MORV.Tests;

/// <summary>A player at the friend service.</summary>
public sealed class FriendWire(WirePlayer player)
{
    public WirePlayer Player => player;
    public string ID => player.PlayerID;

    public JObject Ask(string method, params (string, string)[] fields) => player.Rest(FRIEND_SERVICE, method, fields);

    public PlayerHandleResult Do(string method, string otherID) => (PlayerHandleResult)(int)Ask(method, ("playerId", otherID))["status"]!;

    public JObject Poll() => Ask(
        "getRelationships", ("includeIncomingInvitations", "true"), ("includeOutgoingInvitations", "true"), ("includeBlocked", "true"));

    /// <summary>The ids in one list of a poll's answer, such as "blocked" or "friends.zlfriends".</summary>
    public List<string> Listed(string list) => IDsOf(Poll().SelectToken(list));

    public List<string> FindStrangers(int count) =>
        IDsOf(Ask("getRecommendedEveryoneV2", ("requiredNumberOfFriends", $"{count}"), ("cutoffAgeInDays", "30"))["recommendedStrangers"]);

    public void InviteStrangers(int count) =>
        FindStrangers(count).ForEach(id => Assert.Equal(PlayerHandleResult.Success, Do("inviteFriend", id)));

    private static List<string> IDsOf(JToken? records) => [.. records!.Select(record => (string)record["playerId"]!)];
}
