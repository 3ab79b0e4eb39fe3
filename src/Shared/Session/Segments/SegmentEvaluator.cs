namespace MORV.Shared;

/// <summary>Decides whether the player enters a timed segment.</summary>
public abstract class SegmentEvaluator : PolymorphicObject
{
    /// <param name="pid">The player's profile id, or what stands for it.</param>
    public abstract bool ShouldEnter(string pid);
}
