using Newtonsoft.Json.Linq;
using Platform.Guilds;
using Platform.Mailbox;
using static Platform.Guilds.GuildErrorCode;
using static Platform.Guilds.GuildMemberRole;

namespace MORV.Service;

/// <summary>The rules for members of guilds, which are the same for real players and inhabitants. A guild always has a master.</summary>
/// <param name="now">The time of the action. It is in the past for inhabitants, because they are simulated later.</param>
internal sealed class GuildRules(Transaction transaction, DateTime now)
{
    private GuildRepository Repository => transaction.Guilds;
    private GuildSettings Settings => Repository.Settings;
    private long Now => now.ToUnixMS();

    public List<GuildRequestRow> RequestsFor(Guild guild, bool invitations = false) => transaction.Database.Query<GuildRequestRow>(
        "SELECT * FROM guild_requests WHERE GuildID = ? AND IsInvitation = ? ORDER BY Row", guild.ID, invitations);

    public List<GuildRequestRow> RequestsOf(string playerID, bool invitations = false) => transaction.Database.Query<GuildRequestRow>(
        "SELECT * FROM guild_requests WHERE PlayerID = ? AND IsInvitation = ? ORDER BY Row", playerID, invitations);

    /// <summary>Creates a guild, with its founder as the master.</summary>
    public Guild Found(string founderID, GuildRow row)
    {
        row.GuildID = $"{Guid.NewGuid()}";
        row.Founded = Now;
        row.LastActivity = Now;
        var guild = Repository.Add(row);
        guild.Data.NextActivityPointReset = Settings.ActivityPointResetSchedule.GetNextStartTime(now);
        Enter(guild, founderID, MASTER);
        return guild;
    }

    /// <summary>Lets a player join, if the guild is open or has invited them. Otherwise sends a request, which an officer has to answer.</summary>
    public GuildErrorCode Ask(Guild guild, string playerID)
    {
        if (Repository.Of(playerID) is { } own)
            return own == guild ? AlreadyAccepted : AlreadyInGuild;
        if (RequestsFor(guild, invitations: true).Exists(request => request.PlayerID == playerID))
            return AnswerInvitation(guild, playerID, GuildMembershipAction.ACCEPT);
        if (guild.Row.Recruiting == GuildRecruitmentStatus.CLOSED)
            return GuildNotRecruiting;
        if (guild.IsFull)
            return GuildFull;
        if (MustWait(playerID))
            return AwaitingCooldownToJoin;

        if (guild.Row.Recruiting == GuildRecruitmentStatus.OPEN)
            Enter(guild, playerID);
        else if (!RequestsFor(guild).Exists(request => request.PlayerID == playerID))
            transaction.Database.Insert(new GuildRequestRow { GuildID = guild.ID, PlayerID = playerID, Since = Now });
        return None;
    }

    public GuildErrorCode Invite(Guild guild, string byID, string playerID)
    {
        if (guild.FindMember(byID)?.Role is not (OFFICER or MASTER))
            return OfficerRequired;
        if (Handles.Find(transaction.Database, playerID) is null)
            return NoNewMembers;
        if (Repository.Of(playerID) is not null)
            return AlreadyInGuild;
        var invited = RequestsFor(guild, invitations: true);
        if (invited.Exists(request => request.PlayerID == playerID))
            return None;
        if (guild.IsFull || invited.Count >= Settings.MaxInvites)
            return GuildFull;
        transaction.Database.Insert(new GuildRequestRow { GuildID = guild.ID, PlayerID = playerID, IsInvitation = true, Since = Now });
        new Mailbox(transaction, playerID).NotifyGuildInvitation(guild.Row.Name);
        return None;
    }

    /// <summary>Answers a request to join. Only officers can do that, but players can cancel their own request.</summary>
    public GuildErrorCode AnswerRequest(Guild guild, string byID, string playerID, GuildMembershipAction action)
    {
        var isOwn = byID == playerID && action == GuildMembershipAction.CANCEL;
        if (!isOwn && guild.FindMember(byID)?.Role is not (OFFICER or MASTER))
            return OfficerRequired;
        var code = Answer(guild, playerID, action, isInvitation: false);
        if (code == None && action == GuildMembershipAction.ACCEPT)
            WriteToNewMember(guild, playerID);
        return code;
    }

