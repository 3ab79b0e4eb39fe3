using static Platform.Guilds.GuildErrorCode;
using static Platform.Networking.ServiceClient;

namespace Platform.Guilds;

// What changes a guild. Each call returns whether it is on its way: if not, nobody is called back.
public abstract partial class GuildManager
{
    /// <summary><see cref="OnGuildCreated"/> tells how it went.</summary>
    /// <param name="bannerImage">The key of one of <see cref="BannerImageCache"/>.</param>
    public bool CreateGuild(
        string name, string description, string bannerImage, string motD, GuildRecruitmentStatus recruiting, string publicData = "{}",
        string privateData = "{}") => Send(nameof(CreateGuild), new CreateGuildRequest
        {
            Name = name,
            Description = description,
            BannerImage = bannerImage,
            MotD = motD,
            Recruiting = recruiting,
            PublicData = publicData,
            PrivateData = privateData,
        }, OnGuildCreateResponse);

    /// <summary>What is null or empty stays as it is.</summary>
    public bool EditGuild(
        string guildID, Action<GuildErrorCode>? handler, string description = "", GuildRecruitmentStatus? recruiting = null,
        string bannerImageKey = "", string motD = "", object? gameParams = null) => Send(nameof(EditGuild), new EditGuildRequest
        {
            GuildID = guildID,
            PlayerID = LocalUserID ?? "",
            Banner = bannerImageKey,
            Description = description,
            Recruiting = recruiting,
            MotD = motD,
            GameParams = gameParams,
        }, OnEditGuildSuccess, handler);

    /// <inheritdoc cref="EditGuild(string, Action{GuildErrorCode}?, string, GuildRecruitmentStatus?, string, string, object?)"/>
    /// <param name="handler">Gets the guild as it is afterwards.</param>
    public bool EditGuild(
        string guildID, Action<GuildErrorCode, GuildInfo?> handler, string description = "", GuildRecruitmentStatus? recruiting = null,
        string bannerImageKey = "", string motD = "", object? gameParams = null) => EditGuild(guildID, errorCode =>
        {
            if (DisplayError(errorCode))
                handler(errorCode, null);
            else
                GetGuildByID(guildID, includePublicData: true, includePrivateData: true, handler);
        }, description, recruiting, bannerImageKey, motD, gameParams);

    /// <summary>Only a guild's master may. <see cref="OnGuildDeleted"/> tells how it went.</summary>
    public bool DeleteGuild(string guildID) =>
        Send(nameof(DeleteGuild), new DeleteGuildRequest(guildID, LocalUserID ?? "", IsCSR: true), OnDeleteGuildSuccess,
            errorCode => OnGuildDeleted?.Invoke(errorCode, errorCode == None ? guildID : null));

    /// <summary>Asks a player into the guild. <see cref="OnPlayerInvited"/> tells how it went.</summary>
    public bool InvitePlayer(string playerID, GuildNotices notices = default) =>
        Send(nameof(InvitePlayer), new GuildInviteRequest(null, playerID) { Notices = notices }, OnInvitePlayerSuccess,
            errorCode => OnPlayerInvited?.Invoke(errorCode));

    /// <summary>Joins an open guild, or asks a closed one to let the player in. <see cref="OnGuildJoined"/> tells of a success.</summary>
    public bool RequestMembership(string guildID, GuildNotices notices = default, Action<GuildErrorCode>? handler = null) =>
        Send(nameof(RequestMembership), new RequestMembershipRequest(guildID, LocalUserID ?? "") { Notices = notices },
            response => OnRequestMembershipCallback(response, handler));

    /// <summary>Answers an invitation. <see cref="OnGuildJoined"/> tells how it went.</summary>
    public bool UpdateInvite(
        string guildID, string playerID, GuildMembershipAction action, GuildMemberRole role = default, GuildNotices notices = default) =>
        Send(nameof(UpdateInvite), new UpdateInviteRequest(guildID, playerID, action, role) { Notices = notices }, OnUpdateInviteSuccess,
            errorCode => OnGuildJoined?.Invoke(errorCode));

