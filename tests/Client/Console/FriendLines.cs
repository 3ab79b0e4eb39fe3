using Platform.Login;

namespace MORV.Tests;

internal sealed class FriendLines : ConsoleLines
{
    private static LocalPlayerHandle Own => LocalPlayerHandle.Current!;

    public override void Arrange(GameRig game)
    {
        new FriendWire(game.Service.NewPlayer()).Do("inviteFriend", Own.ID);
        FriendsUI.PollAtOnce();
        game.RunUntil(() => Own.FriendRequestCount == 1);
    }

    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        yield return new("ListFriends", Says: "Polled FriendCount: 0");
        yield return new("ListFriendsByRelationship FriendRequest", Says: " isFriend: False state: ");
        yield return new("ListFriendsByRelationship AccountFriend"); // asks only the known providers
        yield return new("AcceptAllFriendInvitations");
        game.RunUntil(() => Own.CurrentFriendCount == 1);
    }
}