    /// <summary>Answers a guild's invitation for the invited player.</summary>
    public GuildErrorCode AnswerInvitation(Guild guild, string playerID, GuildMembershipAction action)
    {
        if (action == GuildMembershipAction.ACCEPT && guild.FindMember(playerID) is null && MustWait(playerID))
            return AwaitingCooldownToJoin;
        var code = Answer(guild, playerID, action, isInvitation: true);

        // The player's game believes that this was a request to join, and waits for the message that it was accepted.
        if (code == None && action == GuildMembershipAction.ACCEPT && guild.Row.Recruiting != GuildRecruitmentStatus.OPEN)
            WriteToNewMember(guild, playerID);
        return code;
    }

    /// <summary>
    /// Changes a role. Officers promote members and demote each other. Only a master can make an officer the master, and steps down if the guild
    /// can't have another one.
    /// </summary>
    public GuildErrorCode SetRole(Guild guild, string byID, string playerID, GuildMemberRole role)
    {
        if (guild.FindMember(byID) is not { } by)
            return CallerNotInThisGuild;
        if (guild.FindMember(playerID) is not { } member)
            return TargetNotInThisGuild;
        if (by.Role == MEMBER)
            return OfficerRequired;
        if (!Enum.IsDefined(role) || role == member.Role)
            return role == member.Role ? None : Unknown;

        var masters = guild.CountOf(MASTER);
        if (role == MASTER)
        {
            if (by.Role != MASTER)
                return MasterRequired;
            if (member.Role != OFFICER)
                return CantSeizeGuildMaster;
            if (masters >= Settings.MaxMasters)
                return HandOver(guild, by, member);
        }
        else if (member.Role == MASTER)
        {
            if (by != member)
                return MasterRequired;
            if (masters == 1)
                return Successor(guild) is { } next ? HandOver(guild, member, next, role) : NoNewGuildMastersAvailable;
        }
        if (role == OFFICER && guild.CountOf(OFFICER) >= Settings.MaxOfficers)
            return GuildFull;
        Change(guild, member, role, byID);
        return None;
    }

    /// <summary>Makes a member the master in place of one who has been away for too long.</summary>
    public GuildErrorCode Seize(Guild guild, string playerID, TimeSpan inactiveTime)
    {
        if (guild.FindMember(playerID) is not { } member)
            return SeizerNotInThisGuild;
        if (member.Role == MASTER || LongestAway(guild) is not { } master || now - LastSeen(master.PlayerID) < inactiveTime)
            return CantSeizeGuildMaster;
        return HandOver(guild, master, member, MEMBER);
    }

    /// <summary>Replaces a master who has been away for too long, if there is a member who hasn't.</summary>
    public void ReplaceMissingMaster(Guild guild, TimeSpan inactiveTime)
    {
        if (LongestAway(guild) is { } master && now - LastSeen(master.PlayerID) >= inactiveTime
            && Successor(guild, member => now - LastSeen(member.PlayerID) < inactiveTime) is { } next)
            HandOver(guild, master, next, MEMBER);
    }

    /// <summary>Removes a member from the guild. A master can't be removed.</summary>
    public GuildErrorCode Remove(Guild guild, string byID, string playerID)
    {
        if (guild.FindMember(byID) is not { } by)
            return CallerNotInThisGuild;
        if (guild.FindMember(playerID) is not { } member)
            return TargetNotInThisGuild;
        if (by.Role == MEMBER)
            return OfficerRequired;
        if (member.Role == MASTER)
            return MasterRequired;
        Leave(guild, member);
        return None;
    }

    /// <summary>Takes a member out of the guild. If it is the only master, another member takes over first. The guild ends with its last member.</summary>
    /// <param name="isTold">Whether this is announced. False if nobody should read about the player any more.</param>
    public void Leave(Guild guild, GuildStayRow member, bool isTold = true)
    {
        if (member.Role == MASTER && guild.CountOf(MASTER) == 1 && Successor(guild) is { } next)
            Change(guild, next, MASTER, next.PlayerID);
        member.Left = Math.Max(Now, 1);
        transaction.Database.Update(member);
        guild.Members.Remove(member);
        guild.Data.m_guildPointInfos.RemoveAll(info => info.PlayerID == member.PlayerID);
        if (isTold)
            new GuildNews.MemberLeft(guild, now, member.PlayerID).Publish(transaction);
        if (guild.Members.Count == 0)
            Repository.Remove(guild);
        Refresh(member.PlayerID);
    }

