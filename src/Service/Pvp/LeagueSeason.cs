namespace MORV.Service;

/// <summary>One season of the leagues. Between its end and the start of the next the scores are counted.</summary>
internal readonly record struct LeagueSeason(DateTime Start, DateTime End)
{
    public string ID => $"{Start.ToUnixSeconds()}";

    /// <summary>The latest that has begun.</summary>
    public static LeagueSeason At(Schedule schedule, DateTime utcNow) => new(schedule.GetStartTime(utcNow), schedule.GetEndTime(utcNow));
}
