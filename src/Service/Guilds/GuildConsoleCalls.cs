using System.Globalization;
using Platform.Guilds;
using static Platform.Guilds.GuildErrorCode;

namespace MORV.Service;

/// <summary>Lets developers change any guild, whatever the rules say.</summary>
[Api(GUILD_API, Developer = true)]
internal sealed class GuildConsoleCalls(Call call)
{
    private readonly GuildRepository m_repository = GuildSimulation.BringUpToDate(call.Transaction);
    private readonly GuildRules m_rules = new(call.Transaction, call.UtcNow);

    public GuildBaseResponse AddMember(AddGuildMemberRequest asked)
    {
        var guild = Find(asked.GuildID);
        Refusal.Unless(Handles.Find(call.Database, asked.PlayerID) is not null, NoNewMembers);
        Refusal.Unless(m_repository.Of(asked.PlayerID) is null, AlreadyInGuild);
        Refusal.Unless(!guild.IsFull, GuildFull);
        m_rules.Enter(guild, asked.PlayerID);
        return SetRole(guild, asked.PlayerID, asked.Role);
    }

    public GuildBaseResponse CSREditMember(EditGuildMemberRequest asked) => SetRole(Find(asked.GuildID), asked.TargetPlayerID, asked.Role);

    public GuildBaseResponse CSREditGuild(EditGuildInternalRequest asked)
    {
        var guild = Find(asked.GuildID);
        var texts = new GuildTexts(call.Transaction);
        foreach (var (property, value) in asked.UpdatedProperties)
            Set(guild.Row, property, value, texts, guild);
        m_repository.Update(guild);
        return new();
    }

    public GuildBaseResponse UpdateGuildScore(UpdateGuildScoreRequest asked)
    {
        var guild = Find(asked.GuildID);
        guild.Row.Score = (int)Math.Clamp((long)guild.Row.Score + asked.ScoreDelta, 0, int.MaxValue);
        m_repository.Update(guild);
        return new();
    }

    public GuildBaseResponse CSRSetSeizeTimeSpans(CSRSetSeizeTimeSpansRequest asked)
    {
        Refusal.Unless(asked.m_csrInactiveTimeSpan >= TimeSpan.Zero && asked.m_csrRemoveLeaderTimeSpan >= TimeSpan.Zero, InvalidDataSentToDRELK);
        call.Database.InsertOrReplace(new SeizeTimesRow
        {
            InactiveSeconds = asked.m_csrInactiveTimeSpan.TotalSeconds,
            ReplacedSeconds = asked.m_csrRemoveLeaderTimeSpan.TotalSeconds,
        });
        return new();
    }

    /// <summary>
    /// Ends the guild's current week at the event's start date. Its interval and duration have no effect: later weeks follow the schedule.
    /// </summary>
    public GuildBaseResponse CSRSetGuildEventParameters(CSRSetGuildEventParametersRequest asked)
    {
        Find(asked.m_guildID).Data.m_nextActivityPointReset = asked.m_csrGuildEventStartDate;
        return new();
    }

    /// <summary>Does nothing, because players can choose any picture that they own.</summary>
    public GuildBaseResponse CSRAddAvatar(CSRAddRemovePremiumAvatarRequest asked) => new();

    /// <inheritdoc cref="CSRAddAvatar"/>
    public GuildBaseResponse CSRRemoveAvatar(CSRAddRemovePremiumAvatarRequest asked) => new();

    public GuildBaseResponse CSRClearPlayerGuildDonations(CSRClearPlayerGuildDonationsRequest asked)
    {
        var member = Find(asked.m_guildID).FindMember(asked.m_fromPlayerID) ?? throw new Refusal(TargetNotInThisGuild);
        member.Donated = 0;
        call.Database.Update(member);
        return new();
    }

    public GuildBaseResponse CSRClearGuildDonations(CSRClearGuildDonationsRequest asked)
    {
        Find(asked.m_guildID).Members.ForEach(member => member.Donated = 0);
        call.Database.Execute("UPDATE guild_stays SET Donated = 0 WHERE GuildID = ?", asked.m_guildID);
        return new();
    }

    public CSRClearGuildJoinTimerResponse CSRClearGuildJoinTimer()
    {
        call.Database.Execute("UPDATE guild_stays SET Joined = 1 WHERE PlayerID = ?", call.PlayerID);
        m_repository.SetGuild(call.Session);
        return new() { UpdatedPublicInfo = MORVPublicPlayerData.Of(call.Session) };
    }

    public CSRModifyGuildProgressResponse CSRSetActivityPoints(CSRModifyGuildProgressRequest asked) =>
        Modify(asked, (guild, _) => new GuildModification_SetActivityPoint(Math.Max(asked.Amount, 0)));