    /// <summary>Answers somebody who wants to join.</summary>
    public bool UpdateMembershipRequest(
        string guildID, string playerID, GuildMembershipAction action, Action<GuildErrorCode>? handler, GuildMemberRole role = default,
        GuildNotices notices = default) =>
        Send("UpdateRequest", new UpdateMembershipRequestRequest(guildID, playerID, action, role) { Notices = notices },
            OnUpdateMembershipSuccess, handler);

    /// <inheritdoc cref="UpdateMembershipRequest(string, string, GuildMembershipAction, Action{GuildErrorCode}?, GuildMemberRole, GuildNotices)"/>
    /// <param name="handler">Gets the members and the other requests as they are afterwards.</param>
    public bool UpdateMembershipRequest(
        string guildID, string playerID, GuildMembershipAction action,
        Action<GuildErrorCode, List<GuildMemberInfo>?, List<GuildPendingJoinInfo>?> handler, GuildMemberRole role = default,
        GuildNotices notices = default) => UpdateMembershipRequest(guildID, playerID, action, errorCode =>
        {
            if (DisplayError(errorCode))
                handler(errorCode, null, null);
            else
                FetchAll(guildID, handler);
        }, role, notices);

    /// <summary><see cref="OnGuildLeft"/> tells how it went.</summary>
    public bool LeaveGuild(string guildID, GuildNotices notices = default) =>
        Send(nameof(LeaveGuild), new LeaveGuildRequest(guildID, LocalUserID ?? "") { Notices = notices }, OnLeaveGuildSuccess,
            errorCode => OnGuildLeft?.Invoke(errorCode));

    /// <param name="handler">Gets the members as they are afterwards.</param>
    public bool RemoveGuildMember(
        string guildID, string playerID, GuildNotices notices = default, bool deleteRequests = false, bool isCSR = false,
        Action<GuildErrorCode, List<GuildMemberInfo>?>? handler = null) =>
        Send("RemoveMember", new RemoveGuildMemberRequest(guildID, playerID, LocalUserID ?? "", deleteRequests, isCSR) { Notices = notices },
            OnRemoveGuildMemberSuccess, errorCode =>
            {
                OnGuildMemberRemoved?.Invoke(errorCode);
                FetchMembers(guildID, errorCode, handler);
            });

    public bool SetGuildMemberRole(
        string guildID, string playerID, GuildMemberRole role, Action<GuildErrorCode>? handler, GuildNotices notices = default) =>
        Send(nameof(SetGuildMemberRole), new SetGuildMemberRoleRequest(LocalUserID ?? "", playerID, guildID, role) { Notices = notices },
            OnSetGuildMemberRoleSuccess, handler);

    /// <summary>Takes the place of a master who hasn't been seen for long.</summary>
    public bool SeizeGuildMaster(string guildID, Action<GuildErrorCode>? handler, GuildNotices notices = default) =>
        Send(nameof(SeizeGuildMaster), new SeizeGuildMasterRequest(guildID, LocalUserID ?? "") { Notices = notices },
            OnSeizeGuildMasterSuccess, handler);

    /// <param name="notices">Who is told if the service has to name a new master.</param>
    public bool GetMembers(GuildInfo? guild, Action<GuildErrorCode, List<GuildMemberInfo>?>? handler, GuildNotices notices = default) =>
        guild is not null && Send("GetGuildMembers", new GetGuildMembersRequest(guild.GuildID, notices), response =>
        {
            if (GetErrorCode(response) is not None and var errorCode)
            {
                handler?.Invoke(errorCode, null);
            }
            else if (ClientAPI.ValidateResponse<GetGuildMembersResponse>(response) is { } answer)
            {
                OnGetGuildMembersSuccess(answer, guild);
                handler?.Invoke(None, answer.Members);
            }
            else
            {
                handler?.Invoke(ServerResponseCorrupt, null);
            }
        });

