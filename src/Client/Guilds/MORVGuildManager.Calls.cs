using Platform.Guilds;
using static MORV.Shared.PlayerDataResponseStatus;
using static Platform.Networking.ServiceClient;

namespace MORV.Client;

// The game's own calls about guilds, and what it does with the additional data in the answers to the others.
public sealed partial class MORVGuildManager
{
    private const int ACTIVITY_POINT_RESET_INTERVAL = 10;

    /// <summary>How long before the reset of the activity points the game starts to ask whether it has happened.</summary>
    private static readonly TimeSpan ActivtyPointResetUpdateWindow = TimeSpan.FromSeconds(25);

    /// <param name="finalHandler">Always called, with the answer, or null if there was none, and the status.</param>
    public void RenameGuild(string guildName, Action<RenameGuildResponse?, PlayerDataResponseStatus>? finalHandler)
    {
        if (!SendCGSRequest(nameof(RenameGuild), new RenameGuildRequest(LocalGuildID ?? "", guildName), OnAnswer))
            finalHandler?.Invoke(null, SendError);

        void OnAnswer(ServiceResponse? response)
        {
            var answer = response is { StatusCode: WebResponseCodes.OK } ? response.Get<RenameGuildResponse>() : null;
            if (answer is null)
            {
                ServiceManager.LogError(ServerResponseNull, "response null", nameof(RenameGuild));
            }
            else if (answer.Status != None)
            {
                ServiceManager.LogError(answer.Status, "RenameGuild returned error", nameof(RenameGuild));
            }
            else
            {
                if (answer.UpdatedGuildInfo is { } renamed)
                    SetLocalGuildInfo(renamed);
                PlayerDataManager.Instance.UpdateCache(nameof(RenameGuild), answer.InventoryMods);
            }
            finalHandler?.Invoke(answer, answer?.Status ?? ServerResponseNull);
        }
    }

    /// <summary>Tells the player why a call failed. Errors without a text of their own are shown as a missing answer.</summary>
    public static void ShowError(GuildErrorCode errorCode, string endpoint)
    {
        if (Session.GuildSettings.GetErrorMessage(errorCode) is { } reason)
            MessageBox.OK(reason);
        else if (errorCode != GuildErrorCode.None)
            ServiceManager.ShowErrorMessage(errorCode == GuildErrorCode.SystemDisabled ? SystemDisabled : ServerResponseNull, endpoint, null);
    }

    /// <summary>Tells the player why a call failed, if it did.</summary>
    /// <param name="guildError">The guild's own reason, if there is one.</param>
    public static void ShowError(PlayerDataResponseStatus status, GuildBaseResponse? guildError, string endpoint)
    {
        if (guildError is { ErrorCode: not GuildErrorCode.None })
            ShowError(guildError.ErrorCode, endpoint);
        else if (status != None)
            ServiceManager.ShowErrorMessage(status, endpoint, null);
    }

    /// <summary>Starts the guild's goals for a new member.</summary>
    public void RequestGoalsReset(string guildID, Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        PlayerDataManager.Instance.RequestAndApply(GUILD_API, "ResetGuildGoals", new GuildMessageRequest(guildID), errorHandler, onSuccess);

    /// <summary>Whether the reset of the activity points is due soon or overdue.</summary>
    public bool ShouldCheckForActivityPointsReset() => LocalGuildInfo is not null
        && LocalPlayerInfo is null or { ShouldBeRemoved: false, Status: not GuildMemberStatus.BANNED }
        && LocalPrivateGuildData is { } guild && guild.NextActivityPointReset - Session.UtcNow <= ActivtyPointResetUpdateWindow;

    protected override bool SendCGSRequest(string call, Dictionary<string, object?> form, Action<ServiceResponse?> handler) =>
        SendCGSRequest(call, form, handler, blockPlayerInput: false);

    protected override void OnGuildCreateResponse(ServiceResponse? response)
    {
        base.OnGuildCreateResponse(response);
        if (GetErrorCode(response) == GuildErrorCode.None)
            PlayerDataManager.Instance.UpdateCache(nameof(CreateGuild), response?.Get<MORVCreateGuildResponse>()?.InventoryMods);
    }

    protected override void OnRequestMembershipCallback(ServiceResponse? response, Action<GuildErrorCode>? handler)
    {
        base.OnRequestMembershipCallback(response, handler);
        if (GetErrorCode(response) == GuildErrorCode.None)
            PlayerDataManager.Instance.UpdateCache(nameof(RequestMembership), response?.Get<MORVRequestMembershipResponse>()?.InventoryMods);
    }

    private bool SendCGSRequest(string call, object message, Action<ServiceResponse?> handler, bool blockPlayerInput = true) =>
        SendCGSRequest(call, new Dictionary<string, object?> { [ServiceRoutes.MESSAGE_FIELD] = message }, handler, blockPlayerInput);

    private bool SendCGSRequest(string call, Dictionary<string, object?> form, Action<ServiceResponse?> handler, bool blockPlayerInput) =>
        ServiceManager.Instance.SendCGSRequest(API, call, form, handler, blockPlayerInput);

    private void StartPolls() => PlayerDataManager.Instance.StartPoll(new ServicePollingItem(
        ACTIVITY_POINT_RESET_INTERVAL, "CheckForActivityPointReset", OnActivityPointReset, ShouldCheckForActivityPointsReset)
    {
        RequestDataProvider = () => new CheckForActivityPointResetRequestMessage(LocalGuildID ?? ""),
    });

    private bool OnActivityPointReset(object? request, object? response)
    {
        if (response is not CheckForActivityPointResetResponse { ErrorCode: GuildErrorCode.None, UpdatedGuildInfo: { } guild })
            return false;
        LocalPrivateGuildData = guild;
        return true;
    }
}
