using Platform.Goals;

namespace MORV.Shared;

/// <summary>A goal of this game, of one of its categories.</summary>
public abstract class MORVGoalInstance(IGoalAsset asset, GoalSettings.GoalType type) : GoalInstance(asset)
{
    public GoalSettings.GoalType Type => type;
}