    /// <inheritdoc cref="GetGuildRequests(string, Action{GuildErrorCode, List{GuildPendingJoinInfo}?}?)"/>
    public bool GetGuildRequests(Action<GuildErrorCode, List<GuildPendingJoinInfo>?>? handler) =>
        LocalGuildID is { } own && GetGuildRequests(own, handler);

    /// <summary>Who waits to be let in. That there is nobody is no failure.</summary>
    public bool GetGuildRequests(string guildID, Action<GuildErrorCode, List<GuildPendingJoinInfo>?>? handler) =>
        Send(nameof(GetGuildRequests), new GetGuildRequestsRequest(guildID), response =>
        {
            if (GetErrorCode(response) is not (None or NoRequests) and var errorCode)
            {
                handler?.Invoke(errorCode, null);
            }
            else if (ClientAPI.ValidateResponse<GetGuildRequestsResponse>(response) is { } answer)
            {
                OnGetGuildRequestsSuccess(answer);
                handler?.Invoke(None, answer.PendingJoinInfos);
                OnPendingRequestsRemaining?.Invoke(answer.PendingJoinInfos?.Count ?? 0);
            }
            else
            {
                handler?.Invoke(ServerResponseCorrupt, null);
            }
        });

    public bool UpdateGuildScore(string guildID, int scoreDelta, Action<GuildErrorCode>? handler) =>
        Send(nameof(UpdateGuildScore), new UpdateGuildScoreRequest(guildID, LocalUserID ?? "", scoreDelta), OnUpdateGuildScoreSuccess, handler);

    public bool MakeGuildDonation(int amount, Action<GuildErrorCode>? handler) => amount >= 1 && LocalGuildID is { } own
        && Send(nameof(MakeGuildDonation), new DonationToGuildRequest(own, LocalUserID ?? "", amount), OnMakeGuildDonationSuccess, handler);

    /// <summary>How an answer has ended; no answer is an error as well.</summary>
    public static GuildErrorCode GetErrorCode(ServiceResponse? response)
    {
        if (GuildSystemDisabled)
            return SystemDisabled;
        var errorCode = response switch
        {
            null => ServerResponseNull,
            { StatusCode: WebResponseCodes.INVALID_SERVICE } => SystemDisabled,
            _ => ClientAPI.ValidateResponse<GuildBaseResponse>(response)?.ErrorCode ?? ServerResponseCorrupt,
        };
        if (errorCode == SystemDisabled)
            StartGuildDisabledTimer();
        return errorCode;
    }

    /// <param name="onComplete">Hears in any case, after <paramref name="onSuccess"/>.</param>
    protected void HandleResponse(ServiceResponse? response, Action<GuildBaseResponse>? onSuccess, Action<GuildErrorCode>? onComplete)
    {
        var errorCode = GetErrorCode(response);
        if (!DisplayError(errorCode))
        {
            if (response?.Get<GuildBaseResponse>() is not { } answer)
            {
                onComplete?.Invoke(ServerResponseNull);
                return;
            }
            onSuccess?.Invoke(answer);
        }
        onComplete?.Invoke(errorCode);
    }

    /// <returns>False: it can't be sent, and the handler isn't called.</returns>
    protected virtual bool SendCGSRequest(string call, Dictionary<string, object?> form, Action<ServiceResponse?> handler)
    {
        if (!GuildSystemDisabled)
            return Request(API + call, form, handler);
        Runnable.Run(AnswerNothing(handler), RUNNABLE_NAME);
        return true;
    }

    protected virtual void OnGuildCreateResponse(ServiceResponse? response)
    {
        var errorCode = GetErrorCode(response);
        if (DisplayError(errorCode))
        {
            OnGuildCreated?.Invoke(errorCode, null);
        }
        else if (response?.Get<CreateGuildResponse>() is { } answer)
        {
            OnGuildCreateSuccess(answer);
            OnGuildCreated?.Invoke(errorCode, answer.Guild);
        }
        else
        {
            OnGuildCreated?.Invoke(ServerResponseNull, null);
        }
    }

