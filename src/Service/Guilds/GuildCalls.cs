using Platform.Guilds;
using static Platform.Guilds.GuildErrorCode;
using static Platform.Guilds.GuildMemberRole;

namespace MORV.Service;

/// <summary>What players can do with guilds. The caller is always the logged-in player, whatever the request says.</summary>
[Api(GUILD_API)]
internal sealed class GuildCalls(Call call)
{
    private readonly GuildRepository m_repository = GuildSimulation.BringUpToDate(call.Transaction);
    private readonly GuildRules m_rules = new(call.Transaction, call.UtcNow);

    private string Me => call.PlayerID;
    private GuildSettings Settings => m_repository.Settings;

    public GuildSettingsResponse GetGuildSettings() => new()
    {
        MaxNumInvites = Settings.MaxInvites,
        MaxNumOfficers = Settings.MaxOfficers,
        MaxNumMasters = Settings.MaxMasters,
        MaxGuildMembership = m_repository.Levels?.GetCostForIndexOrLast(int.MaxValue)?.MaxMembers ?? 0,
        CreateGuildCurrencyType = Settings.CreateGuildCost?.ID ?? "",
        CreateGuildCurrencyAmount = Settings.CreateGuildCost?.Amount ?? 0,
    };

    public MORVCreateGuildResponse CreateGuild(CreateGuildRequest asked)
    {
        Refusal.Unless(m_repository.Of(Me) is null, CreateAlreadyInGuild);
        Refusal.Unless(Settings.GuildsUnlocked(call.Session) && Passes(Settings.CreateGuildRequirements), PlayerCouldNotCreateGuild);
        var texts = new GuildTexts(call.Transaction);
        var row = new GuildRow
        {
            Name = texts.CheckName(asked.Name),
            Description = texts.Check(asked.Description, Settings.MaxMOTDLength, DescriptionTooLong, InvalidGuildDescription),
            BannerTID = texts.CheckBanner(asked.BannerImage),
            MotD = texts.Check(asked.MotD, Settings.MaxMOTDLength, MessageTooLong, InvalidGuildMotD),
            Recruiting = Enum.IsDefined(asked.Recruiting) ? asked.Recruiting : default,
        };
        Charge(Settings.CreateGuildCost, AccountingHelpers.CREATE_GUILD_PURCHASE);
        var guild = m_rules.Found(Me, row);
        BeginGoals();
        return new() { Guild = guild.Describe(withPrivateData: true) };
    }

    public GuildBaseResponse EditGuild(EditGuildRequest asked)
    {
        var guild = RequireRole(OFFICER, asked.GuildID);
        var texts = new GuildTexts(call.Transaction);
        var row = guild.Row;
        if (asked.Banner is { Length: > 0 })
            row.BannerTID = texts.CheckBanner(asked.Banner);
        if (asked.Description is { Length: > 0 })
            row.Description = texts.Check(asked.Description, Settings.MaxMOTDLength, DescriptionTooLong, InvalidGuildDescription);
        if (asked.MotD is { Length: > 0 })
            row.MotD = texts.Check(asked.MotD, Settings.MaxMOTDLength, MessageTooLong, InvalidGuildMotD);
        if (asked.Recruiting is { } recruiting)
        {
            Refusal.Unless(Enum.IsDefined(recruiting), ClientRequestEmpty);
            row.Recruiting = recruiting;
        }
        m_repository.Update(guild);
        return new();
    }

    public RenameGuildResponse RenameGuild(RenameGuildRequest asked)
    {
        var guild = RequireRole(MASTER, asked.GuildID);
        var name = new GuildTexts(call.Transaction).CheckName(asked.GuildName, guild);
        if (name != guild.Row.Name)
        {
            guild.Row.Name = name;
            Charge(Settings.RenameGuildCost, AccountingHelpers.RENAME_GUILD);
            m_repository.Update(guild);
            new GuildNews.Renamed(guild, call.UtcNow).Publish(call.Transaction);
        }
        return new() { UpdatedGuildInfo = guild.Describe(withPrivateData: true) };
    }