    public CSRModifyGuildProgressResponse CSRAddActivityPoints(CSRModifyGuildProgressRequest asked) => Modify(asked, (guild, levels) =>
        asked.Amount < 0
            ? new GuildModification_SubtractActivityPoint(guild.ActivityPoints, Math.Max(guild.ActivityPoints + asked.Amount, 0))
            : guild.MakeActivityPoints(levels, asked.Amount));

    public CSRModifyGuildProgressResponse CSRSetGuildXP(CSRModifyGuildProgressRequest asked) =>
        Modify(asked, (_, levels) => Progress(levels, Math.Max(asked.Amount, 0)));

    public CSRModifyGuildProgressResponse CSRAddGuildXP(CSRModifyGuildProgressRequest asked) =>
        Modify(asked, (guild, levels) => guild.MakeXP(levels, Math.Max(asked.Amount, 0)));

    /// <summary>Also sets the experience to the minimum for that level.</summary>
    public CSRModifyGuildProgressResponse CSRSetGuildLevel(CSRModifyGuildProgressRequest asked) =>
        Modify(asked, (_, levels) => Progress(levels, levels?.GetCostForIndexOrLast(Math.Max(asked.Amount, 0))?.m_xpRequired ?? 0));

    public CSRModifyGuildProgressResponse CSRSetGuildChestPoints(CSRModifyGuildProgressRequest asked) =>
        Modify(asked, (_, _) => new GuildModification_SetChestPoint(Math.Max(asked.Amount, 0)));

    public CSRModifyGuildProgressResponse CSRAddGuildChestPoints(CSRModifyGuildProgressRequest asked) => Modify(asked, (guild, _) =>
        new GuildModification_AddChestPoint(guild.GuildChestPoints, int.CreateSaturating(Math.Max((long)guild.GuildChestPoints + asked.Amount, 0))));

    private static GuildModification_SetProgress Progress(GuildProgressionCostTemplate? levels, int xp) =>
        new(new() { m_xp = xp, m_level = Math.Max(levels?.GetProgressionIndexForXPValue(xp) ?? 0, 0) });

    private void Set(GuildRow row, string property, string value, GuildTexts texts, Guild guild)
    {
        switch (property)
        {
            case "name":
                row.Name = texts.CheckName(value, guild);
                break;
            case "description":
                row.Description = texts.Check(value, m_repository.Settings.MaxMOTDLength, DescriptionTooLong, InvalidGuildDescription);
                break;
            case "message":
                row.MotD = texts.Check(value, m_repository.Settings.MaxMOTDLength, MessageTooLong, InvalidGuildMotD);
                break;
            case "bannerImageKey":
                row.BannerTID = texts.CheckBanner(value);
                break;
            case "recruiting" when Enum.TryParse(value, out GuildRecruitmentStatus recruiting) && Enum.IsDefined(recruiting):
                row.Recruiting = recruiting;
                break;
            case "score" when int.TryParse(value, CultureInfo.InvariantCulture, out var score):
                row.Score = Math.Max(score, 0);
                break;
            default:
                throw new Refusal(InvalidDataSentToDRELK);
        }
    }

    private Guild Find(string guildID) => m_repository.Find(guildID) ?? throw new Refusal(UnknownGuild);

    private GuildBaseResponse SetRole(Guild guild, string playerID, GuildMemberRole role)
    {
        var member = guild.FindMember(playerID) ?? throw new Refusal(TargetNotInThisGuild);
        var masters = guild.CountOf(GuildMemberRole.MASTER);
        Refusal.Unless(Enum.IsDefined(role) && (member.Role != GuildMemberRole.MASTER || role == member.Role || masters > 1), MasterRequired);
        if (role == member.Role)
            return new();

        // If the guild can't have another master, the previous one becomes an officer.
        if (role == GuildMemberRole.MASTER && masters >= m_repository.Settings.MaxMasters && guild.Master is { } master)
            m_rules.Change(guild, master, GuildMemberRole.OFFICER, call.PlayerID);
        m_rules.Change(guild, member, role, call.PlayerID);
        return new();
    }

    private CSRModifyGuildProgressResponse Modify(
        CSRModifyGuildProgressRequest asked, Func<MORVPrivateGuildData, GuildProgressionCostTemplate?, GuildModification> make)
    {
        var guild = Find(asked.GuildID);
        var modification = make(guild.Data, m_repository.Levels);
        modification.Apply(guild.Data);
        guild.OnHelped(call.PlayerID, call.UtcNow);
        return new() { GuildMods = new() { GuildMods = [modification] }, GuildError = new() };
    }
}
