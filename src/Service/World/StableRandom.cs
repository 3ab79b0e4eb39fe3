namespace MORV.Service;

/// <summary>
/// Chance without a memory: a draw follows from the world's seed and the names that led here, never from earlier draws. So it is the
/// same whenever, and however often, it is asked for. Each question takes a name of its own: <c>luck.For("gift").For(day)</c>.
/// </summary>
internal readonly record struct StableRandom(ulong State)
{
    /// <summary>For rules that draw from a generator.</summary>
    public int Seed => unchecked((int)State);

    public StableRandom For(long number)
    {
        unchecked
        {
            var mixed = State + 0x9E3779B97F4A7C15 * ((ulong)number + 1);
            mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
            mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
            return new(mixed ^ (mixed >> 31));
        }
    }

    // A text's own hash code differs from run to run.
    public StableRandom For(string name)
    {
        var luck = this;
        foreach (var letter in name)
            luck = luck.For(letter);
        return luck;
    }

    /// <summary>From 0 to one less than the limit.</summary>
    public int Below(int limit) => (int)(State % (ulong)limit);

    public bool Chance(int percent) => Below(100) < percent;

    public T Pick<T>(IReadOnlyList<T> choices) => choices[Below(choices.Count)];

    public IEnumerable<T> Shuffle<T>(IEnumerable<T> things)
    {
        var luck = this;
        return things.Index().OrderBy(entry => luck.For(entry.Index).State).Select(entry => entry.Item);
    }

    public Guid NewGuid() => new([.. BitConverter.GetBytes(For(0).State), .. BitConverter.GetBytes(For(1).State)]);
}
