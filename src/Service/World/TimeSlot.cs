namespace MORV.Service;

/// <summary>The smallest piece of the world's time. What happens in it happens at its start.</summary>
/// <param name="Number">Counted from 1970.</param>
internal readonly record struct TimeSlot(long Number)
{
    public const int MINUTES = 2;
    public const int PER_HOUR = 60 / MINUTES;
    public const int PER_DAY = 24 * PER_HOUR;

    public DateTime Start => DateTime.UnixEpoch.AddTicks(Number * MINUTES * TimeSpan.TicksPerMinute);

    public static TimeSlot At(DateTime utc) => new((utc - DateTime.UnixEpoch).Ticks / (MINUTES * TimeSpan.TicksPerMinute));
}