    protected virtual void OnGuildCreateSuccess(CreateGuildResponse answer) => SetLocalGuildInfo(answer.Guild);

    protected virtual void OnRequestMembershipCallback(ServiceResponse? response, Action<GuildErrorCode>? handler)
    {
        var errorCode = GetErrorCode(response);
        handler?.Invoke(errorCode);
        if (!DisplayError(errorCode))
            OnGuildJoined?.Invoke(errorCode);
    }

    /// <summary>Of the player's own guild it is remembered what the player is in it, and how many lead it.</summary>
    protected virtual void OnGetGuildMembersSuccess(GetGuildMembersResponse answer, GuildInfo guild)
    {
        if (guild.GuildID != LocalGuildID)
            return;
        var members = answer.Members.OfType<GuildMemberInfo>().ToList();
        if (LocalUserID is { Length: > 0 } own && members.FindLast(member => member.PlayerID == own) is { } player)
            SetLocalPlayerInfo(player);
        SetRoleData(members.Count(member => member.Role == GuildMemberRole.MASTER), members.Count(member => member.Role == GuildMemberRole.OFFICER));
    }

    protected virtual void OnLeaveGuildSuccess(GuildBaseResponse answer) => SetLocalGuildInfo(null);

    // For a game that has more to do after a call.
    protected virtual void OnDeleteGuildSuccess(GuildBaseResponse answer) { }
    protected virtual void OnAddGuildMemberSuccess(GuildBaseResponse answer) { }
    protected virtual void OnRemoveGuildMemberSuccess(GuildBaseResponse answer) { }
    protected virtual void OnSetGuildMemberRoleSuccess(GuildBaseResponse answer) { }
    protected virtual void OnSeizeGuildMasterSuccess(GuildBaseResponse answer) { }
    protected virtual void OnEditGuildSuccess(GuildBaseResponse answer) { }
    protected virtual void OnInvitePlayerSuccess(GuildBaseResponse answer) { }
    protected virtual void OnUpdateInviteSuccess(GuildBaseResponse answer) { }
    protected virtual void OnGetGuildRequestsSuccess(GetGuildRequestsResponse answer) { }
    protected virtual void OnUpdateMembershipSuccess(GuildBaseResponse answer) { }
    protected virtual void OnUpdateGuildScoreSuccess(GuildBaseResponse answer) { }
    protected virtual void OnMakeGuildDonationSuccess(GuildBaseResponse answer) { }

    private static IEnumerator AnswerNothing(Action<ServiceResponse?> handler)
    {
        yield return null;
        handler(null);
    }

    private bool Send(string call, object? message, Action<ServiceResponse?> handler) =>
        SendCGSRequest(call, new() { [ServiceRoutes.MESSAGE_FIELD] = message }, handler);

    private bool Send(string call, object message, Action<GuildBaseResponse> onSuccess, Action<GuildErrorCode>? onComplete) =>
        Send(call, message, response => HandleResponse(response, onSuccess, onComplete));

    /// <summary>For who wants the list after a change.</summary>
    /// <param name="changed">How the change has ended.</param>
    private void FetchMembers(string guildID, GuildErrorCode changed, Action<GuildErrorCode, List<GuildMemberInfo>?>? handler)
    {
        if (handler is null)
            return;
        if (DisplayError(changed))
        {
            handler(changed, null);
            return;
        }
        GetGuildByID(guildID, includePublicData: true, includePrivateData: true, (errorCode, guild) =>
        {
            if (!GetMembers(guild, handler))
                handler(errorCode == None ? ServerResponseNull : errorCode, null);
        });
    }

    private void FetchAll(string guildID, Action<GuildErrorCode, List<GuildMemberInfo>?, List<GuildPendingJoinInfo>?> handler) =>
        FetchMembers(guildID, None, (membersCode, members) =>
        {
            if (!GetGuildRequests((requestsCode, requests) => handler(membersCode == None ? requestsCode : membersCode, members, requests)))
                handler(membersCode == None ? CallerNotInAnyGuild : membersCode, members, null);
        });
}
