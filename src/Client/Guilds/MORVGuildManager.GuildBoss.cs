using Platform.Guilds;
using static MORV.Shared.PlayerDataResponseStatus;
using static Platform.Networking.ServiceClient;

namespace MORV.Client;

// The guild boss: starting a fight, and the damage that the members have done.
public sealed partial class MORVGuildManager
{
    /// <summary>Null if it hasn't been loaded yet.</summary>
    public CollectedGuildBossFightData? GuildBossFightData
    {
        get => Session.Identity.GuildBossFightData;
        private set => Session.Identity.GuildBossFightData = value;
    }

    /// <summary>Asks the service to start the fight. Does nothing for any other battle.</summary>
    /// <param name="finalHandler">If the status isn't an error, the battle can start.</param>
    public void EnterGuildBossFight(CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> finalHandler)
    {
        if (initInfo.Owner is not GuildBossFightEncounterOwner owner)
            return;
        var message = new EnterGuildBossFightRequestMessage(
            owner.EncounterTID, initInfo.PlayerTeam?.CombatantIDs ?? [], LocalGuildID ?? "", initInfo.IsPractice);
        if (!SendCGSRequest(nameof(EnterGuildBossFight), message, OnAnswer))
            finalHandler(initInfo, SendError);

        void OnAnswer(ServiceResponse? response)
        {
            var answer = GetGuildBossResponse(response, nameof(EnterGuildBossFight));
            if (answer is { Status: None })
            {
                PlayerDataManager.Instance.UpdateCache(nameof(EnterGuildBossFight), answer.InventoryMods);
                GuildBossFightData = answer.GuildBossFightData ?? GuildBossFightData;
            }
            else if (answer is not null)
            {
                ServiceManager.LogError(answer.Status, "EnterGuildBossFight returned error", nameof(EnterGuildBossFight));
            }
            finalHandler(initInfo, answer?.Status ?? ServerResponseNull);
        }
    }

    /// <summary>Reloads <see cref="GuildBossFightData"/>.</summary>
    public void GetGuildBossFightInfo(Action<GuildErrorCode> finalHandler)
    {
        if (!SendCGSRequest(nameof(GetGuildBossFightInfo), new GuildBossFightRequestMessage(LocalGuildID ?? ""), OnAnswer))
            finalHandler(GuildErrorCode.ServerError);

        void OnAnswer(ServiceResponse? response)
        {
            if (GetGuildBossResponse(response, nameof(GetGuildBossFightInfo)) is not { } answer)
            {
                finalHandler(GuildErrorCode.ServerResponseNull);
                return;
            }
            var errorCode = answer.GuildError?.ErrorCode ?? (answer.Status == None ? GuildErrorCode.None : GuildBaseResponse.CodeFor(answer.Status));
            if (errorCode == GuildErrorCode.None)
            {
                GuildBossFightData = answer.GuildBossFightData;
                PlayerDataManager.Instance.UpdateCache(nameof(GetGuildBossFightInfo), answer.InventoryMods);
            }
            else
            {
                ServiceManager.LogError(errorCode, $"{answer.GuildError}", GUILD_API, nameof(GetGuildBossFightInfo));
            }
            finalHandler(errorCode);
        }
    }

    private static GuildBossFightResponseMessage? GetGuildBossResponse(ServiceResponse? response, string endpoint)
    {
        var answer = response is { StatusCode: WebResponseCodes.OK } ? response.Get<GuildBossFightResponseMessage>() : null;
        if (answer is null)
            ServiceManager.LogError(ServerResponseNull, "response null", endpoint);
        return answer;
    }
}