    public MORVRequestMembershipResponse RequestMembership(RequestMembershipRequest asked)
    {
        // A developer's test accounts have no progress, so they couldn't meet the requirements.
        if (!call.IsDeveloper)
            RefuseWhoCantJoin();
        var guild = Find(asked.GuildID);
        RefuseUnlessNone(m_rules.Ask(guild, Me));
        if (guild.FindMember(Me) is not null)
            NotifyMemberJoined(guild, Me, asked);
        else if (asked.SendMailToOfficers)
            GuildMailer.NotifyRequest(call.Transaction, guild, Me);
        BeginGoals();
        return new();
    }

    public GuildBaseResponse UpdateRequest(UpdateMembershipRequestRequest asked)
    {
        var guild = Find(asked.GuildID);
        RefuseUnlessNone(m_rules.AnswerRequest(guild, Me, asked.PlayerID, asked.Action));
        if (asked.Action == GuildMembershipAction.ACCEPT)
            NotifyMemberJoined(guild, asked.PlayerID, asked);
        return new();
    }

    public GuildBaseResponse UpdateInvite(UpdateInviteRequest asked)
    {
        var guild = Find(asked.GuildID);
        if (asked.Action == GuildMembershipAction.ACCEPT)
            RefuseWhoCantJoin();
        RefuseUnlessNone(m_rules.AnswerInvitation(guild, Me, asked.Action));
        if (asked.Action == GuildMembershipAction.ACCEPT)
            NotifyMemberJoined(guild, Me, asked);
        return new();
    }

    public GuildBaseResponse InvitePlayer(GuildInviteRequest asked) => AnswerWith(m_rules.Invite(Own(), Me, asked.PlayerID));

    public GetGuildMembersResponse GetGuildMembers(GetGuildMembersRequest asked)
    {
        var answer = new GetGuildMembersResponse();
        foreach (var member in Find(asked.GuildID).Members)
        {
            if (Handles.Find(call.Database, member.PlayerID) is { } handle)
            {
                answer.Members.Add(new()
                {
                    PlayerID = handle.PlayerID,
                    PlayerHandle = handle.Name,
                    WasAutoGenerated = handle.WasAutoGenerated,
                    LastActivityTime = Handles.LastActivityOf(call.Transaction, handle),
                    Role = member.Role,
                });
            }
        }
        return answer;
    }

    public GetGuildRequestsResponse GetGuildRequests(GetGuildRequestsRequest asked)
    {
        var answer = new GetGuildRequestsResponse();
        foreach (var request in m_rules.RequestsFor(RequireRole(OFFICER, asked.GuildID)))
        {
            if (Handles.Find(call.Database, request.PlayerID) is { } handle)
                answer.PendingJoinInfos.Add(GuildLookUps.Describe(call.Transaction, handle));
        }
        return answer;
    }

    public GuildBaseResponse SetGuildMemberRole(SetGuildMemberRoleRequest asked) =>
        AnswerWith(m_rules.SetRole(Find(asked.GuildID), Me, asked.TargetPlayerID, asked.Role));

    public GuildBaseResponse SeizeGuildMaster(SeizeGuildMasterRequest asked) =>
        AnswerWith(m_rules.Seize(Find(asked.GuildID), Me, GuildSimulation.SeizeTimes(call.Transaction).Inactive));

    /// <summary>Removes a member. Developers can remove anybody.</summary>
    public GuildBaseResponse RemoveMember(RemoveGuildMemberRequest asked)
    {
        var guild = Find(asked.GuildID);
        if (call.IsDeveloper && asked.IsCSR)
            m_rules.Leave(guild, guild.FindMember(asked.ToRemovePlayerID) ?? throw new Refusal(TargetNotInThisGuild));
        else
            RefuseUnlessNone(m_rules.Remove(guild, Me, asked.ToRemovePlayerID));
        NotifyMemberLeft(guild, asked.ToRemovePlayerID, asked);
        return new();
    }

    public GuildBaseResponse LeaveGuild(LeaveGuildRequest asked)
    {
        var guild = RequireRole(MEMBER, asked.GuildID);
        m_rules.Leave(guild, guild.FindMember(Me)!);
        NotifyMemberLeft(guild, Me, asked);
        return new();
    }

