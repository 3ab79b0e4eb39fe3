using Platform.Guilds;
using static Platform.Guilds.GuildErrorCode;

namespace MORV.Tests;

public sealed class GuildRecordTests
{
    [Theory]
    [InlineData(106, "name and description", NameTooLong)]
    [InlineData(106, "description", DescriptionTooLong)]
    [InlineData(106, "bannerImageKey", BannerImageKeyTooLong)]
    [InlineData(106, "Message", Unknown)]
    [InlineData(222, null, SystemDisabled)]
    [InlineData(2500, "", NameTaken)]
    [InlineData(2509, "", Unknown)]
    [InlineData(2519, "", AlreadyInGuild)]
    [InlineData(0, "", Unknown)]
    public void A_status_of_the_platform_is_translated_into_a_guild_error_code(int status, string? message, GuildErrorCode expected)
    {
        var response = GuildErrorHelper.GetGuildResponse(status, message, 5);
        Assert.Equal((expected, 5L, expected == Unknown ? status : 0), (response.ErrorCode, response.ServerTime, response.StatusCode));
    }

    [Fact]
    public void The_codes_keep_their_numbers() =>
        Assert.Equal((57, 41, 33, 22), ((int)AwaitingCooldownToJoin, (int)ServerResponseNull, (int)NoRequests, (int)CallerNotInAnyGuild));

    [Fact]
    public void A_guild_with_its_data_survives_serialization()
    {
        var guild = new GuildInfo { GuildID = "1", Name = "Häkel & <b>$AMT$</b>", Recruiting = GuildRecruitmentStatus.CLOSED, LastActivityTime = long.MaxValue };
        guild.SerializePublicData(new MORVPublicGuildData { m_guildLevel = 4 });
        guild.SerializePrivateData("""{"m_activityPoints":7}""");
        guild.SetScore(-5);

        var copy = SerializerBridge.Copy(guild);
        Assert.Equal(guild.ToString(), copy.ToString());
        Assert.Equal((5, 7, 0), (copy.DeserializePublicData<MORVPublicGuildData>()!.GuildLevelDisplay,
            copy.DeserializePrivateData<MORVPrivateGuildData>()!.ActivityPoints, copy.Score));
    }

    [Fact]
    public void The_reward_of_a_revived_guild_boss_depends_on_the_number_of_revivals()
    {
        var settings = new GuildSettings().With("m_guildBossLevelRewards", [new GuildBossFightLevelRewards(), new(), new()]);
        var rewards = settings.GuildBossLevelRewards;
        Assert.Equal([rewards[0], rewards[0], rewards[1], rewards[2]], new[] { -7, 4, 5, 900 }.Select(settings.GetGuildBossRewardEntryForLevel));
        settings.With("m_guildBossLevelBoost", 0);
        Assert.Same(rewards[1], settings.GetGuildBossRewardEntryForLevel(1));
    }

    [Fact]
    public void The_points_of_an_event_give_the_reward_that_the_guild_level_allows()
    {
        GuildEventReward Reward(int level) => new() { m_guildLevel = level, m_rewards = [new AlwaysFails()] };
        var settings = new GuildSettings().With("m_guildLevelInfos", [new GuildLevelInfo { m_guildLevel = 3 }]).With("m_guildEventRewardSlots",
        [
            new GuildEventRewardSlot { m_points = 10, m_possibleRewards = [Reward(1), Reward(3), Reward(4)] },
            new GuildEventRewardSlot { m_points = 20, m_possibleRewards = [Reward(4)] },
        ]);
        Assert.Empty(settings.GetRewardBaseOnScore(9));
        Assert.Same(settings.GuildEventRewardSlots[0].m_possibleRewards[1].m_rewards[0], Assert.Single(settings.GetRewardBaseOnScore(99)));
        Assert.Equal((20, 3), (settings.GetMaxScore(), settings.GetMaxGuildLevel()));
    }

    private sealed class AlwaysFails : Result;
}
