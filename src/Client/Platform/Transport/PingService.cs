using MORV.Client;

namespace Platform.Networking;

/// <summary>Sends a single request to check whether the account service responds.</summary>
public sealed class PingService : IWaitable
{
    private const float TIMEOUT = 10;
    private const int NO_RESULT = -1;

    private bool m_running;

    public bool IsDone { get; private set; }
    public bool IsSuccessful => Result == RestStatus.OK;

    /// <summary>The status of the response, or -1 if there was none.</summary>
    public int Result { get; private set; } = NO_RESULT;

    public string ResultMsg { get; private set; } = "";

    public PingService Ping()
    {
        if (m_running)
            return this;
        Result = NO_RESULT;
        IsDone = WWWSettings.IsAlwaysOffline;
        m_running = !IsDone;
        if (m_running)
            Runnable.Run(Ask(), "PingServiceInternal");
        return this;
    }

    public override string ToString() =>
        $"PingService - IsDone[{IsDone}] IsSuccessful[{IsSuccessful}] Result[{Result}] ResultMsg[{ResultMsg}]";

    private IEnumerator Ask()
    {
        using var request = WWWManager.RequestContents(ClientConfig.Instance.GetQuorvaneURL(AUTH_SERVICE) + "ping", timeout: TIMEOUT);
        yield return request;
        if (request.Status != WWWManager.Status.Success)
            ResultMsg = $"Ping failed, status({request.Status})";
        else if (request.Json is not { } answer)
            ResultMsg = "Failed to parse response";
        else if ((Result = answer.Status()) != RestStatus.OK)
            ResultMsg = answer.Text("statusMessage");
        IsDone = true;
        m_running = false;
    }
}
