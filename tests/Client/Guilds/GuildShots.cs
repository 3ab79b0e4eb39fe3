using Platform.Guilds;

namespace MORV.Tests;

public abstract class GuildScreenShot(GuildMemberRole? role, params string[] clicks) : IShot
{
    public void Show(GameRig game)
    {
        game.EnterAs(role);
        game.Click(["HomeUI/guild", .. clicks]);
        game.RunUntil(FriendsUITests.AllCardsAreLoaded);
        game.Rest();
    }
}

public sealed class GuildGroundsShot() : GuildScreenShot(GuildMemberRole.OFFICER);

public sealed class GuildMembersShot() : GuildScreenShot(GuildMemberRole.OFFICER, "members");

public sealed class GuildChatShot() : GuildScreenShot(GuildMemberRole.MEMBER, "chat");

public sealed class GuildSearchShot() : GuildScreenShot(null);

public sealed class GuildLookInShot() : GuildScreenShot(null, "m_viewButtonClicked");

public sealed class GuildCreateShot() : GuildScreenShot(null, "m_createButton");

public sealed class GuildHowItWorksShot() : GuildScreenShot(GuildMemberRole.MEMBER, "info");
