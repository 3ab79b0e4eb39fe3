using static MORV.Shared.GoalSettings;

namespace MORV.Shared;

/// <summary>Changes of goals.</summary>
public sealed partial class PlayerChanges
{
    private GoalModifications GoalMods => Answer.GoalMods ??= new();

    public void Apply(GoalModification mod)
    {
        // First: what follows from it is told after it.
        Tell(mod);
        mod.ApplyModification(Session.GoalSystem);
    }

    /// <summary>Puts into the answer what has already happened to a goal.</summary>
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
