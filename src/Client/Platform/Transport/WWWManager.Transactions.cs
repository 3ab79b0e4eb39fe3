using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Networking;

// A platform service takes a request only with a token that is good once. Each answer brings the next, so they go one by one.
public sealed partial class WWWManager
{
    public const string LOGIN_REQUEST = "Login_Request";

    /// <summary>A token that was fetched a moment ago can't keep expiring; whatever is wrong, asking again won't mend it.</summary>
    private const int MOST_EXPIRIES = 3;

    private readonly Queue<Request> m_transactionQueue = [];
    private string m_transactionToken = "";
    private bool m_processingQueue;
    private bool m_tokenError;
    private bool m_outOfDate;

    /// <summary>The player has logged in somewhere else.</summary>
    public event Action? InvalidTokenEvent;

    /// <summary>With <see cref="QueueHardLimited"/>: how many transactions may wait.</summary>
    public int QueueDepth { get; set; } = 20;

    public bool QueueHardLimited { get; set; }

    public static Request RequestContentsWithTransaction(
        string url, string contactId, WebForm form, float timeout = DEFAULT_TIMEOUT, bool sendOnConnection = false)
    {
        var request = new Request(url, form)
        {
            ContactID = contactId,
            Timeout = Seconds(timeout),
            SendOnConnection = sendOnConnection,
            Headers = LoginIDs.SessionHeaders,
        };
        if (LoginIDs.IsValidCID(contactId))
            Instance.DispatchRequest(request);
        else
            request.Status = Status.Invalid;
        return request;
    }

    /// <summary>The one transaction that needs no token: its answer brings the first.</summary>
    public static Request RequestLogin(string url, WebForm form) => RequestContentsWithTransaction(url, LOGIN_REQUEST, form);

    public static bool HasInvalidToken() => Instance.m_tokenError;

    public static void ResetToken() => (Instance.m_transactionToken, Instance.m_tokenError, Instance.m_outOfDate) = ("", false, false);

    private void MoveToTransactionQueue(Request request)
    {
        if (QueueHardLimited && m_transactionQueue.Count >= QueueDepth)
        {
            request.Status = Status.QueueFull;
            return;
        }
        m_transactionQueue.Enqueue(request);
        if (!m_processingQueue)
            StartRoutine(ProcessQueueCR());
    }

    private IEnumerator ProcessQueueCR()
    {
        m_processingQueue = true;
        try
        {
            while (m_waitFirstCheck)
                yield return null;
            while (m_transactionQueue.TryDequeue(out var request))
            {
                yield return SendTransactionCR(request);
                Finish(request);

                // Who asked for the login needs a frame to store the new ids.
                if (request.ContactID == LOGIN_REQUEST)
                    yield return null;
            }
        }
        finally
        {
            m_processingQueue = false;
        }
    }

    private IEnumerator SendTransactionCR(Request request)
    {
        var isLogin = request.ContactID == LOGIN_REQUEST;
        for (var expiries = 0; expiries < MOST_EXPIRIES; expiries++)
        {
            if (Obstacle(request) is null && !isLogin && m_transactionToken.Length == 0)
                yield return GetToken(request);
            if ((Obstacle(request) ?? (isLogin || m_transactionToken.Length > 0 ? null : Status.UnableToRetrieveToken)) is { } obstacle)
            {
                request.Status = obstacle;
                yield break;
            }

            var token = isLogin ? null : m_transactionToken;
            m_transactionToken = "";
            yield return Send(request, token);
            if (AnswerOf(request) is not { } answer)
                yield break;

            if (answer.Status() is RestStatus.INVALID_TOKEN or RestStatus.EXPIRED_TOKEN)
                sm_log.Status($"SendTransactionCR token issue: {answer.Status()}");
            if (answer.Status() == RestStatus.INVALID_TOKEN)
                request.Status = OnInvalidToken(request, answer);
            if (answer.Status() != RestStatus.EXPIRED_TOKEN)
            {
                m_transactionToken = answer.Text("token");
                yield break;
            }
        }
        request.Status = Status.UnableToRetrieveToken;
    }

    private Status? Obstacle(Request request) =>
        m_tokenError ? Status.InvalidToken
        : m_outOfDate ? Status.OutOfDate
        : request.ContactID != LOGIN_REQUEST && request.ContactID != LoginIDs.CID ? Status.TransactionCanceled
        : !Reachability.IsConnected ? Status.NoConnection
        : null;

    private IEnumerator GetToken(Request transaction)
    {
        yield return new ClientVersionCheck().Run(result =>
            m_outOfDate |= result is ClientVersionCheck.Result.ClientOutOfDate or ClientVersionCheck.Result.DataOutOfDate);
        if (m_outOfDate)
            yield break;

        var url = ClientConfig.Instance.GetQuorvaneURL(AUTH_SERVICE) + "getToken";
        using var request =
            new Request(url, WebForms.Of(("cid", transaction.ContactID!))) { Timeout = Timeout, Headers = transaction.Headers };
        yield return request.Send();
        if (AnswerOf(request) is not { } answer)
            yield break;
        if (answer.Status() == RestStatus.OK)
            m_transactionToken = answer.Text("result");
        else
            sm_log.Warning($"No token: {answer.Text("statusMessage")}");
    }

    private Status OnInvalidToken(Request request, JObject answer)
    {
        if (request.ContactID != LOGIN_REQUEST && request.ContactID != LoginIDs.CID)
        {
            sm_log.Status("InvalidToken ignored; CID has changed. Transaction canceled.");
            return Status.TransactionCanceled;
        }
        if (answer.Text("tokenCid") is { Length: > 0 } owner && owner == LoginIDs.CID)
        {
            sm_log.Status("InvalidToken ignored; conflicting token generated by same CID. Transaction canceled.");
            return Status.TransactionCanceled;
        }
        m_tokenError = true;
        InvalidTokenEvent?.Invoke();
        return Status.InvalidToken;
    }
}
