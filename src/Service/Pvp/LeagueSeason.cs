namespace MORV.Service;

/// <summary>A season of the leagues. The scores are counted between its end and the start of the next one.</summary>
internal readonly record struct LeagueSeason(DateTime Start, DateTime End)
{
    public string ID => $"{Start.ToUnixSeconds()}";

    /// <summary>Returns the latest season that has begun.</summary>
    public static LeagueSeason At(Schedule schedule, DateTime utcNow) => new(schedule.GetStartTime(utcNow), schedule.GetEndTime(utcNow));
}
