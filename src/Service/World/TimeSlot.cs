namespace MORV.Service;

/// <summary>The smallest unit of time for the inhabitants. Everything in a slot happens at its start.</summary>
/// <param name="Number">The number of the slot since 1970.</param>
internal readonly record struct TimeSlot(long Number)
{
    public const int MINUTES = 2;
    public const int PER_HOUR = 60 / MINUTES;
    public const int PER_DAY = 24 * PER_HOUR;

    public DateTime Start => DateTime.UnixEpoch.AddTicks(Number * MINUTES * TimeSpan.TicksPerMinute);

    public static TimeSlot At(DateTime utc) => new((utc - DateTime.UnixEpoch).Ticks / (MINUTES * TimeSpan.TicksPerMinute));
}
