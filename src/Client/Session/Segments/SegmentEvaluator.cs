namespace MORV.Client;

/// <summary>Decides whether the player enters a timed segment.</summary>
public abstract class SegmentEvaluator : PolymorphicObject
{
    public abstract bool ShouldEnter();
}
