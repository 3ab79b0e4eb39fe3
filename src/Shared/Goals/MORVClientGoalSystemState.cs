using Platform.Goals;
using Platform.GoalsService;

namespace MORV.Shared;

/// <summary>
/// The goals of a session, whose records are in the session's container. This base class only follows the service; it counts nothing
/// itself.
/// </summary>
public class MORVClientGoalSystemState(GameSession session, EventDispatcher? eventDispatcher = null)
    : ClientServiceGoalSystemState(eventDispatcher)
{
    /// <summary>Raised with the seconds that the player has played in this round.</summary>
    public event Action<int>? OnPlaytimeUpdated;

    public event Action<IReadOnlyList<GoalSettings.GoalType>>? OnSeenGoalResetsUpdated;

    public GameSession Session => session;

    private GoalSaveDataContainer Container => session.GoalSaveData;

    /// <summary>Applies all changes to goals in a response.</summary>
    public void UpdateGoals(GoalModifications goalModifications)
    {
        goalModifications.GoalMods?.Apply(this);
        foreach (var (type, time) in goalModifications.UpdatedTimers)
            Container.UpdateTimer(type, time);
        if (goalModifications.SeenGoalResets is not null)
        {
            Container.UpdateSeenGoalResets(goalModifications);
            OnSeenGoalResetsUpdated?.Invoke(Container.SeenGoalResets);
        }
        Container.ActiveGuidingGoalID = goalModifications.NextActiveGuidingGoalID ?? Container.ActiveGuidingGoalID;
    }

    /// <param name="playtimeSeconds">-1 for no change.</param>
    public void UpdatePlaytime(int playtimeSeconds)
    {
        if (playtimeSeconds == -1)
            return;
        Container.PlaytimeSecs = playtimeSeconds;
        OnPlaytimeUpdated?.Invoke(playtimeSeconds);
    }

    /// <summary>Only finds goals that are templates, because a board manages its own quests.</summary>
    public override IGoalAsset? GetAssetForID(string goalID) =>
        session.Loader.LoadAsset<MORVGoalTemplate>(MORVGoalInstance.GetTIDFromGoalID(goalID));

    public override void SaveNewGoalData(IGoalSaveData saveData)
    {
        if (saveData is GoalSaveDataV2 record)
            Container.UpdateGoal(record);
    }

    protected override GoalInstance? CreateGoalFromSaveData(IGoalAsset asset, IGoalSaveData saveData) =>
        saveData is GoalSaveDataV2 record ? new MORVGoalInstance(asset, record.Type, session.Loader) : null;

    protected override IGoalSaveData? GetSaveData(GoalInstance goal, bool trackChanges) => Container.GetOrCreateGoalSaveData(goal, this);

    protected override void GoalUnregistered(GoalInstance goal, bool trackChanges)
    {
        if (trackChanges)
            Container.RemoveGoal((MORVGoalInstance)goal);
    }
}
