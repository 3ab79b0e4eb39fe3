using static Platform.Guilds.GuildErrorCode;
using static Platform.Networking.ServiceClient;

namespace Platform.Guilds;

// Calls that change a guild, or load its members and applicants. Each returns whether it has been sent. If not, nothing is called back.
public abstract partial class GuildManager
{
    /// <summary>The result is reported by <see cref="OnGuildCreated"/>.</summary>
    /// <param name="bannerImage">A key of <see cref="BannerImageCache"/>.</param>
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

    /// <summary>Values that are null or empty aren't changed.</summary>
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
    /// <param name="handler">Receives the guild after the change.</param>
    public bool EditGuild(
        string guildID, Action<GuildErrorCode, GuildInfo?> handler, string description = "", GuildRecruitmentStatus? recruiting = null,
        string bannerImageKey = "", string motD = "", object? gameParams = null) => EditGuild(guildID, errorCode =>
        {
            if (DisplayError(errorCode))
                handler(errorCode, null);
            else
                GetGuildByID(guildID, includePublicData: true, includePrivateData: true, handler);
        }, description, recruiting, bannerImageKey, motD, gameParams);

    /// <summary>Only the guild's master and developers may do this. The result is reported by <see cref="OnGuildDeleted"/>.</summary>
    public bool DeleteGuild(string guildID) =>
        Send(nameof(DeleteGuild), new DeleteGuildRequest(guildID, LocalUserID ?? "", IsCSR: true), OnDeleteGuildSuccess,
            errorCode => OnGuildDeleted?.Invoke(errorCode, errorCode == None ? guildID : null));

    /// <summary>Invites a player to the guild. The result is reported by <see cref="OnPlayerInvited"/>.</summary>
    [PublicAPI]
    public bool InvitePlayer(string playerID, GuildNotices notices = default) =>
        Send(nameof(InvitePlayer), new GuildInviteRequest(null, playerID) { Notices = notices }, OnInvitePlayerSuccess,
            errorCode => OnPlayerInvited?.Invoke(errorCode));

    /// <summary>Joins an open guild, or applies to a closed one. A success is reported by <see cref="OnGuildJoined"/>.</summary>
    public bool RequestMembership(string guildID, GuildNotices notices = default, Action<GuildErrorCode>? handler = null) =>
        Send(nameof(RequestMembership), new RequestMembershipRequest(guildID, LocalUserID ?? "") { Notices = notices },
            response => OnRequestMembershipCallback(response, handler));

    /// <summary>Answers an invitation. The result is reported by <see cref="OnGuildJoined"/>.</summary>
    [PublicAPI]
    public bool UpdateInvite(
        string guildID, string playerID, GuildMembershipAction action, GuildMemberRole role = default, GuildNotices notices = default) =>
        Send(nameof(UpdateInvite), new UpdateInviteRequest(guildID, playerID, action, role) { Notices = notices }, OnUpdateInviteSuccess,
            errorCode => OnGuildJoined?.Invoke(errorCode));

    /// <summary>Answers a player's application.</summary>
    public bool UpdateMembershipRequest(
        string guildID, string playerID, GuildMembershipAction action, Action<GuildErrorCode>? handler, GuildMemberRole role = default,
        GuildNotices notices = default) =>
        Send("UpdateRequest", new UpdateMembershipRequestRequest(guildID, playerID, action, role) { Notices = notices },
            OnUpdateMembershipSuccess, handler);

    /// <inheritdoc cref="UpdateMembershipRequest(string, string, GuildMembershipAction, Action{GuildErrorCode}?, GuildMemberRole, GuildNotices)"/>
    /// <param name="handler">Receives the members and the remaining applications after the change.</param>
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

    /// <summary>The result is reported by <see cref="OnGuildLeft"/>.</summary>
    public bool LeaveGuild(string guildID, GuildNotices notices = default) =>
        Send(nameof(LeaveGuild), new LeaveGuildRequest(guildID, LocalUserID ?? "") { Notices = notices }, OnLeaveGuildSuccess,
            errorCode => OnGuildLeft?.Invoke(errorCode));

    /// <param name="handler">Receives the members after the change.</param>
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

    /// <summary>Makes the player the guild's master in place of one who has been away for a long time.</summary>
    [PublicAPI]
    public bool SeizeGuildMaster(string guildID, Action<GuildErrorCode>? handler, GuildNotices notices = default) =>
        Send(nameof(SeizeGuildMaster), new SeizeGuildMasterRequest(guildID, LocalUserID ?? "") { Notices = notices },
            OnSeizeGuildMasterSuccess, handler);

    /// <param name="notices">Who is notified if the service has to appoint a new master.</param>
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

    /// <summary>Gets the players who have applied to the guild. If there are none, that isn't an error.</summary>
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

    [PublicAPI]
    public bool UpdateGuildScore(string guildID, int scoreDelta, Action<GuildErrorCode>? handler) =>
        Send(nameof(UpdateGuildScore), new UpdateGuildScoreRequest(guildID, LocalUserID ?? "", scoreDelta), OnUpdateGuildScoreSuccess, handler);

    [PublicAPI]
    public bool MakeGuildDonation(int amount, Action<GuildErrorCode>? handler) => amount >= 1 && LocalGuildID is { } own
        && Send(nameof(MakeGuildDonation), new DonationToGuildRequest(own, LocalUserID ?? "", amount), OnMakeGuildDonationSuccess, handler);

    /// <summary>Returns the error code of an answer. No answer also counts as an error.</summary>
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

    /// <param name="onComplete">Always called, after <paramref name="onSuccess"/>.</param>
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

    /// <returns>False if the call can't be sent. The handler isn't called then.</returns>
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

    /// <summary>For the player's own guild, also stores the player's own entry, and the number of masters and officers.</summary>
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

    // These can be overridden if a game has more to do after a call.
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

    /// <summary>Loads the members after a change, if there is a handler for them.</summary>
    /// <param name="changed">The result of the change.</param>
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
