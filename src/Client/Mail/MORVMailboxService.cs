using Platform.MailboxService;
using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>Sends the calls of the mail through the gate of all game calls, and applies their answers to the session.</summary>
public sealed class MORVMailboxService : MailboxService
{
    protected override List<DisplayInfo> ApplyServiceUpdates(MailboxResponse response)
    {
        List<DisplayInfo> received = [];
        if (response is MORVMailboxResponse { GiftUpdates: { } gifts })
        {
            PlayerDataManager.Instance.UpdateCache(nameof(ApplyServiceUpdates), gifts);
            gifts.GetDisplayInfos(Session, received);
        }
        return received;
    }

    protected override bool SendRequestInternal(string call, Dictionary<string, object?> form, Action<ServiceResponse?>? onResponseReceived) =>
        ServiceManager.Instance.SendCGSRequest(API_NAME, call, form, onResponseReceived, blockPlayerInput: true);
}
