using Platform.Guilds;

namespace MORV.Client;

// Commands for the members of a guild and those who want to join.
public sealed partial class CSRCommands
{
    private const int MOST_USERS_TO_APPLY = 30;

    private static GuildNotices Notices(bool mailToMembers, bool mailToOfficers, bool chatToMembers, bool chatToOfficers) =>
        (mailToMembers ? GuildNotices.MailToMembers : 0) | (mailToOfficers ? GuildNotices.MailToOfficers : 0)
        | (chatToMembers ? GuildNotices.ChatToMembers : 0) | (chatToOfficers ? GuildNotices.ChatToOfficers : 0);

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Forces you to leave from your currently assigned guild.")]
    private void LeaveGuild(
        [CSRParameterBool] bool sendMailToMembers = false, [CSRParameterBool] bool sendMailToOfficers = false,
        [CSRParameterBool] bool sendChatToMemberChannel = false, [CSRParameterBool] bool sendChatToOfficerChannel = false)
    {
        var guilds = Guilds;
        var notices = Notices(sendMailToMembers, sendMailToOfficers, sendChatToMemberChannel, sendChatToOfficerChannel);
        guilds?.GetPlayerGuild((errorCode, guild) =>
        {
            if (errorCode == GuildErrorCode.None && guild is not null && !guilds.LeaveGuild(guild.GuildID, notices))
                CSR.SubSys.Error("Could not send CSG request to leave guild.");
        });
    }

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Lists members enrolled in the guild.")]
    private void ListGuildMembers([CSRParameterOption(typeof(CSRCommands), nameof(GetLocalAndAllGuilds))] GuildInfo? guildInfo = null) =>
        OnGuild(guildInfo, (guilds, guild) =>
        {
            var isSent = guilds.GetMembers(guild, (_, members) =>
            {
                CSR.SubSys.Status($"Retrieved {members?.Count ?? 0} members.");
                members?.ForEach(member =>
                    CSR.SubSys.Status($"PlayerID: {member.PlayerID} | Player: {member.PlayerHandle} | Role: {member.Role}"));
            });
            if (!isSent)
                CSR.SubSys.Error("Could not send GetMembers request.");
        });

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Adds the player to a guild")]
    private void AddGuildMember(
        [CSRParameterEnum(typeof(GuildMemberRole))] GuildMemberRole memberRole = GuildMemberRole.MEMBER,
        [CSRParameterText] string localUserID = "",
        [CSRParameterOption(typeof(CSRCommands), nameof(GetLocalAndAllGuilds))] GuildInfo? guildInfo = null) =>
        OnGuild(guildInfo, (guilds, guild) =>
        {
            if (!guilds.AddGuildMember(guild.GuildID, localUserID, isCSR: true, memberRole, GuildNotices.All, TellMemberCount("adding")))
                CSR.SubSys.Error("Could not send CSG request to add guild member.");
        });

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Removes the player from the specified guild.")]
    private void RemoveGuildMember(
        [CSRParameterOption(typeof(CSRCommands), nameof(GetLocalAndAllGuilds))] GuildInfo? guildInfo = null,
        [CSRParameterText] string localUserID = "") =>
        OnGuild(guildInfo, (guilds, guild) =>
        {
            if (!guilds.RemoveGuildMember(
                guild.GuildID, localUserID, GuildNotices.All, deleteRequests: true, isCSR: true, TellMemberCount("removing")))
                CSR.SubSys.Error("Could not send CSG request to remove guild member.");
        });

