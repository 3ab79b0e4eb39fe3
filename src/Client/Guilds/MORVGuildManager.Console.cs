using Platform.Guilds;
using static Platform.Networking.ServiceClient;

namespace MORV.Client;

// Calls for developers. The service only answers them if it was started with its developer switch.
public sealed partial class MORVGuildManager
{
    public void CSRSetActivityPoints(string guildID, int amount) => Modify(nameof(CSRSetActivityPoints), guildID, amount);

    public void CSRAddActivityPoints(string guildID, int amount) => Modify(nameof(CSRAddActivityPoints), guildID, amount);

    public void CSRSetGuildXP(string guildID, int xp) => Modify(nameof(CSRSetGuildXP), guildID, xp);

    public void CSRAddGuildXP(string guildID, int xp) => Modify(nameof(CSRAddGuildXP), guildID, xp);

    /// <param name="level">Counted from 0.</param>
    public void CSRSetGuildLevel(string guildID, int level) => Modify(nameof(CSRSetGuildLevel), guildID, level);

    public void CSRSetGuildChestPoints(string guildID, int amount) => Modify(nameof(CSRSetGuildChestPoints), guildID, amount);

    public void CSRAddGuildChestPoints(string guildID, int amount) => Modify(nameof(CSRAddGuildChestPoints), guildID, amount);

    /// <summary>Lets the player join another guild at once.</summary>
    public void CSRClearGuildJoinTimer(NetworkErrorHandler errorHandler) =>
        PlayerDataManager.Instance.RequestAndApply<CSRClearGuildJoinTimerResponse>(
            GUILD_API, nameof(CSRClearGuildJoinTimer), null, errorHandler, answer =>
            {
                Session.Identity.LastJoinGuildTime = answer.UpdatedPublicInfo?.m_lastJoinGuildTime ?? 0;
                if (answer.UpdatedPublicInfo is { } profile)
                    PublicPlayerInfoManager.Instance.CSRUpdatePlayerInfo(profile);
            }, blockPlayerInput: false);

    /// <summary>Also closes all screens of the ziggurat, because what they show is out of date.</summary>
    public void CSRZigguratSetStagesComplete(
        Action<ZigguratActivityResponseMessage?>? callback, bool stage1, bool stage2, bool stage3, bool forceEndEvent)
    {
        var message = new CSRZigguratSetStagesCompleteRequestMessage(LocalGuildID ?? "", stage1, stage2, stage3, forceEndEvent);
        if (SendZiggurat(nameof(CSRZigguratSetStagesComplete), message, callback))
            CloseZigguratScreens();
    }

    /// <param name="guildID">Empty for the player's own guild.</param>
    public void CSRDeleteZigguratActivity(string guildID)
    {
        SendZiggurat(nameof(CSRDeleteZigguratActivity), new StartZigguratActivityRequestMessage(GetGuildIDOrOwn(guildID)),
            ErrorBoxOf(nameof(CSRDeleteZigguratActivity)));
        ZigguratActivityData = null;
        RestartZigguratPoll();
    }

    public void CSRSetZigguratMetaBuff(int metaBuffTID) =>
        SendZiggurat(nameof(CSRSetZigguratMetaBuff), new CSRSetZigguratMetaBuffRequestMessage(LocalGuildID ?? "", metaBuffTID),
            ErrorBoxOf(nameof(CSRSetZigguratMetaBuff)));

    public void CSRSendZigguratRewards(bool withConsolationRewards) =>
        SendZiggurat(nameof(CSRSendZigguratRewards), new CSRSendZigguratRewardsRequestMessage(LocalGuildID ?? "", withConsolationRewards),
            ErrorBoxOf(nameof(CSRSendZigguratRewards)));

    /// <summary>Returns a callback that shows a message box if the call about the ziggurat has failed.</summary>
    public static Action<ZigguratActivityResponseMessage?> ErrorBoxOf(string call) =>
        answer => ShowError(answer?.Status ?? PlayerDataResponseStatus.ServerResponseNull, answer?.GuildError, call);

    /// <param name="guildID">Empty for the player's own guild.</param>
    /// <param name="callback">Only called if the request can't be sent.</param>
    public void CSRForceCompleteGuildBossFightPeriod(string guildID, Action<GuildErrorCode>? callback) =>
        SendGuildBoss(nameof(CSRForceCompleteGuildBossFightPeriod), guildID, null, callback);

    /// <inheritdoc cref="CSRForceCompleteGuildBossFightPeriod"/>
    public void CSRGuildBossFightClearAllScores(string guildID, Action<GuildErrorCode>? callback) =>
        SendGuildBoss(nameof(CSRGuildBossFightClearAllScores), guildID, _ => GuildBossFightData?.CSRClearAllScores(), callback);

    private string GetGuildIDOrOwn(string guildID) => guildID.Length > 0 ? guildID : LocalGuildID ?? "";

    private void SendGuildBoss(string call, string guildID, Action<GuildBaseResponse>? onSuccess, Action<GuildErrorCode>? onNotSent)
    {
        if (!SendCGSRequest(call, new GuildBossFightRequestMessage(GetGuildIDOrOwn(guildID)),
            response => HandleResponse(response, onSuccess, errorCode => ShowError(errorCode, call))))
        {
            onNotSent?.Invoke(GuildErrorCode.ServerError);
        }
    }

    private void Modify(string call, string guildID, int amount)
    {
        SendCGSRequest(call, new CSRModifyGuildProgressRequest(guildID, amount), OnModified, blockPlayerInput: false);

        void OnModified(ServiceResponse? response)
        {
            var answer = response is { StatusCode: WebResponseCodes.OK } ? response.Get<CSRModifyGuildProgressResponse>() : null;
            if (answer is null)
                ShowError(GuildErrorCode.ServerResponseNull, call);
            else if (answer is { GuildError.ErrorCode: GuildErrorCode.None })
                UpdateGuildInfo(answer.GuildMods);
            else if (answer is { GuildError.ErrorCode: var errorCode })
                ShowError(errorCode, call);
        }
    }
}
