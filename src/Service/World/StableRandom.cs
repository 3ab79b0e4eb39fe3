namespace MORV.Service;

/// <summary>
/// Random values that don't depend on earlier ones: each follows only from the world's seed and the names that led to it. It is therefore
/// the same whenever, and however often, it is requested. Each question needs its own name: <c>random.For("gift").For(day)</c>.
/// </summary>
internal readonly record struct StableRandom(ulong State)
{
    /// <summary>The seed for rules that use a random generator.</summary>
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

    // Not the string's own hash code, which differs from run to run.
    public StableRandom For(string name)
    {
        var random = this;
        foreach (var letter in name)
            random = random.For(letter);
        return random;
    }

    /// <summary>Returns a number from 0 up to, but not including, the limit.</summary>
    public int Below(int limit) => (int)(State % (ulong)limit);

    public bool Chance(int percent) => Below(100) < percent;

    public T Pick<T>(IReadOnlyList<T> choices) => choices[Below(choices.Count)];

    public IEnumerable<T> Shuffle<T>(IEnumerable<T> things)
    {
        var random = this;
        return things.Index().OrderBy(entry => random.For(entry.Index).State).Select(entry => entry.Item);
    }

    public Guid NewGuid() => new([.. BitConverter.GetBytes(For(0).State), .. BitConverter.GetBytes(For(1).State)]);
}
