using Platform.Reporting;

namespace MORV.Client;

// Tells the player about failed requests.
public sealed partial class ServiceManager
{
    /// <summary>How long the connection is checked before the player is told. A service that crashed is restarted within this time.</summary>
    private const float SILENT_CHECK_SECONDS = 2.5f;
    private const float SILENT_CHECK_DELAY = 0.25f;

    private static LocSettings Texts => GameManager.Session.LocSettings;

    public static void LogError(Enum code, string error, string endpoint) => LogError(code, error, nameof(ServiceManager), endpoint);

    public static void LogError(Enum code, string error, string apiName, string endpoint)
    {
        sm_log.Warning($"{endpoint}: {code} {error}");
        AnalyticsReporting.SubmitErrorMessage(apiName, Convert.ToInt32(code), error, endpoint);
    }

    public static void ShowErrorMessage(PlayerDataResponseStatus code, string endpoint, Action? callback) =>
        Tell(code, Texts.GetServiceErrorText(code), endpoint, callback);

    public static void ShowErrorMessage(PlayerDataResponseStatus code, LocalizationText? text, string endpoint, Action? callback) =>
        Tell(code, text, endpoint, callback);

    public static void ShowErrorMessage(GoalServiceErrorCode code, string endpoint, Action? callback) =>
        Tell(code, Texts.GetServiceErrorText(code), endpoint, callback);

    public static void ShowErrorMessage(PlayerHandleResult code, string endpoint, Action? callback) => Tell(
        code, Texts.GetServiceErrorText(code) is { } text && !text.IsNullOrEmpty() ? text : LoginManager.Instance.MessageInternalError,
        endpoint, callback);

    public static void ShowErrorMessage(PlayerDataResponseStatus code, Action retry, Action cancel, string endpoint) =>
        OfferRetry(code, Texts.GetServiceErrorText(code), retry, cancel, endpoint);

    public static void ShowErrorMessage(PlayerDataResponseStatus code, LocalizationText? text, Action retry, Action cancel, string endpoint) =>
        OfferRetry(code, text, retry, cancel, endpoint);

    public static void ShowErrorMessage(GoalServiceErrorCode code, Action retry, Action cancel, string endpoint) =>
        OfferRetry(code, Texts.GetServiceErrorText(code), retry, cancel, endpoint);

    /// <summary>Offers only to retry or quit, for requests without which the game can't be played.</summary>
    public static void OfferRetryOrQuit(PlayerDataResponseStatus code, Action retry, string endpoint)
    {
        LogError(code, "", endpoint);
        MessageBox.NetworkRetryQuit(OrGeneral(Texts.GetServiceErrorText(code)), retry, WithCode(code));
    }

    public static void ShowServerConfigurationError(PlayerDataResponseStatus code, Action onExit, string endpoint)
    {
        LogError(code, "Server Configuration Error", endpoint);
        MessageBox.HelpClose(Texts.ServerConfigurationErrorText, () => OpenSupportTicket(code, endpoint, onExit), onExit, WithCode(code));
    }

    /// <returns>Null if the message box couldn't be opened.</returns>
    public static MessageBox? ShowConnectionError(Action onClose, string endpoint)
    {
        LogError(PlayerDataResponseStatus.ConnectionError, "", endpoint.Length > 0 ? endpoint : nameof(ShowConnectionError));
        return MessageBox.OK(Texts.ConnectionErrorText, onClose);
    }

    /// <summary>Returns the madlibs for an error's text.</summary>
    public static MadlibBlock WithCode(Enum code) => MadlibBlock.With("DBG", Convert.ToInt32(code));

    public static void OpenSupportTicket(PlayerDataResponseStatus code, string endpoint, Action onClosed)
    {
        if (CoreManagers.FindManager<ISupportDesk>() is { } desk)
            desk.OpenSupportTicket(code, endpoint, onClosed);
        else
            MessageBox.OK("ERROR_HELP", onClosed, WithCode(code).AddArg("CALL", endpoint).AddArg("ID", LoginIDs.SupportID), icon: "info");
    }

    private static void Tell(Enum code, LocalizationText? text, string endpoint, Action? callback)
    {
        LogError(code, "", endpoint.Length > 0 ? endpoint : nameof(ShowErrorMessage));
        MessageBox.OK(OrGeneral(text), callback, WithCode(code));
    }

    private static void OfferRetry(Enum code, LocalizationText? text, Action retry, Action cancel, string endpoint)
    {
        LogError(code, "", endpoint.Length > 0 ? endpoint : nameof(ShowErrorMessage));
        MessageBox.NetworkRetryCancel(OrGeneral(text), retry, cancel, WithCode(code));
    }

    /// <summary>Returns the text, or a general one if there is none. The game must never reload or quit without a message.</summary>
    private static LocalizationText OrGeneral(LocalizationText? text) => text is not null && !text.IsNullOrEmpty() ? text : new("ERROR_OTHER");

    /// <param name="lostAt">When the request failed, in real seconds.</param>
    private static IEnumerator WaitForConnection(string endpoint, double lostAt)
    {
        // Measured in seconds, because each check of a service that hangs takes as long as its time-out.
        while (Clock.RealNow < lostAt + SILENT_CHECK_SECONDS)
        {
            yield return Wait.RealSeconds(SILENT_CHECK_DELAY);
            yield return Reachability.Check();
            if (Reachability.IsConnected)
                yield break;
        }
        var isClosed = false;
        var screen = ShowConnectionError(() => isClosed = true, endpoint)?.Owner.GetAbove<UIScreen>();

        // If the box couldn't be opened, or was removed without an answer, the queue must not wait forever.
        if (screen is null)
            yield return Wait.RealSeconds(Reachability.PULSE_SECONDS);
        yield return Wait.Until(() => isClosed || screen is not { IsLive: true });
        yield return Reachability.Check();
    }
}