    /// <summary>Dissolves a guild. Developers can dissolve any guild, players only their own.</summary>
    public GuildBaseResponse DeleteGuild(DeleteGuildRequest asked)
    {
        m_rules.Dissolve(call.IsDeveloper && asked.IsCSR ? Find(asked.GuildID) : RequireRole(MASTER, asked.GuildID));
        return new();
    }

    public MORVGuildDonationResponse MakeGuildDonation(DonationToGuildRequest asked)
    {
        var guild = RequireRole(MEMBER, asked.m_guildID);
        Refusal.Unless(asked.m_amount > 0, NegativeResourceAmount);
        Refusal.IfError(call.Changes.Charge([new(AccountingHelpers.GOLD_CURRENCY, asked.m_amount)], AccountingHelpers.GUILD_DONATION));
        var member = guild.FindMember(Me)!;
        member.Donated = int.CreateSaturating((long)member.Donated + asked.m_amount);
        call.Database.Update(member);
        new GuildNews.Donated(guild, call.UtcNow, Me, asked.m_amount).Publish(call.Transaction);
        return new();
    }

    /// <summary>Starts the guild's goals for a player who has just joined. Goals that have already begun aren't reset.</summary>
    public InventoryModifyingResponseMessage ResetGuildGoals(GuildMessageRequest asked)
    {
        Refusal.Unless(call.Session.Identity.GuildID == asked.GuildID && asked.GuildID is { Length: > 0 }, PlayerDataResponseStatus.GuildError);
        BeginGoals();
        return new();
    }

    private static GuildBaseResponse AnswerWith(GuildErrorCode errorCode)
    {
        RefuseUnlessNone(errorCode);
        return new();
    }

    private static void RefuseUnlessNone(GuildErrorCode errorCode) => Refusal.Unless(errorCode == None, errorCode);

    private void RefuseWhoCantJoin() =>
        Refusal.Unless(Settings.GuildsUnlocked(call.Session) && Passes(Settings.JoinGuildRequirements), GuildDisabled);

    private Guild Find(string? guildID) => m_repository.Find(guildID) ?? throw new Refusal(UnknownGuild);

    private Guild Own() => m_repository.Of(Me) ?? throw new Refusal(CallerNotInAnyGuild);

    /// <summary>Returns the caller's guild. Refuses the call unless they have at least this role.</summary>
    private Guild RequireRole(GuildMemberRole role, string? guildID)
    {
        var guild = Own();
        Refusal.Unless(guild.ID == guildID, CallerNotInThisGuild);
        Refusal.Unless(guild.FindMember(Me)!.Role >= role, role == MASTER ? MasterRequired : OfficerRequired);
        return guild;
    }

    private void NotifyMemberJoined(Guild guild, string playerID, NotifyingGuildRequest asked) => GuildMailer.Notify(
        call.Transaction, guild, playerID, Me, asked.SendMailToMembers, asked.SendMailToOfficers,
        (mailbox, name) => mailbox.NotifyMemberJoined(name));

    private void NotifyMemberLeft(Guild guild, string playerID, NotifyingGuildRequest asked) => GuildMailer.Notify(
        call.Transaction, guild, playerID, Me, asked.SendMailToMembers, asked.SendMailToOfficers,
        (mailbox, name) => mailbox.NotifyMemberLeft(name));

    private bool Passes(int requirementsTID) => RequirementsHelper.TestRequirement(requirementsTID, new EventParticipant(call.Session));

    private void Charge(CurrencyAmount? cost, string source) => Refusal.IfError(call.Changes.Charge([cost], source));

    private void BeginGoals() => new GoalUpdater(call.Changes).Update();
}

/// <summary>Requests that the game sends regularly.</summary>
[Polls]
internal sealed class GuildPolls(Call call)
{
    /// <summary>The guild's activity points are reset at the start of each week.</summary>
    public CheckForActivityPointResetResponse CheckForActivityPointReset(CheckForActivityPointResetRequestMessage asked)
    {
        var guild = GuildSimulation.BringUpToDate(call.Transaction).Of(call.PlayerID) ?? throw new Refusal(CallerNotInAnyGuild);
        return new() { UpdatedGuildInfo = guild.Data };
    }
}
