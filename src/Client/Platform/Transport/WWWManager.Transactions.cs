using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Networking;

// Sends transactions to the platform services. Each needs a token that can be used only once, and the response contains the next one, so
// they are sent one by one.
public sealed partial class WWWManager
{
    public const string LOGIN_REQUEST = "Login_Request";

    private const string TOKEN_FIELD = "token";

    /// <summary>
    /// How many times a transaction is sent if its token has expired each time. A token that was just issued shouldn't expire, so more
    /// attempts wouldn't help.
    /// </summary>
    private const int MAX_EXPIRIES = 3;

    private readonly Queue<InternalRequest> m_transactionQueue = [];
    private string m_transactionToken = "";
    private bool m_processingQueue;
    private bool m_tokenError;
    private bool m_outOfDate;

    /// <summary>Raised when the player has logged in on another device.</summary>
    public event Action? InvalidTokenEvent;

    /// <summary>Raised when a token was rejected right after a pause, because the player may have played on another device meanwhile.</summary>
    public event Action? PlayerDataOutOfDateEvent;

    /// <summary>How many transactions may wait, if <see cref="QueueHardLimited"/> is true.</summary>
    public int QueueDepth { get; set; }

    public bool QueueHardLimited { get; set; }

    /// <summary>Whether the window is hidden, such as minimised. Transactions wait until it is visible again.</summary>
    public bool AppIsPaused { get; private set; }

    /// <summary>Whether the app was resumed since the last transaction.</summary>
    public bool AppWasResumed { get; private set; }

    /// <summary>Whether the next transaction may have an invalid token as well, because the first one after a pause got no response.</summary>
    public bool RetryOnInvalidToken { get; private set; }

    private static string TokenURL => ClientConfig.Instance.GetQuorvaneURL(AUTH_SERVICE) + "getToken";

    /// <summary>Sends a request that needs a token. While the game is shutting down, nothing is sent.</summary>
    public static Request RequestContentsWithTransaction(
        string url, string contactId, WebForm? form, float timeout = DEFAULT_TIMEOUT, bool sendOnConnection = false)
    {
        var request = new InternalRequest(url, form) { Transactional = true, ContactID = contactId, IncludeHeaders = true };
        if (ShuttingDown)
            return request;
        request.Configure(timeout, null, sendOnConnection);
        if (LoginIDs.IsValidCID(contactId))
            Instance.SendRequest(request, LoginIDs.SessionHeaders);
        else
            request.SetStatus(Status.Invalid);
        return request;
    }

    /// <summary>Sends the login, which is the only transaction without a token. Its response contains the first one.</summary>
    public static Request RequestLogin(string url, WebForm form) => RequestContentsWithTransaction(url, LOGIN_REQUEST, form);

    public static bool HasInvalidToken() => Instance.m_tokenError;

    /// <summary>Stops all further transactions without raising an event.</summary>
    public static void InvalidateToken() => Instance.m_tokenError = true;

    public static void ResetToken() => Instance.RestartTransactionQueue();

    /// <summary>Checks whether the login is still valid. If it isn't, <see cref="InvalidTokenEvent"/> is raised.</summary>
    public static Request VerifyLogin() => RequestContentsWithTransaction(TokenURL, LoginIDs.CID, WebForms.Of(("cid", LoginIDs.CID)));

    public void RestartTransactionQueue()
    {
        m_transactionToken = "";
        m_tokenError = false;
        m_outOfDate = false;
        if (m_transactionQueue.Count > 0)
            ProcessQueue();
    }

    private void MoveToTransactionQueue(InternalRequest request)
    {
        if (QueueHardLimited && m_transactionQueue.Count >= QueueDepth)
        {
            request.SetStatus(Status.QueueFull);
            return;
        }
        m_transactionQueue.Enqueue(request);
        ProcessQueue();
    }

