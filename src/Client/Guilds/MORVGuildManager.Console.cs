using Platform.Guilds;
using static Platform.Networking.ServiceClient;

namespace MORV.Client;

// For developers. The service answers only with its developer switch.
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

    /// <summary>The player may join another guild at once.</summary>
    public void CSRClearGuildJoinTimer(NetworkErrorHandler errorHandler) =>
        PlayerDataManager.Instance.RequestAndApply<CSRClearGuildJoinTimerResponse>(
            GUILD_API, nameof(CSRClearGuildJoinTimer), null, errorHandler, answer =>
            {
                Session.Standing.LastJoinGuildTime = answer.UpdatedPublicInfo?.m_lastJoinGuildTime ?? 0;
                if (answer.UpdatedPublicInfo is { } profile)
                    PublicPlayerInfoManager.Instance.CSRUpdatePlayerInfo(profile);
            }, blockPlayerInput: false);

    private void Modify(string call, string guildID, int amount) =>
        SendCGSRequest(call, new CSRModifyGuildProgressRequest(guildID, amount), OnModified, blockPlayerInput: false);

    private static void OnModified(ServiceResponse? response)
    {
        if (response is { StatusCode: WebResponseCodes.OK }
            && response.Get<CSRModifyGuildProgressResponse>() is { GuildError.ErrorCode: GuildErrorCode.None } answer)
            UpdateGuildInfo(answer.GuildMods);
    }
}
