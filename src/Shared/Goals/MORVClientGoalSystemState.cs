using Platform.Goals;
using Platform.GoalsService;

namespace MORV.Shared;

/// <summary>The goals of a session, with their records in its container. As it is, it only follows what the service tells it.</summary>
public class MORVClientGoalSystemState(GameSession session, EventDispatcher? eventDispatcher = null)
    : ClientServiceGoalSystemState(eventDispatcher)
{
    /// <summary>The seconds that the player has played in this round.</summary>
    public event Action<int>? OnPlaytimeUpdated;

    public event Action<IReadOnlyList<GoalSettings.GoalType>>? OnSeenGoalResetsUpdated;

    public GameSession Session => session;

    private GoalSaveDataContainer Container => session.GoalSaveData;

    /// <summary>All that an answer says about goals.</summary>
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

    /// <param name="playtimeSeconds">-1: no change.</param>
    public void UpdatePlaytime(int playtimeSeconds)
    {
        if (playtimeSeconds == -1)
            return;
        Container.PlaytimeSecs = playtimeSeconds;
        OnPlaytimeUpdated?.Invoke(playtimeSeconds);
    }

    /// <summary>Only goals that are templates: a board knows its own quests.</summary>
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
