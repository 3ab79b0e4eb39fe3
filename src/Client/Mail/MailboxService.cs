using MORV.Client;
using static Platform.Networking.ServiceClient;

namespace Platform.MailboxService;

/// <summary>Collects the gifts of messages.</summary>
public interface IMailboxServiceManager : ICoreManager
{
    /// <param name="onSuccess">Receives what the player was given, once the session contains it.</param>
    /// <param name="onFailure">Called with whether the response was lost, so that the gifts may have been granted after all.</param>
    void CollectMailMessage(string messageKey, Action<List<DisplayInfo>>? onSuccess, Action<bool>? onFailure = null);
}

/// <summary>Makes the service grant the gifts of messages.</summary>
public abstract class MailboxService : Singleton<MailboxService>, IMailboxServiceManager
{
    public virtual string API_NAME => MAILBOX_API;

    /// <summary>The start of each call's address.</summary>
    public string API => API_NAME + "/";

    /// <summary>The type of the service's answers, which the game can extend.</summary>
    public virtual Type MailboxResponseType => typeof(MailboxResponse);

    public virtual void CollectMailMessage(string messageKey, Action<List<DisplayInfo>>? onSuccess, Action<bool>? onFailure = null)
    {
        if (!SendRequest(new CollectMailMessageRequest(messageKey), OnAnswer))
            onFailure?.Invoke(false);

        void OnAnswer(ServiceResponse? response)
        {
            if (ValidateResponse(response, MailboxResponseType) is not { ErrorCode: MailboxServiceErrorCode.None } answer)
            {
                onFailure?.Invoke(response is null);
                return;
            }

            // Not inlined into the call below, because without a callback the updates wouldn't be applied.
            var received = ApplyServiceUpdates(answer);
            onSuccess?.Invoke(received);
        }
    }

    /// <returns>False if the request couldn't be sent. The callback isn't called then.</returns>
    public bool SendRequest(MailboxRequest? request, Action<ServiceResponse?>? onResponseReceived) => request is not null
        && SendRequestInternal(request.EndPoint, new() { [ServiceRoutes.MESSAGE_FIELD] = request }, onResponseReceived);

    /// <returns>Null if there was no response, or if it couldn't be read.</returns>
    public static MailboxResponse? ValidateResponse(ServiceResponse? response, Type responseType) =>
        response.Validate(responseType) as MailboxResponse;

    /// <returns>What the player has received.</returns>
    protected abstract List<DisplayInfo> ApplyServiceUpdates(MailboxResponse response);

    protected virtual bool SendRequestInternal(string call, Dictionary<string, object?> form, Action<ServiceResponse?>? onResponseReceived) =>
        Request(API + call, form, response => onResponseReceived?.Invoke(response));
}
