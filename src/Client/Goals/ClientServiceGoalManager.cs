using Platform.Goals;
using static Platform.Networking.ServiceClient;

namespace Platform.GoalsService;

/// <summary>Asks the service to change goals, and applies its answers.</summary>
public abstract class ClientServiceGoalManager : GoalManager
{
    /// <summary>Raised when the service answers with an error. Errors found before a call is sent are only reported to its caller.</summary>
    public event Action<GoalServiceErrorCode>? OnGoalError;

    public new ClientServiceGoalSystemState? GoalState => base.GoalState as ClientServiceGoalSystemState;

    /// <summary>The type of the service's answers, which the game can extend.</summary>
    protected virtual Type GoalUpdateResponseType => typeof(GoalUpdateResponseMessage);

    /// <param name="handler">Not called if the service answers with an error; see <see cref="OnGoalError"/>.</param>
    public void CollectRewards(GoalInstance? goal, Action<GoalServiceErrorCode, GoalUpdateResponseMessage?>? handler)
    {
        if (goal is not { ID: not "", IsCompleted: true })
            handler?.Invoke(GoalServiceErrorCode.InvalidGoal, null);
        else if (goal.Collected)
            handler?.Invoke(GoalServiceErrorCode.AlreadyCollected, null);
        else if (!SendCGSRequest("CollectRewards", new GoalUpdateRequestMessage { GoalID = goal.ID }, OnAnswer))
            handler?.Invoke(GoalServiceErrorCode.SendError, null);

        void OnAnswer(GoalUpdateResponseMessage answer)
        {
            ApplyGoalUpdates(answer);
            handler?.Invoke(answer.ErrorCode, answer);
        }
    }

    public override void CSRSetGoalProgress(string goalID, int progress) => SendCGSRequest(
        nameof(CSRSetGoalProgress), new CSRSetGoalProgressRequestMessage { GoalID = goalID, Progress = progress }, ApplyGoalUpdates);

    public override void CSRSetGoalCollected(string goalID) =>
        SendCGSRequest(nameof(CSRSetGoalCollected), new GoalUpdateRequestMessage { GoalID = goalID }, ApplyGoalUpdates);

    public override void CSRResetGoal(string goalID) =>
        SendCGSRequest(nameof(CSRResetGoal), new GoalUpdateRequestMessage { GoalID = goalID }, ApplyGoalUpdates);

    public void ApplyGoalUpdates(GoalUpdateResponseMessage response)
    {
        if (GoalState is not null)
            response.GoalMods?.Apply(GoalState);
        OnGoalUpdatesApplied(response);
    }

    public bool SendCGSRequest(string call, object message, Action<GoalUpdateResponseMessage> successHandler) =>
        SendCGSRequestInternal(call, message, response => HandleGoalResponse(response, successHandler));

    public GoalUpdateResponseMessage? ValidateResponse(ServiceResponse response) =>
        response.Validate(GoalUpdateResponseType) as GoalUpdateResponseMessage;

    public void HandleGoalResponse(ServiceResponse? response, Action<GoalUpdateResponseMessage> successHandler)
    {
        if (response is null)
            OnGoalError?.Invoke(GoalServiceErrorCode.ServerResponseNull);
        else if (ValidateResponse(response) is not { } answer)
            OnGoalError?.Invoke(GoalServiceErrorCode.ServerResponseCorrupt);
        else if (answer.ErrorCode != GoalServiceErrorCode.None)
            OnGoalError?.Invoke(answer.ErrorCode);
        else if (answer.IsValid())
            successHandler(answer);
        else
            OnGoalError?.Invoke(GoalServiceErrorCode.ServerResponseCorrupt);
    }

    /// <summary>Applies the rest of the answer.</summary>
    protected abstract void OnGoalUpdatesApplied(GoalUpdateResponseMessage response);

    /// <returns>False if the call was refused. The callback isn't called then.</returns>
    protected abstract bool SendCGSRequestInternal(string call, object message, Action<ServiceResponse?> responseCallback);
}