    private static Action<GuildErrorCode, List<GuildMemberInfo>?> TellMemberCount(string change) => (errorCode, members) =>
    {
        if (errorCode == GuildErrorCode.None && members is { Count: > 0 })
            CSR.SubSys.Status($"New guild member count: {members.Count}");
        else
            CSR.SubSys.Error($"Could not retrieve guild member list after {change} guild member.");
    };

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Updates a membership request for the specified guild.")]
    private void UpdateMembershipRequest(
        [CSRParameterOption(typeof(CSRCommands), nameof(GetLocalAndAllGuilds))] GuildInfo? guildInfo = null,
        [CSRParameterText] string localUserID = "",
        [CSRParameterEnum(typeof(GuildMembershipAction))] GuildMembershipAction membershipAction = GuildMembershipAction.ACCEPT,
        [CSRParameterEnum(typeof(GuildMemberRole))] GuildMemberRole role = GuildMemberRole.MEMBER,
        [CSRParameterBool] bool sendMailToMembers = true, [CSRParameterBool] bool sendMailToOfficers = true,
        [CSRParameterBool] bool sendChatToMemberChannel = true, [CSRParameterBool] bool sendChatToOfficerChannel = true) =>
        OnGuild(guildInfo, (guilds, guild) =>
        {
            var isSent = guilds.UpdateMembershipRequest(guild.GuildID, localUserID, membershipAction, (errorCode, members, requests) =>
            {
                if (errorCode != GuildErrorCode.None)
                    CSR.SubSys.Error($"UpdateMembership request failed: {errorCode}");
                else
                    CSR.SubSys.Status($"UpdateMembership Successful. Updated member count: {members?.Count ?? 0}"
                        + $" | Updated request list: {requests?.Count ?? 0}");
            }, role, Notices(sendMailToMembers, sendMailToOfficers, sendChatToMemberChannel, sendChatToOfficerChannel));
            if (!isSent)
                CSR.SubSys.Error("Sent request failed.");
        });

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Sends a request to join the specified guild.")]
    private void RequestMembership(
        [CSRParameterOption(typeof(CSRCommands), nameof(GetLocalAndAllGuilds))] GuildInfo? guildInfo = null,
        [CSRParameterBool] bool sendMailToMembers = true, [CSRParameterBool] bool sendMailToOfficers = true,
        [CSRParameterBool] bool sendChatToMemberChannel = true, [CSRParameterBool] bool sendChatToOfficerChannel = true) =>
        OnGuild(guildInfo, (guilds, guild) => AskToJoin(
            guilds, guild, Notices(sendMailToMembers, sendMailToOfficers, sendChatToMemberChannel, sendChatToOfficerChannel)));

    /// <returns>False if the request couldn't be sent. <paramref name="onAnswer"/> isn't called then.</returns>
    private static bool AskToJoin(MORVGuildManager guilds, GuildInfo guild, GuildNotices notices, Action? onAnswer = null)
    {
        var isSent = guilds.RequestMembership(guild.GuildID, notices, errorCode =>
        {
            if (errorCode == GuildErrorCode.None)
                CSR.SubSys.Status("Member added");
            onAnswer?.Invoke();
        });
        if (isSent)
            CSR.SubSys.Status("Successfully sent request.");
        else
            CSR.SubSys.Error("Could not send request for membership.");
        return isSent;
    }

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Lists the player infos of those attempting to join the guild.")]
    private void ListGuildJoinRequests() => Guilds?.GetGuildRequests((_, requests) =>
    {
        CSR.SubSys.Status($"join requests: {requests?.Count ?? 0}");
        requests?.ForEach(request => CSR.SubSys.Status($"pending: {request.PlayerHandle}"));
    });

    [CSRCommand(m_category = GUILD, m_docsURL = DOC_URL, m_description = "Changes CID to join a guild / request membership")]
    private void FillGuild(
        [CSRParameterOption(typeof(CSRCommands), nameof(GetLocalAndAllGuilds))] GuildInfo? guildInfo = null,
        [CSRParameterIntRange(1, MOST_USERS_TO_APPLY)] int uniqueUsersToApply = 5)
    {
        if (Guilds is null)
            return;
        Runnable.Cancel(nameof(FillGuildWithMembers));
        Runnable.Run(FillGuildWithMembers(guildInfo, Math.Min(uniqueUsersToApply, MOST_USERS_TO_APPLY)), nameof(FillGuildWithMembers));
    }

    /// <summary>Logs in as one new player after another, each of whom asks to join. Then returns to the developer's own account.</summary>
    private static IEnumerator FillGuildWithMembers(GuildInfo? guildInfo, int uniqueUsersToApply)
    {
        for (var user = 0; guildInfo is not null && user < uniqueUsersToApply; user++)
        {
            var formerCID = LoginIDs.CID;
            yield return LoginClient.Instance.GenerateCID();
            if (LoginIDs.CID == formerCID)
                break;

            // Wait for the answer, because the next login would cancel the request.
            var isAnswered = false;
            if (AskToJoin(MORVGuildManager.Instance, guildInfo, GuildNotices.All, () => isAnswered = true))
                yield return Wait.Until(() => isAnswered);
        }
        yield return LoginClient.Instance.ReturnToOwner();
    }
}
