namespace MORV.Shared;

/// <summary>The random number generator that rules use in this context.</summary>
public sealed class RNGEventData(RandomGenerator rng) : EventData
{
    public RandomGenerator RNG { get; set; } = rng;

    public override EventData Clone() => new RNGEventData(RNG);
}
