[Flags]
public enum DayOfWeekFlags
{
    None = 0,
    Sunday = 1,
    Monday = 2,
    Tuesday = 4,
    Wednesday = 8,
    Thursday = 16,
    Friday = 32,
    Saturday = 64,
}

public static class DayOfWeek_Extensions
{
    public static DayOfWeekFlags AsFlag(this DayOfWeek dayOfWeek) => (DayOfWeekFlags)(1 << (int)dayOfWeek);

    public static bool ContainsDayOfWeek(this DayOfWeekFlags days, DayOfWeek day) => (days & day.AsFlag()) != 0;

    [PublicAPI]
    public static bool IsAll(this DayOfWeekFlags days) => (int)days == 127;
}