    private void ProcessQueue()
    {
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

                // The caller of the login needs a frame to store the new ids.
                if (request.ContactID == LOGIN_REQUEST)
                    yield return null;
            }
        }
        finally
        {
            m_processingQueue = false;
        }
    }

    private IEnumerator SendTransactionCR(InternalRequest request)
    {
        // Checked first, because a request that is never sent must not use up the tolerance after a pause.
        if (LoginObstacle(request) is { } status)
        {
            request.SetStatus(status);
            yield break;
        }

        while (AppIsPaused)
            yield return null;
        var isExcused = AppWasResumed || RetryOnInvalidToken;
        AppWasResumed = false;
        RetryOnInvalidToken = false;

        JObject? answer = null;
        for (var expiries = 0; expiries < MAX_EXPIRIES; expiries++)
        {
            yield return SendWithToken(request, received => answer = received);
            while (AppIsPaused)
                yield return null;
            if (answer?.Status() is RestStatus.INVALID_TOKEN or RestStatus.EXPIRED_TOKEN)
                sm_log.Status($"SendTransactionCR token issue: {answer.Status()}");
            if (answer?.Status() != RestStatus.EXPIRED_TOKEN)
                break;
        }
        isExcused = isExcused || AppWasResumed;
        AppWasResumed = false;

        if (answer is null)
            RetryOnInvalidToken = isExcused && request.Status is Status.Unavailable or Status.NoConnection or Status.Stalled or Status.TimedOut;
        else if (answer.Status() == RestStatus.EXPIRED_TOKEN)
            request.SetStatus(Status.UnableToRetrieveToken);
        else if (answer.Status() == RestStatus.INVALID_TOKEN)
            OnInvalidToken(request, answer, isExcused);
        else
            m_transactionToken = answer.Text(TOKEN_FIELD);
    }

    /// <param name="onAnswer">Receives the response, or the one with which a token was refused. Null if there was none.</param>
    private IEnumerator SendWithToken(InternalRequest request, Action<JObject?> onAnswer)
    {
        var isLogin = request.ContactID == LOGIN_REQUEST;
        JObject? refusal = null;
        if (Obstacle(request) is null && !isLogin && m_transactionToken.Length == 0)
            yield return GetToken(request, answer => refusal = answer);

        if (refusal is not null)
        {
            onAnswer(refusal);
        }
        else if ((Obstacle(request) ?? (isLogin || m_transactionToken.Length > 0 ? null : Status.UnableToRetrieveToken)) is { } obstacle)
        {
            request.SetStatus(obstacle);
            onAnswer(null);
        }
        else
        {
            var token = isLogin ? null : m_transactionToken;
            m_transactionToken = "";
            yield return Send(request, token);
            onAnswer(AnswerOf(request));
        }
    }

    private Status? Obstacle(InternalRequest request) => LoginObstacle(request) ?? NetworkObstacle;

    private Status? LoginObstacle(InternalRequest request) =>
        m_tokenError ? Status.InvalidToken
        : m_outOfDate ? Status.OutOfDate
        : request.ContactID != LOGIN_REQUEST && request.ContactID != LoginIDs.CID ? Status.TransactionCanceled
        : null;

    /// <param name="onLoggedOut">Called if the login is no longer valid, so that no token can be issued.</param>
    private IEnumerator GetToken(InternalRequest transaction, Action<JObject> onLoggedOut)
    {
        yield return new ClientVersionCheck().Run(result =>
            m_outOfDate |= result is ClientVersionCheck.Result.ClientOutOfDate or ClientVersionCheck.Result.DataOutOfDate);
        if (m_outOfDate)
            yield break;

        using var request = new InternalRequest(TokenURL, WebForms.Of(("cid", transaction.ContactID!))) { Headers = transaction.Headers };
        yield return request.Configure(DEFAULT_TIMEOUT, null, sendOnConnection: false).Send();
        if (AnswerOf(request) is not { } answer)
            yield break;
        if (answer.Status() == RestStatus.OK)
            m_transactionToken = answer.Text("result");
        else if (answer.Status() == RestStatus.INVALID_TOKEN && transaction.Headers is not null)
            onLoggedOut(answer);
        else
            sm_log.Warning($"No token: {answer.Text("statusMessage")}");
    }

    private void OnInvalidToken(InternalRequest request, JObject answer, bool isExcused)
    {
        var excuse = isExcused ? "App was resumed. Transaction canceled, token reset."
            : request.ContactID != LOGIN_REQUEST && request.ContactID != LoginIDs.CID ? "CID has changed. Transaction canceled."
            : LoginClient.Instance.ReturningToCID == LoginIDs.CID ? "the return to the previous login isn't finished. Transaction canceled."
            : answer.Text("tokenCid") is { Length: > 0 } owner && owner == LoginIDs.CID
                ? "conflicting token generated by same CID. Transaction canceled."
                : null;
        if (excuse is null)
        {
            m_tokenError = true;
            request.SetStatus(Status.InvalidToken);
            InvalidTokenEvent?.Invoke();
            return;
        }
        sm_log.Status($"InvalidToken ignored; {excuse}");
        request.SetStatus(Status.TransactionCanceled);
        if (isExcused)
            PlayerDataOutOfDateEvent?.Invoke();
    }
}
