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
        MessageBox.OK(TextOf(code), callback, WithCode(code));
    }

    public static void ShowErrorMessage(PlayerDataResponseStatus code, Action retry, Action cancel, string endpoint)
    {
        LogError(code, "", endpoint);
        MessageBox.NetworkRetryCancel(TextOf(code), retry, cancel, WithCode(code));
    }

    public static void ShowServerConfigurationError(PlayerDataResponseStatus code, Action onExit, string endpoint)
    {
        LogError(code, "Server Configuration Error", endpoint);
        MessageBox.HelpClose(Texts.m_serverConfigurationErrorText, () => OpenSupportTicket(code, endpoint, onExit), onExit, WithCode(code));
    }

    public static void ShowConnectionError(Action onClose, string endpoint)
    {
        LogError(PlayerDataResponseStatus.ConnectionError, "", endpoint);
        MessageBox.OK(Texts.m_connectionErrorText, onClose);
    }

    /// <summary>The values for an error's text.</summary>
    public static MadlibBlock WithCode(Enum code) => MadlibBlock.With("DBG", Convert.ToInt32(code));

    /// <summary>There always is one: no error may reload or end the game unseen.</summary>
    private static LocalizationText TextOf(PlayerDataResponseStatus code) =>
        Texts.GetServiceErrorText(code) is { } text && !text.IsNullOrEmpty() ? text : new("ERROR_OTHER");

    private static void OpenSupportTicket(PlayerDataResponseStatus code, string endpoint, Action onClosed)
    {
        if (CoreManagers.FindManager<ISupportDesk>() is { } desk)
            desk.OpenSupportTicket(code, endpoint, onClosed);
        else
            MessageBox.OK("ERROR_HELP", onClosed, WithCode(code).AddArg("CALL", endpoint).AddArg("ID", LoginIDs.SupportID), icon: "info");
    }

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
