using Platform.Login;

namespace MORV.Tests;

/// <summary>The friends screen of a player who has invited some inhabitants and has been away for a few days.</summary>
public abstract class FriendsPageShot(string? tab, int invited = 8) : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        game.Service.Arrange(LoginIDs.CID, call =>
        {
            var circle = FriendSimulation.BringUpToDate(call.Transaction, call.PlayerID);
            foreach (var inhabitant in call.Transaction.World.Population.All.Where(one => one.Number % 23 == 11).Take(invited))
                circle.Friendships.Invite(call.PlayerID, inhabitant.PlayerID, call.UtcNow);
        });
        game.Advance(TimeSpan.FromHours(invited > 0 ? 126 : 0));
        game.Click("HomeUI/friends");
        if (tab is not null)
            game.Click(tab);
        game.RunUntil(FriendsUITests.AllCardsAreLoaded);
        game.Rest();
    }
}

public sealed class FriendsShot() : FriendsPageShot(null);

public sealed class FriendsNoneShot() : FriendsPageShot(null, invited: 0);

public sealed class FriendsRequestsShot() : FriendsPageShot("m_tabs/Requests");

public sealed class FriendsFindShot() : FriendsPageShot("m_tabs/Find");
