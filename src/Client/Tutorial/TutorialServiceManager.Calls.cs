using Platform.Reporting;
using static Platform.Networking.ServiceClient;

namespace MORV.Client;

// The calls to the service, and how its answers are handled.
public abstract partial class TutorialServiceManager
{
    public virtual string API => TUTORIAL_API;

    /// <summary>Completes the tutorial with this id, if it is running or queued.</summary>
    public void CompleteTutorial(int tutorialTID)
    {
        if (tutorialTID != tid.NULL)
            CompleteTutorial(ActiveTutorial?.TID == tutorialTID ? m_activeTutorial : Find(m_queuedTutorials, tutorialTID));
    }

    /// <summary>Tells the service that a tutorial is complete. If that can't be sent, it is retried after a pause.</summary>
    public void CompleteTutorial(TutorialEventParticipantPair? pair)
    {
        if (pair is null)
            return;
        pair.m_completed = true;
        var message = new CompleteTutorialRequestMessage { TutorialTID = pair.m_tutorial.TID, IgnoreComplete = pair.m_ignoreCompleted };
        if (SendCGSRequest(nameof(CompleteTutorial), message, response => CompleteTutorialResponseHandler(response, pair)))
            return;
        ScheduleRetry(pair);
        Report(pair.m_tutorial, "error_ending", "SendCGSRequest failed");
    }

    public void CSRCompleteTutorial(int tutorialTID, bool runResults)
    {
        if (tutorialTID != tid.NULL)
            SendCSRRequest(nameof(CSRCompleteTutorial), new CompleteTutorialRequestMessage { TutorialTID = tutorialTID, CSRRunResults = runResults });
    }

    public void CSRRemoveCompleteTutorial(int tutorialTID)
    {
        if (tutorialTID != tid.NULL)
            SendCSRRequest(nameof(CSRRemoveCompleteTutorial), new CompleteTutorialRequestMessage { TutorialTID = tutorialTID });
    }

    [PublicAPI]
    public void CSREnableTutorials(bool value) => SendCSRRequest<TutorialServiceResponse>(
        nameof(CSREnableTutorials), new CSREnableTutorialsRequestMessage { Enable = value }, _ => { });

    public void CSRMassCompleteTutorials(IEnumerable<int> tutorialTIDs) =>
        SendCSRRequest(nameof(CSRMassCompleteTutorials), new CSRMassCompleteTutorialsRequestMessage { TutorialTIDs = [.. tutorialTIDs] });

    public void LogError(string error, string endpointName, TutorialResponseStatus errorCode) =>
        AnalyticsReporting.SubmitErrorMessage(API, (int)errorCode, error, endpointName);

    public static (T? Answer, TutorialResponseStatus Error) GetResponseOrError<T>(ServiceResponse? response) where T : TutorialServiceResponse
    {
        if (response is null)
            return (null, TutorialResponseStatus.ServerResponseNull);
        if (response.StatusCode == WebResponseCodes.INVALID_SERVICE)
            return (null, TutorialResponseStatus.SystemDisabled);
        return response.Validate<T>() is { } answer ? (answer, answer.ErrorCode) : (null, TutorialResponseStatus.ServerResponseCorrupt);
    }

    /// <summary>The player's input is blocked until the service has answered.</summary>
    public bool SendCGSRequest(string call, object message, Action<ServiceResponse?> responseHandler) =>
        ServiceManager.Instance.SendCGSRequest(API, call, message, responseHandler, blockPlayerInput: true);

    /// <summary>Starts a tutorial. Its graph runs at once, before the service has answered.</summary>
    protected void StartTutorial(TutorialEventParticipantPair? pair)
    {
        if (pair is null)
            return;
        if (m_startingTutorial is not null)
        {
            sm_log.Warning("Trying to start a new tutorial while one has already been started.  : m_startingTutorial.m_tutorial.TID="
                + $"{m_startingTutorial.m_tutorial.TID} a_tutorialPair.m_tutorial.TID={pair.m_tutorial.TID}");
            return;
        }
        pair.m_tutorial.StartGraph(pair.m_eventParticipant);
        var message = new StartTutorialRequestMessage { TutorialTID = pair.m_tutorial.TID, IgnoreComplete = pair.m_ignoreCompleted };
        m_startingTutorial = pair;
        if (!SendCGSRequest(nameof(StartTutorial), message, response => StartTutorialResponseHandler(response, pair)))
        {
            m_startingTutorial = null;
            AddToErrorList(pair);
            return;
        }
        Report(pair.m_tutorial, "starting");
    }

