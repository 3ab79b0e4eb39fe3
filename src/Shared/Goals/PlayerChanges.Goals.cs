using static MORV.Shared.GoalSettings;

namespace MORV.Shared;

/// <summary>Changes to goals.</summary>
public sealed partial class PlayerChanges
{
    private GoalModifications GoalMods => Answer.GoalMods ??= new();

    public void Apply(GoalModification mod)
    {
        // This comes first, because applying it may lead to further modifications, which have to follow it in the response.
        Tell(mod);
        mod.ApplyModification(Session.GoalSystem);
    }

    /// <summary>Adds a change that has already been made to the response.</summary>
    public void Tell(GoalModification mod) => (GoalMods.GoalMods ??= new()).Add(mod);

    public void SetGoalTimer(GoalType goalType, DateTime utcReset)
    {
        GoalMods.UpdatedTimers[goalType] = utcReset.ToUnixSeconds();
        Session.GoalSaveData.UpdateTimer(goalType, utcReset.ToUnixSeconds());
    }

    public void SetGoalResetSeen(GoalType goalType, bool seen)
    {
        var others = Session.GoalSaveData.SeenGoalResets.Where(type => type != goalType);
        GoalMods.SeenGoalResets = seen ? [.. others, goalType] : [.. others];
        Session.GoalSaveData.UpdateSeenGoalResets(GoalMods);
    }

    public void SetActiveGuidingGoal(string goalID) =>
        Session.GoalSaveData.ActiveGuidingGoalID = GoalMods.NextActiveGuidingGoalID = goalID;
}
