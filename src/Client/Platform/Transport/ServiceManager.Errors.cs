namespace MORV.Client;

// What the player is told when a call goes wrong.
public sealed partial class ServiceManager
{
    /// <summary>A service that has died is started again in less than this; the player needn't know.</summary>
    private const int SILENT_CHECKS = 8;
    private const float SILENT_CHECK_DELAY = 0.25f;

    private static LocSettings Texts => GameManager.Session.LocSettings;

    public static void LogError(Enum code, string error, string endpoint) => sm_log.Warning($"{endpoint}: {code} {error}");

    public static void ShowErrorMessage(PlayerDataResponseStatus code, string endpoint, Action? callback)
    {
        LogError(code, "", endpoint);
        if (Texts.GetServiceErrorText(code) is { } text && !text.IsNullOrEmpty())
            MessageBox.OK(text, callback, WithCode(code));
        else
            callback?.Invoke();
    }

    public static void ShowErrorMessage(PlayerDataResponseStatus code, Action retry, Action cancel, string endpoint)
    {
        LogError(code, "", endpoint);
        if (Texts.GetServiceErrorText(code) is { } text && !text.IsNullOrEmpty())
            MessageBox.NetworkRetryCancel(text, retry, cancel, WithCode(code));
        else
            cancel();
    }

    public static void ShowServerConfigurationError(PlayerDataResponseStatus code, Action onExit, string endpoint)
    {
        LogError(code, "Server Configuration Error", endpoint);
        MessageBox.OK(Texts.m_serverConfigurationErrorText, onExit, WithCode(code));
    }

    public static void ShowConnectionError(Action onClose, string endpoint)
    {
        LogError(PlayerDataResponseStatus.ConnectionError, "", endpoint);
        MessageBox.OK(Texts.m_connectionErrorText, onClose);
    }

    private static MadlibBlock WithCode(PlayerDataResponseStatus code) => MadlibBlock.With("DBG", (int)code);

    private static IEnumerator WaitForConnection(string endpoint)
    {
        for (var check = 0; check < SILENT_CHECKS; check++)
        {
            yield return Wait.RealSeconds(SILENT_CHECK_DELAY);
            yield return Reachability.Check();
            if (Reachability.IsConnected)
                yield break;
        }
        var isClosed = false;
        ShowConnectionError(() => isClosed = true, endpoint);
        yield return Wait.Until(() => isClosed);
        yield return Reachability.Check();
    }
}
