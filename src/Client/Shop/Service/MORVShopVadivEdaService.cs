using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>The game's own service. Its calls are queued with all others, and the player only has to wait for those that they have caused.</summary>
public sealed class MORVShopVadivEdaService : ShopVadivEdaService
{
    /// <summary>Calls that don't block the player's input. The game makes them by itself, so a click in the meantime must not be lost.</summary>
    public static readonly HashSet<string> BACKGROUND_ENDPOINTS =
        ["RequestServerTime", "OpenShopList", "PopulateShop", "TriggerLimitedTimeOffers", nameof(SetOfferCheckCooldown)];

    public static new MORVShopVadivEdaService? Instance => VadivEdaService.Instance as MORVShopVadivEdaService;

    public override Type OpenShopResponseType => typeof(MORVOpenShopResponse);
    public override Type PopulateShopResponseType => typeof(MORVPopulateShopResponse);
    public override Type RefreshShopResponseType => typeof(MORVRefreshShopResponse);

    public static bool IsBackgroundRequest(string endpoint) => BACKGROUND_ENDPOINTS.Contains(endpoint);

    public void SetOfferCheckCooldown(Action<SetOfferCheckCooldownResponse?>? onComplete) => Ask(new SetOfferCheckCooldownRequest(), onComplete);

    public void CSRResetOfferCheckCooldown(Action<VadivEdaResponse?>? onComplete) =>
        SendCSRRequest(new CSRResetOfferCheckCooldownRequest(), onComplete);

    protected override bool SendRequestInternal(
        string call, Dictionary<string, object?> form, Action<ServiceResponse?>? onResponseReceived) =>
        ServiceManager.Instance.SendCGSRequest(API_NAME, call, form, onResponseReceived, blockPlayerInput: !IsBackgroundRequest(call));
}
