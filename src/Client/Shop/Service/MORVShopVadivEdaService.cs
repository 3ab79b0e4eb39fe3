using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>The game's own: its calls queue up with all others, and the player waits for those that they have asked for.</summary>
public sealed class MORVShopVadivEdaService : ShopVadivEdaService
{
    /// <summary>The calls that the player needn't wait for: the game makes them by itself, and a click meanwhile would be lost.</summary>
    private static readonly HashSet<string> BACKGROUND_ENDPOINTS =
        ["RequestServerTime", "OpenShopList", "PopulateShop", "TriggerLimitedTimeOffers", nameof(SetOfferCheckCooldown)];

    public static new MORVShopVadivEdaService? Instance => VadivEdaService.Instance as MORVShopVadivEdaService;

    public static bool IsBackgroundRequest(string endpoint) => BACKGROUND_ENDPOINTS.Contains(endpoint);

    public void SetOfferCheckCooldown(Action<SetOfferCheckCooldownResponse?>? onComplete) => Ask(new SetOfferCheckCooldownRequest(), onComplete);

    public void CSRResetOfferCheckCooldown(Action<VadivEdaResponse?>? onComplete) =>
        SendCSRRequest(new CSRResetOfferCheckCooldownRequest(), onComplete);

    protected override bool SendRequestInternal(
        string call, Dictionary<string, object?> form, Action<ServiceResponse?>? onResponseReceived) =>
        ServiceManager.Instance.SendCGSRequest(API_NAME, call, form, onResponseReceived, blockPlayerInput: !IsBackgroundRequest(call));
}
