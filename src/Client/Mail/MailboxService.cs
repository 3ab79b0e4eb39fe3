using MORV.Client;
using static Platform.Networking.ServiceClient;

namespace Platform.MailboxService;

/// <summary>Whoever can take the gifts out of a letter.</summary>
public interface IMailboxServiceManager : ICoreManager
{
    /// <param name="onSuccess">Gets what the player has received, when the session has it.</param>
    /// <param name="onFailure">With whether the answer got lost, so that what lies in it may have been granted.</param>
    void CollectMailMessage(string messageKey, Action<List<DisplayInfo>>? onSuccess, Action<bool>? onFailure = null);
}

/// <summary>Has the service grant what lies in a letter.</summary>
public abstract class MailboxService : Singleton<MailboxService>, IMailboxServiceManager
{
    public virtual string API_NAME => MAILBOX_API;

    public virtual void CollectMailMessage(string messageKey, Action<List<DisplayInfo>>? onSuccess, Action<bool>? onFailure = null)
    {
        if (!SendRequest(new CollectMailMessageRequest(messageKey), OnAnswer))
            onFailure?.Invoke(false);

        void OnAnswer(ServiceResponse? response)
        {
            if (ValidateResponse(response) is not { m_errorCode: MailboxServiceErrorCode.None } answer)
            {
                onFailure?.Invoke(response is null);
                return;
            }

            // Not in one line: without a callback nothing would be applied.
            var received = ApplyServiceUpdates(answer);
            onSuccess?.Invoke(received);
        }
    }

    /// <returns>False: it can't be sent, and nobody is called.</returns>
    public bool SendRequest(MailboxRequest? request, Action<ServiceResponse?>? onResponseReceived) => request is not null
        && SendRequestInternal(request.EndPoint, new() { [ServiceRoutes.MESSAGE_FIELD] = request }, onResponseReceived);

    /// <returns>Null: there was no answer, or none that could be read.</returns>
    public static MailboxResponse? ValidateResponse(ServiceResponse? response) => response.Validate<MailboxResponse>();

    /// <returns>What the answer has brought.</returns>
    protected abstract List<DisplayInfo> ApplyServiceUpdates(MailboxResponse response);

    protected virtual bool SendRequestInternal(string call, Dictionary<string, object?> form, Action<ServiceResponse?>? onResponseReceived) =>
        Request(Append(API_NAME, call), form, response => onResponseReceived?.Invoke(response));
}
