using Newtonsoft.Json.Linq;

namespace MORV.Tests;

/// <summary>The profile of another real player on the same service, who is in the player's guild.</summary>
public sealed class PlayerInspectorShot : IShot
{
    public void Show(GameRig game)
    {
        var other = game.Service.NewPlayer();
        game.Service.Arrange(other, call => BoardBot.Train(call.Session, 30));
        game.Advance(TimeSpan.FromHours(2.5));
        game.Enter(new HomePhase());

        var profile = MORVPublicPlayerData.Of(other.Session);
        profile.m_playerLevel = 33;
        profile.m_vipLevel = 2;
        profile.m_guildID = game.Session.Identity.GuildID = "gerald";
        profile.m_guildBannerURL = GuildBanners.BannerImageKeyFromLocalSDDTID(TestContent.Id("art/items/standing"));
        profile.PlayerTitleTID = TestContent.Id("looks/titles/up-past-bedtime");
        game.Session.Identity.Guild = new() { Name = "Friends of Gerald", PublicData = new JObject { ["m_guildLevel"] = 6 } };
        PublicPlayerInfoManager.Instance.CSRUpdatePlayerInfo(profile);

        PlayerInspectorUI.OpenUI(other.PlayerID);
        game.App.Run(1);
    }
}

/// <summary>The widgets for the player, for others in each frame, and for one who is still loading.</summary>
public sealed class WidgetsPlayersShot : WidgetSheet
{
    protected override void Fill()
    {
        var heroes = Game.Session.Combatants.Select(hero => hero.CombatantTID).ToList();
        List<string> ids = [Game.Session.Identity.PlayerHandleID];
        foreach (var (index, frame) in new[] { "reed", "crack", "scale" }.Index())
        {
            ids.Add(Game.Service.NewPlayer().PlayerID);
            Game.Advance(TimeSpan.FromHours(20));
            PublicPlayerInfoManager.Instance.CSRUpdatePlayerInfo(new(ids[^1])
            {
                m_playerLevel = 9 * index + 4,
                AvatarTID = heroes[3 * index + 2],
                AvatarFrameTID = TestContent.Id($"looks/frames/{frame}"),
            });
        }

        foreach (var (index, id) in ids.Append($"{Guid.NewGuid()}").Index())
        {
            Row(index == 0 ? "A player in a list" : "");
            Add<PublicPlayerDataPanel>("screens/Session/PlayerRow").Initialize(id);
        }
    }
}
