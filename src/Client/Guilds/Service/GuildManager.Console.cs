namespace Platform.Guilds;

// Calls for developers. The service only answers them if it was started with its developer switch.
public abstract partial class GuildManager
{
    /// <summary>Adds a player to a guild without asking anybody.</summary>
    public bool AddGuildMember(
        string guildID, string playerID, bool isCSR = true, GuildMemberRole role = default, GuildNotices notices = default,
        Action<GuildErrorCode, List<GuildMemberInfo>?>? handler = null) =>
        Send("AddMember", new AddGuildMemberRequest(guildID, playerID, role, isCSR) { Notices = notices }, OnAddGuildMemberSuccess, errorCode =>
        {
            OnGuildMemberAdded?.Invoke(errorCode);
            FetchMembers(guildID, errorCode, handler);
        });

    public bool CSREditGuildMember(
        string guildID, string requestingPlayerID, string targetPlayerID, GuildMemberRole role, Action<GuildErrorCode>? handler,
        bool isCSR = true, GuildNotices notices = default) =>
        Send("CSREditMember", new EditGuildMemberRequest(isCSR, guildID, requestingPlayerID, targetPlayerID, role) { Notices = notices },
            OnCSREditGuildMemberSuccess, handler);

    /// <param name="handler">Receives the members after the change.</param>
    [PublicAPI]
    public bool CSREditGuildMember(
        string guildID, string requestingPlayerID, string targetPlayerID, GuildMemberRole role,
        Action<GuildErrorCode, List<GuildMemberInfo>?> handler, bool isCSR = true, GuildNotices notices = default) =>
        CSREditGuildMember(guildID, requestingPlayerID, targetPlayerID, role, errorCode => FetchMembers(guildID, errorCode, handler), isCSR, notices);

    /// <param name="updatedProperties">The new values, by their names in the JSON of <see cref="GuildInfo"/>.</param>
    [PublicAPI]
    public bool CSREditGuild(
        string guildID, Dictionary<string, string> updatedProperties, Action<GuildErrorCode>? handler, GuildNotices notices = default) =>
        Send(nameof(CSREditGuild), new EditGuildInternalRequest(guildID, updatedProperties) { Notices = notices }, OnCSREditGuildSuccess, handler);

    /// <param name="inactiveTime">How long a master must have been away before another member may take their place.</param>
    /// <param name="removeLeaderTime">How long a master must have been away before the service appoints a new one by itself.</param>
    public bool CSRSetSeizeTimeSpans(TimeSpan inactiveTime, TimeSpan removeLeaderTime, Action<GuildErrorCode>? handler) =>
        Send(nameof(CSRSetSeizeTimeSpans), new CSRSetSeizeTimeSpansRequest(inactiveTime, removeLeaderTime), OnCSRSetSeizeTimeSpansSuccess, handler);

    /// <param name="startDate">In Unix seconds.</param>
    [PublicAPI]
    public bool CSRSetGuildEventParameters(long startDate, int startIntervalHours, int durationHours, Action<GuildErrorCode>? handler) =>
        LocalGuildID is { } own && Send(
            nameof(CSRSetGuildEventParameters), new CSRSetGuildEventParametersRequest(own, startDate, startIntervalHours, durationHours),
            OnCSRSetGuildEventParametersSuccess, handler);

    [PublicAPI]
    public bool CSRAddAvatar(string avatar) =>
        Send(nameof(CSRAddAvatar), new CSRAddRemovePremiumAvatarRequest(avatar), OnCSRAddAvatarSuccess, null);

    [PublicAPI]
    public bool CSRRemoveAvatar(string avatar) =>
        Send(nameof(CSRRemoveAvatar), new CSRAddRemovePremiumAvatarRequest(avatar), OnCSRRemoveAvatarSuccess, null);

    [PublicAPI]
    public bool CSRClearPlayerGuildDonations(string playerID) => playerID.Length > 0 && LocalGuildID is { } own && Send(
        nameof(CSRClearPlayerGuildDonations), new CSRClearPlayerGuildDonationsRequest(own, playerID), OnCSRClearPlayerGuildDonationsSuccess, null);

    [PublicAPI]
    public bool CSRClearGuildDonations() => LocalGuildID is { } own
        && Send(nameof(CSRClearGuildDonations), new CSRClearGuildDonationsRequest(own), OnCSRClearGuildDonationsSuccess, null);

    protected virtual void OnCSREditGuildMemberSuccess(GuildBaseResponse answer) { }
    protected virtual void OnCSREditGuildSuccess(GuildBaseResponse answer) { }
    protected virtual void OnCSRSetSeizeTimeSpansSuccess(GuildBaseResponse answer) { }
    protected virtual void OnCSRSetGuildEventParametersSuccess(GuildBaseResponse answer) => GetPlayerGuild();
    protected virtual void OnCSRAddAvatarSuccess(GuildBaseResponse answer) { }
    protected virtual void OnCSRRemoveAvatarSuccess(GuildBaseResponse answer) { }
    protected virtual void OnCSRClearPlayerGuildDonationsSuccess(GuildBaseResponse answer) { }
    protected virtual void OnCSRClearGuildDonationsSuccess(GuildBaseResponse answer) { }
}