    public void Dissolve(Guild guild)
    {
        while (guild.Members is [.., var last])
            Leave(guild, last);
    }

    /// <summary>Adds a player to a guild, even if it isn't open.</summary>
    public void Enter(Guild guild, string playerID, GuildMemberRole role = MEMBER)
    {
        var stay = new GuildStayRow { GuildID = guild.ID, PlayerID = playerID, Role = role, Joined = Now };
        var members = guild.Members;
        transaction.Database.Insert(stay);
        members.Add(stay);
        transaction.Database.Execute("DELETE FROM guild_requests WHERE PlayerID = ?", playerID);
        guild.Row.LastActivity = Now;
        transaction.Database.Update(guild.Row);
        new GuildNews.MemberJoined(guild, now, playerID).Publish(transaction);
        Refresh(playerID);
    }

    public void Change(Guild guild, GuildStayRow member, GuildMemberRole role, string byID)
    {
        var isPromotion = role > member.Role;
        member.Role = role;
        transaction.Database.Update(member);
        new GuildNews.RoleChanged(guild, now, member.PlayerID, byID, role, isPromotion).Publish(transaction);
    }

    private GuildErrorCode Answer(Guild guild, string playerID, GuildMembershipAction action, bool isInvitation)
    {
        // The request may have been answered before, if that response was lost.
        if (RequestsFor(guild, isInvitation).Find(request => request.PlayerID == playerID) is not { } request)
            return guild.FindMember(playerID) is not null ? AlreadyAccepted : isInvitation ? NoInvites : NoRequests;
        if (action == GuildMembershipAction.ACCEPT && guild.IsFull)
            return GuildFull;
        transaction.Database.Delete(request);
        if (action == GuildMembershipAction.ACCEPT)
            Enter(guild, request.PlayerID);
        return None;
    }

    private GuildErrorCode HandOver(Guild guild, GuildStayRow master, GuildStayRow next, GuildMemberRole after = OFFICER)
    {
        var byID = master.PlayerID;
        Change(guild, master, after, byID);
        Change(guild, next, MASTER, byID);
        return None;
    }

    /// <summary>Whether the player has joined a guild too recently to join another one.</summary>
    private bool MustWait(string playerID) =>
        Repository.LastStayOf(playerID) is { } last && last.Joined + Settings.GuildJoinCooldown * 1000 > Now;

    /// <summary>Returns the officer who has been in the guild for the longest time or, if there is none, the member who has.</summary>
    private static GuildStayRow? Successor(Guild guild, Predicate<GuildStayRow>? fits = null) => guild.Members
        .Where(member => member.Role != MASTER && (fits is null || fits(member)))
        .OrderByDescending(member => member.Role).FirstOrDefault();

    private GuildStayRow? LongestAway(Guild guild) =>
        guild.Members.Where(member => member.Role == MASTER).MinBy(master => LastSeen(master.PlayerID));

    private DateTime LastSeen(string playerID) => Handles.Find(transaction.Database, playerID) is { } handle
        ? TimeHelpers.MillisecondOffsetToDateTime(Handles.LastActivityOf(transaction, handle))
        : DateTime.UnixEpoch;

    /// <summary>Sends the new member's game a message that makes it reload the guild.</summary>
    private void WriteToNewMember(Guild guild, string playerID) => new Mailbox(transaction, playerID).Send(new Message
    {
        Attachments = [new("AcceptRequestToJoin", [new JObject { ["AcceptRequestAttachment"] = guild.ID }])],
    });

    /// <summary>Updates the guild in a real player's session, if they are part of this transaction.</summary>
    private void Refresh(string playerID)
    {
        if (transaction.FindPlayer(playerID) is { } player)
            Repository.SetGuild(player.Session);
    }
}
