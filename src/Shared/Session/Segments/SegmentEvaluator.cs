namespace MORV.Shared;

/// <summary>Decides whether a player enters a timed segment.</summary>
public abstract class SegmentEvaluator : PolymorphicObject
{
    /// <param name="pid">The player's profile id, or a substitute for it.</param>
    public abstract bool ShouldEnter(string pid);
}
