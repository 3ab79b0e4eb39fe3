using Platform.Goals;
using Platform.GoalsService;
using static MORV.Shared.GoalSettings;
using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>Keeps the player's goals in sync with the service, and counts the playing time.</summary>
[StartsWithGame(StartOrder.Goals)]
public sealed partial class MORVGoalManager : ClientServiceGoalManager
{
    static MORVGoalManager() => AppStatics.OnReset(() =>
    {
        OnGoalUpdatesAppliedStart = null;
        OnGoalUpdatesAppliedComplete = null;
    });

    /// <summary>Raised when an answer has been applied to the goals, but not yet to the rest of the player's state.</summary>
    public static event Action<GoalUpdateResponseMessage>? OnGoalUpdatesAppliedStart;

    [PublicAPI] public static event Action<GoalUpdateResponseMessage>? OnGoalUpdatesAppliedComplete;

    public static new MORVGoalManager Instance => (MORVGoalManager)GoalManager.Instance;

    public new MORVClientGoalSystemState? GoalState => base.GoalState as MORVClientGoalSystemState;

    protected override Type GoalUpdateResponseType => typeof(MORVGoalUpdateResponseMessage);

    private static GoalSaveDataContainer Container => Session.GoalSaveData;

    /// <param name="finalHandler">Also called after an error, and if nothing could be sent.</param>
    public void CheckForGoalsUpdate(Action? finalHandler = null) => PlayerDataManager.Instance.RequestAndApply<InventoryModifyingResponseMessage>(
        GOALS_API, nameof(CheckForGoalsUpdate), MakeGoalsUpdateMessage(), new ReportingErrorHandler(), _ => finalHandler?.Invoke(),
        _ => finalHandler?.Invoke(), blockPlayerInput: false, onNotSent: () => finalHandler?.Invoke());

    public void MarkSeenGoalReset(GoalType goalType)
    {
        if (!IsGoalResetSeen(goalType))
            Send(nameof(MarkSeenGoalReset), new GoalTypeRequestMessage { GoalType = goalType }, blockPlayerInput: false);
    }

    /// <summary>Makes the service send all goals of a kind again.</summary>
    public void ResyncGoalsByType(GoalType goalType) => PlayerDataManager.Instance.RequestAndApply<ResyncGoalsByTypeResponseMessage>(
        GOALS_API, nameof(ResyncGoalsByType), new ResyncGoalsByTypeRequestMessage { GoalType = goalType }, new ReportingErrorHandler());

    public bool IsGoalResetSeen(GoalType goalType) => Container.IsGoalResetSeen(goalType);

    /// <returns>In seconds; 0 if a reset is due, or if such goals are never reset.</returns>
    public double GetResetTimeRemaining(GoalType goalType, params ReadOnlySpan<GoalType> additionalGoalTypes) =>
        Math.Max(0, (Container.GetNextResetTime(goalType, additionalGoalTypes) - Session.UtcNow).TotalSeconds);

    public List<MORVGoalInstance> GetGoalsByType(GoalType goalType) =>
        [.. RegisteredGoals.OfType<MORVGoalInstance>().Where(goal => goal.Type == goalType)];

    protected override void OnCreateInstance()
    {
        base.OnCreateInstance();
        PlayerDataManager.Instance.OnPollsStart += StartPolls;
        SaveDataManager.OnPlayerDataLoaded += RestartGoalsTimer;
        SegmentationManager.OnSegmentsChanged += OnSegmentsChanged;

        // Nobody else handles these errors, and the player is waiting for an answer.
        OnGoalError += TellOfError;
    }

    protected override void OnDestroyed()
    {
        SaveDataManager.OnPlayerDataLoaded -= RestartGoalsTimer;
        SegmentationManager.OnSegmentsChanged -= OnSegmentsChanged;
        StopGoalsTimer();
        base.OnDestroyed();
    }

    protected override GoalSystemState CreateGoalState() => Session.GoalSystem;

    protected override bool SendCGSRequestInternal(string call, object message, Action<ServiceResponse?> responseCallback) =>
        PlayerDataManager.Instance.SendCGSRequest(GOALS_API, call, message, responseCallback, blockPlayerInput: true);

    protected override void OnGoalUpdatesApplied(GoalUpdateResponseMessage response)
    {
        OnGoalUpdatesAppliedStart?.Invoke(response);
        if (response is not MORVGoalUpdateResponseMessage { Modifications: { } modifications })
            return;

        PlayerDataManager.Instance.UpdateCache(nameof(OnGoalUpdatesApplied), modifications);
        OnGoalUpdatesAppliedComplete?.Invoke(response);
    }

    private static void Send(string call, object? message, bool blockPlayerInput = true) => PlayerDataManager.Instance.RequestAndApply(
        GOALS_API, call, message, new ReportingErrorHandler(), blockPlayerInput: blockPlayerInput);

    private static void TellOfError(GoalServiceErrorCode code)
    {
        // If the player collects all goals at once, each is a separate call, but the message is only needed once.
        if (Session.LocSettings.GetServiceErrorText(code) is { } text && MessageBox.IsShowing(text))
            ServiceManager.LogError(code, "", nameof(CollectRewards));
        else
            // If only the answer was lost, the player has the reward, so their data is reloaded.
            ServiceManager.ShowErrorMessage(
                code, nameof(CollectRewards), code == GoalServiceErrorCode.ServerResponseNull ? PlayerDataManager.Instance.ForcePlayerDataReload : null);
    }

    private void OnSegmentsChanged()
    {
        foreach (var goal in RegisteredGoals)
            goal.ReloadAsset();
    }

    /// <summary>Reports errors to the analytics without bothering the player.</summary>
    private sealed class ReportingErrorHandler() : NetworkErrorHandler(null)
    {
        protected override void OnServerConfigurationError(PlayerDataResponseStatus code) => OnCancelOnlyError(code);

        protected override void OnCancelOnlyError(PlayerDataResponseStatus code) => ServiceManager.LogError(
            code, code == PlayerDataResponseStatus.SendError ? $"Error sending {EndPointName} Message to server" : "Returned error", EndPointName);

        protected override void DefaultCancelBehavior(bool cancelOnlyError)
        {
        }
    }
}
