using Platform.MailboxService;
using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>Sends the mailbox requests in the same way as all other requests of the game, and applies the responses to the session.</summary>
public sealed class MORVMailboxService : MailboxService
{
    public override Type MailboxResponseType => typeof(MORVMailboxResponse);

    protected override List<DisplayInfo> ApplyServiceUpdates(MailboxResponse response)
    {
        if (response is not MORVMailboxResponse { GiftUpdates: { } gifts })
            return [];
        PlayerDataManager.Instance.UpdateCache(nameof(ApplyServiceUpdates), gifts);
        return gifts.GetRewards();
    }

    protected override bool SendRequestInternal(string call, Dictionary<string, object?> form, Action<ServiceResponse?>? onResponseReceived) =>
        ServiceManager.Instance.SendCGSRequest(API_NAME, call, form, onResponseReceived, blockPlayerInput: true);
}
