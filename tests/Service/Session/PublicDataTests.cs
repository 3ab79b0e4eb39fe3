using Newtonsoft.Json.Linq;

namespace MORV.Tests;

public sealed class PublicDataTests : Wire
{
    [Fact]
    public void Each_existing_player_is_returned_once_and_all_others_are_listed_as_failures()
    {
        var other = Rig.NewPlayer();
        var neverPlayed = new WirePlayer(Rig);
        Rig.Arrange(other, call => call.Changes.Give(AccountingHelpers.PLAYER_XP_SKU, 2000));
        List<string> ids = [other.PlayerID, other.PlayerID, neverPlayed.PlayerID, "' OR 1 --", "", null!];

        var answer = Player.Poll<PlayerPublicDataResponseMessage>(
            "GetPublicDataForPlayers", new PlayerPublicDataRequestMessage { RequestPlayerHandleIDs = ids, RequestGuildIDs = ids });
        Player.Rest(AUTH_SERVICE, "getToken");
        var handles = (JArray)Player.Rest(AUTH_SERVICE, "getAvatarInfo", ("playerId", string.Join(',', ids)))["result"]!;

        Assert.Equal(SerializerBridge.ToJson(new[] { MORVPublicPlayerData.Of(other.Session) }), SerializerBridge.ToJson(answer.PublicPlayerDatas));
        Assert.Equal([neverPlayed.PlayerID, "' OR 1 --"], answer.LoadErrorPublicPlayerData.Select(profile => profile.PlayerHandleID));
        Assert.Equal([other.PlayerID, neverPlayed.PlayerID], handles.Select(handle => (string?)handle["playerId"]));
        other.AssertInStep();
    }
}
