using Platform.Guilds;
using static Platform.Guilds.GuildErrorCode;

namespace MORV.Tests;

public sealed class GuildManagerTests : IDisposable
{
    private readonly GameRig m_game = new();

    private static MORVGuildManager Manager => MORVGuildManager.Instance;

    public void Dispose() => m_game.Dispose();

    /// <summary>Gives the player enough progress for a guild, and enough money to found one.</summary>
    internal static void MakeReady(GameRig game) => game.Arrange(call =>
    {
        call.Session.FinishBoard("the-kiln-hills");
        call.Changes.Give(AccountingHelpers.GOLD_CURRENCY, 20_000);
        call.Changes.Give("ZL-MORV2-BASIC-1", 1_000);
    });

    /// <summary>Founds a guild, and waits until the client has the list of its members.</summary>
    internal static void Found(GameRig game, string name = "Left Gloves")
    {
        MakeReady(game);
        game.RunUntil(() => Manager.IsInitialized);
        Manager.GetAvailableBannerImages(null);
        game.RunUntil(() => Manager.BannerImageCache.Count > 0);
        Assert.True(Manager.CreateGuild(name, name, Manager.BannerImageCache.Keys.First(), "Mind the step", GuildRecruitmentStatus.OPEN));
        game.RunUntil(() => Manager.LocalGuildInfo is not null);
        Manager.GetMembers(Manager.LocalGuildInfo, null);
        game.RunUntil(() => Manager.HasLocalPlayerInfo);
    }

    [Fact]
    public void The_player_has_no_guild_before_founding_one_and_after_leaving_it()
    {
        var removals = 0;
        var updates = 0;
        m_game.RunUntil(() => Manager.IsInitialized);
        Assert.Null(Manager.LocalGuildInfo);
        MORVGuildManager.OnLocalPlayerRemovedFromGuild += () => removals++;
        GuildManager.OnLocalGuildUpdated += () => updates++;

        Found(m_game);
        Assert.Equal(("Left Gloves", 1, 0), (Manager.LocalGuildInfo!.Name, Manager.LocalGuildLeaderCount, Manager.LocalGuildOfficerCount));
        Assert.Equal((0, 500, 0f), (Manager.LocalGuildCurrentLevelXP, Manager.LocalGuildCurrentLevelXPRequired, Manager.LocalGuildLevelProgress));
        Assert.Equal(m_game.Session.Identity.GuildID, Manager.LocalGuildID);
        Assert.NotEmpty(m_game.Session.GoalSaveData.GetGoalsByType(GoalSettings.GoalType.Guild));
        m_game.AssertInStep();

        // Loading all data again must not count as leaving the guild.
        m_game.Arrange(_ => { });
        m_game.RunUntil(() => Manager.LocalGuildInfo is not null);
        Assert.Equal(0, removals);

        Manager.LeaveGuild(Manager.LocalGuildID!, GuildNotices.All);
        m_game.RunUntil(() => Manager.LocalGuildInfo is null);
        Assert.Equal((1, false, ""), (removals, Manager.HasLocalPlayerInfo, m_game.Session.Identity.GuildID));
        Assert.True(updates > 2);
    }

    [Fact]
    public void Only_the_notes_of_inhabitants_follow_the_language()
    {
        Found(m_game);
        AssetFactory.Instance.SetLocalePreference("de-DE");
        Assert.Equal("Mind the step", Manager.MessageOfTheDay);

        Manager.LocalGuildInfo!.MotD = "Edge pieces first. Always.";
        Assert.Equal("Erst die Randteile. Immer.", Manager.MessageOfTheDay);
    }

    [Fact]
    public void Rewards_for_the_guild_are_shown_at_once()
    {
        Found(m_game);
        var applied = false;
        MORVGuildManager.OnModificationsApplied += () => applied = true;
        Manager.CSRAddGuildXP(Manager.LocalGuildID!, 600);
        m_game.RunUntil(() => applied);
        Assert.Equal((100, 1000), (Manager.LocalGuildCurrentLevelXP, Manager.LocalGuildCurrentLevelXPRequired));
        m_game.RunUntil(() => Manager.LocalPublicGuildData?.GuildLevelDisplay == 2);

        Manager.CSRSetGuildLevel(Manager.LocalGuildID!, 99);
        m_game.RunUntil(() => Manager.LocalPublicGuildData?.GuildLevelDisplay == 10);
        Assert.Equal((-1, -1f, null), (Manager.LocalGuildCurrentLevelXPRequired, Manager.LocalGuildLevelProgress, Manager.LocalGuildNextLevelBenefitsDesc));
        Assert.Equal(Manager.GetMaxMembersAt(9), Manager.GetMaxMembersAt(99));
    }

    [Fact]
    public void When_the_guild_system_is_disabled_the_service_is_not_asked_for_five_minutes()
    {
        m_game.RunUntil(() => Manager.IsInitialized);
        Assert.Equal(SystemDisabled, GuildManager.GetErrorCode(new(WebResponseCodes.INVALID_SERVICE)));
        GuildErrorCode? answer = null;
        Manager.BrowseGuilds(10, 100, true, (code, _) => answer = code);
        m_game.App.Run(0.1f);
        Assert.Equal(SystemDisabled, answer);

        TimeManager.Instance.TimeReal += 299;
        Assert.True(GuildManager.GuildSystemDisabled);
        TimeManager.Instance.TimeReal += 1;
        Manager.BrowseGuilds(10, 100, true, (code, guilds) => answer = guilds!.Count > 3 ? code : null);
        m_game.RunUntil(() => answer == None);
    }

    [Fact]
    public void All_simultaneous_requests_for_the_banners_are_answered()
    {
        List<GuildErrorCode> heard = [];
        m_game.RunUntil(() => Manager.IsInitialized);
        Manager.GetAvailableBannerImages(heard.Add);
        Manager.GetAvailableBannerImages(heard.Add);
        m_game.RunUntil(() => heard.Count == 2);
        Assert.Equal(Manager.BannerImageCache.Count, m_game.Session.GuildSettings.GuildBannerImages.Count);
    }

    [Fact]
    public void Members_are_sorted_by_role_and_name_and_the_nameless_come_last()
    {
        GuildMemberInfo Member(string name, GuildMemberRole role) => new() { PlayerHandle = name, Role = role };
        List<GuildMemberInfo?> members =
        [
            null, Member("", GuildMemberRole.MEMBER), Member("Zoe", GuildMemberRole.MEMBER), Member("Ann", GuildMemberRole.MASTER),
            Member("Bob", GuildMemberRole.MEMBER), Member("Bob", GuildMemberRole.OFFICER),
        ];
        members.Sort(GuildMemberComparer.Instance);
        Assert.Equal(["Bob", "Zoe", "Bob", "Ann", "", null], members.ConvertAll(member => member?.PlayerHandle));
        Assert.Equal(0, GuildMemberComparer.Instance.Compare(members[0], members[0]));
    }
}