    /// <summary>Forgets the tutorial that is starting, so that it can be started again.</summary>
    protected void ForgetStartingTutorial() => m_startingTutorial = null;

    protected virtual void OnTutorialStartError(ServiceResponse? response, TutorialResponseStatus errorCode, TutorialEventParticipantPair pair)
    {
        LogError("StartTutorial returned error", nameof(StartTutorial), errorCode);
        if (errorCode != TutorialResponseStatus.AlreadyCompleted)
            Report(pair.m_tutorial, "error_starting");
        PutOff(pair, errorCode);
    }

    protected virtual void OnTutorialCompleteError(ServiceResponse? response, TutorialResponseStatus errorCode, TutorialEventParticipantPair pair)
    {
        ScheduleRetry(pair);
        Report(pair.m_tutorial, "error_ending", $"response from server: {(int)errorCode}");
        LogError("CompleteTutorial returned error", nameof(CompleteTutorial), errorCode);
    }

    private void StartTutorialResponseHandler(ServiceResponse? response, TutorialEventParticipantPair pair)
    {
        var (answer, error) = GetResponseOrError<TutorialInitDataResponse>(response);

        // The tutorial may have been aborted in the meantime.
        if (pair != m_startingTutorial)
            return;
        if (error != TutorialResponseStatus.None)
        {
            OnTutorialStartError(response, error, pair);
            return;
        }
        m_startingTutorial = null;

        // Earlier attempts to start this tutorial share its graph. If they were dequeued below, that would reset it, and the tutorial would
        // count as completed before the player has seen it.
        m_queuedTutorials.RemoveAll(other => other.m_tutorial == pair.m_tutorial);
        m_erroredTutorials.RemoveAll(other => other.m_tutorial == pair.m_tutorial);
        UpdateTutorialState(answer?.InitData);
        m_activeTutorial = pair;
        Report(pair.m_tutorial, "started");
    }

    private void CompleteTutorialResponseHandler(ServiceResponse? response, TutorialEventParticipantPair pair)
    {
        var (answer, error) = GetResponseOrError<TutorialInitDataResponse>(response);
        if (error != TutorialResponseStatus.None)
        {
            OnTutorialCompleteError(response, error, pair);
            return;
        }
        EndActiveTutorial();
        OnTutorialCompleted(pair.m_tutorial);
        UpdateTutorialState(answer?.InitData);
    }

    /// <summary>
    /// Handles the request of a tutorial that has run to its end. Its completion id is used as a tutorial's id on purpose: if it names another
    /// tutorial, that one is completed in its place. The request may also come from a tutorial that is nested in the running one, which then
    /// continues.
    /// </summary>
    private void CompleteByCompletionID(int completionID)
    {
        var ended = m_activeTutorial?.m_tutorial.CompletionID == completionID ? m_activeTutorial : null;
        ended?.m_completed = true;
        if (GetQueuedTutorial(completionID) is not null)
            CompleteTutorial(completionID);
        else
            CompleteTutorial(ended);
    }

    /// <summary>Lets other tutorials start. This one is retried later, unless the player has already completed it.</summary>
    protected void PutOff(TutorialEventParticipantPair pair, TutorialResponseStatus errorCode)
    {
        if (errorCode == TutorialResponseStatus.AlreadyCompleted)
            m_queuedTutorials.Remove(pair);
        else
            AddToErrorList(pair);
        m_startingTutorial = null;

        // By then the player may be elsewhere, so its conditions must be checked again.
        pair.m_tutorial.Reset();
    }

    /// <summary>Tells the service about the tutorial's end again after a pause.</summary>
    protected void ScheduleRetry(TutorialEventParticipantPair pair)
    {
        foreach (var waiting in new[] { pair, m_activeTutorial }.OfType<TutorialEventParticipantPair>())
        {
            waiting.m_completed = false;
            waiting.RetryAt = Clock.Now + COMPLETE_RETRY_PAUSE;
        }
    }

    private void SendCSRRequest(string call, object message) =>
        SendCSRRequest<TutorialInitDataResponse>(call, message, answer => UpdateTutorialState(answer.InitData));

    private void SendCSRRequest<T>(string call, object message, Action<T> onSuccess) where T : TutorialServiceResponse
    {
        if (!SendCGSRequest(call, message, OnAnswer))
            LogError($"Error Sending {call} message to server", call, TutorialResponseStatus.SendFailed);

        void OnAnswer(ServiceResponse? response)
        {
            var (answer, error) = GetResponseOrError<T>(response);
            if (error != TutorialResponseStatus.None)
                LogError("CSR Command returned error", call, error);
            else
                onSuccess(answer!);
        }
    }
}
