namespace MORV.Tests;

/// <summary>A clock that moves only by hand. It begins on a Monday at noon.</summary>
public sealed class TestClock : TimeProvider
{
    public DateTime Now { get; set; } = new(2030, 1, 7, 12, 0, 0, DateTimeKind.Utc);

    public void Advance(TimeSpan span) => Now += span;

    public override DateTimeOffset GetUtcNow() => Now;
}
