using Platform.Guilds;
using Platform.Login;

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

/// <summary>Three inhabitants have asked to join.</summary>
public sealed class GuildDoorShot : IShot
{
    public void Show(GameRig game)
    {
        game.EnterAs(GuildMemberRole.OFFICER);
        game.Service.Arrange(LoginIDs.CID, call =>
        {
            var guild = call.Transaction.Guilds.Of(call.PlayerID)!;
            guild.Row.Recruiting = GuildRecruitmentStatus.INVITE;
            guild.Row.Name = "Friends of Gerald";
            foreach (var who in call.Transaction.World.Population.All.Where(one => call.Transaction.Guilds.Of(one.PlayerID) is null).Take(3))
                new GuildRules(call.Transaction, call.UtcNow).Ask(guild, who.PlayerID);
        });
        game.Click("HomeUI/guild", "members", "m_joinRequestButton");
        game.RunUntil(FriendsUITests.AllCardsAreLoaded);
        game.Rest();
    }
}

/// <summary>Messages with which players might try to break the chat's layout.</summary>
public sealed class GuildChatRudeShot : IShot
{
    public bool IsMetInPlay => false;

    public void Show(GameRig game)
    {
        game.EnterAs(GuildMemberRole.MEMBER);
        game.Service.Arrange(LoginIDs.CID, call =>
        {
            var guild = call.Transaction.Guilds.Of(call.PlayerID)!;
            var room = ChatRoom.OfChannel(call.Transaction, guild.MemberChatChannel);
            var others = guild.Members.FindAll(member => member.PlayerID != call.PlayerID);
            room.Say(others[0].PlayerID, new('W', 200));
            room.Say(others[1].PlayerID, "<size=300%><color=#FF0000>$NAME$ {a|b}</size>");
            room.Say(others[2].PlayerID, "你好世界很大，今天晚上我们一起去看灯好不好？带上你的骰子");
            room.Say(others[3].PlayerID, "שלום 🦋🦋🦋 e\u0301e\u0301 and a line that goes on for a while, because somebody had a lot to say about moths");
            room.Say(call.PlayerID, "mine is long too, so that one can see how it looks when it needs more than one line");
        });
        game.Click("HomeUI/guild", "chat");
        game.RunUntil(FriendsUITests.AllCardsAreLoaded);
        game.Rest();
    }
}

/// <summary>A small screen above the guild's map.</summary>
public abstract class GuildPopUpShot(Action open) : IShot
{
    public void Show(GameRig game)
    {
        CoreManagers.Register<IGuildEvents>(new SampleEvents());
        game.EnterAs(GuildMemberRole.OFFICER);
        game.Click("HomeUI/guild");
        game.RunUntil(() => GuildManager.Instance.HasLocalPlayerInfo);
        open();
        game.Rest();
        game.RunUntil(FriendsUITests.AllCardsAreLoaded);
        game.Rest();
    }

    /// <summary>The ziggurat has begun, and two members are fighting the same enemy.</summary>
    private sealed class SampleEvents : IGuildEvents
    {
        public event Action? OnZigguratActivityUpdated;

        public bool IsZigguratActive => true;
        public bool HasZiggurat => true;

        public void OpenZiggurat() => OnZigguratActivityUpdated?.Invoke();
        public void OpenZigguratRecap() { }
        public void OpenZigguratUnlock(Action unlock) { }
        public void StartZiggurat(Action onStarted) { }
        public void OpenGuildBoss() { }
        public IReadOnlyList<string> GetOtherAttackingPlayers(string encounterGUID) =>
            [.. MORVGuildManager.Instance.GuildMembers.Take(2).Select(member => member.PlayerID)];
        public string GetPlayerWhoKilledEncounter(string encounterGUID) => MORVGuildManager.Instance.GuildMembers[0].PlayerID;
    }
}

public sealed class GuildBannerShot() : GuildPopUpShot(() => GuildCustomizationUI.OpenUI());

/// <summary>A notification, which is visible only for a short time.</summary>
public sealed class GuildToastShot : IShot
{
    public void Show(GameRig game)
    {
        game.EnterAs(GuildMemberRole.MEMBER);
        GuildToastUI.OpenUI(GuildManager.Instance.LocalGuildInfo);
        game.App.Run(0.8f);
    }
}

public sealed class GuildLevelNeededShot() : GuildPopUpShot(() => NotEnoughGuildLevelUI.OpenUI(4));

public sealed class GuildInProgressShot() : GuildPopUpShot(() => EncounterInProgressUI.OKCancel(
    "stool", onDontShowAgainValue: null, onDontShowAgainAction: null, ok: null));

public sealed class GuildEnemyDefeatedShot() : GuildPopUpShot(() => EnemyDefeatedUI.OpenUI("stool"));
