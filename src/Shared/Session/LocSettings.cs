namespace MORV.Shared;

/// <summary>Texts that many screens share, as defined in <c>content/settings/texts/</c>, and the formatting of numbers and times.</summary>
[CreateETLObjectType("locsettings")]
public sealed partial class LocSettings : TemplateObject
{
    public const string AMOUNT = "AMT";
    [PublicAPI] public const string CURRENT = "CUR";
    public const string MIN = "MIN";
    public const string MAX = "MAX";
    public const string TIME = "TIME";
    public const string TEXT = "TEXT";
    public const string FACTION = "FACTION";

    public static readonly int DefaultTID = tid.Of("settings/texts");

    private readonly LocalizationText m_baseIntFormatText = new();
    private readonly LocalizationText m_midIntFormatText = new();
    private readonly LocalizationText m_largeIntFormatText = new();
    private readonly LocalizationText m_baseFileSizeText = new();
    private readonly LocalizationText m_kiloFileSizeText = new();
    private readonly LocalizationText m_megaFileSizeText = new();
    private readonly LocalizationText m_gigaFileSizeText = new();
    private readonly LocalizationText m_minMaxRangeMadlib = new();
    private readonly LocalizationText m_timeDaysHours = new();
    private readonly LocalizationText m_timeHoursMinutes = new();
    private readonly LocalizationText m_timeMinutesSeconds = new();
    private readonly LocalizationText m_timeDays = new();
    private readonly LocalizationText m_timeHours = new();
    private readonly LocalizationText m_timeMinutes = new();
    private readonly LocalizationText m_timeSeconds = new();
    private readonly LocalizationText m_daysAgo = new();
    private readonly LocalizationText m_hoursAgo = new();
    private readonly LocalizationText m_minutesAgo = new();

    public LocalizationText BaseFileSizeText => m_baseFileSizeText;
    public LocalizationText KiloFileSizeText => m_kiloFileSizeText;
    public LocalizationText MegaFileSizeText => m_megaFileSizeText;
    public LocalizationText GigaFileSizeText => m_gigaFileSizeText;
    public LocalizationText MinMaxRangeMadlib => m_minMaxRangeMadlib;
    public LocalizationText TimeDaysHours => m_timeDaysHours;
    public LocalizationText TimeHoursMinutes => m_timeHoursMinutes;
    public LocalizationText TimeMinutesSeconds => m_timeMinutesSeconds;
    public LocalizationText TimeDays => m_timeDays;
    public LocalizationText TimeHours => m_timeHours;
    public LocalizationText TimeMinutes => m_timeMinutes;
    public LocalizationText TimeSeconds => m_timeSeconds;
    public LocalizationText DaysAgo => m_daysAgo;
    public LocalizationText HoursAgo => m_hoursAgo;
    public LocalizationText MinutesAgo => m_minutesAgo;

    /// <summary>Uses at most five digits: numbers from 100,000 are shown in thousands, and those from 100,000,000 in millions.</summary>
    public string GetTextForNumber(int value)
    {
        var (format, unit) = Math.Abs((long)value) switch
        {
            >= 100_000_000 => (m_largeIntFormatText, 1_000_000),
            >= 100_000 => (m_midIntFormatText, 1_000),
            _ => (m_baseIntFormatText, 1),
        };
        return format.GetStringWithFormat(MadlibBlock.With(AMOUNT, value / unit));
    }

    /// <summary>Returns a number of bytes in the largest suitable unit. Each unit is 1,000 times the previous one.</summary>
    [PublicAPI]
    public string GetFileSizeText(int value)
    {
        var (format, unit) = Math.Abs((long)value) switch
        {
            >= 1_000_000_000 => (m_gigaFileSizeText, 1e9),
            >= 1_000_000 => (m_megaFileSizeText, 1e6),
            >= 1_000 => (m_kiloFileSizeText, 1e3),
            _ => (m_baseFileSizeText, 1),
        };
        return format.GetStringWithFormat(MadlibBlock.With(AMOUNT, (float)value / unit));
    }

    public string GetTextForRange(int min, int max) => min == max
        ? GetTextForNumber(min)
        : m_minMaxRangeMadlib.GetStringWithFormat(MadlibBlock.With(MIN, GetTextForNumber(min)).AddArg(MAX, GetTextForNumber(max)));

    /// <summary>Returns a countdown in its two largest units. Fractions of a second are rounded up.</summary>
    public string GenerateTimeTextForSeconds(double seconds)
    {
        var time = TimeSpan.FromSeconds(WholeSeconds(seconds));
        var format = time switch
        {
            { Days: > 0 } => m_timeDaysHours,
            { Hours: > 0 } => m_timeHoursMinutes,
            _ => m_timeMinutesSeconds,
        };
        return format.GetStringWithFormat(
            MadlibBlock.With("DAYS", time.Days).AddArg("HOURS", time.Hours)
                .AddArg("MINUTES", time.Minutes).AddArg("SECONDS", time.Seconds));
    }

    [PublicAPI]
    public string GenerateTimeRemainingText(DateTime endTime, DateTime utcNow) =>
        GenerateTimeTextForSeconds((endTime - utcNow).TotalSeconds);

    /// <summary>Returns a time in its largest unit, rounded up: 90 seconds are "2 minutes".</summary>
    public string GenerateHighestUnitTimeText(double seconds)
    {
        var madlibs = new MadlibBlock();
        return GenerateHighestUnitTimeText(seconds, madlibs).GetStringWithFormat(madlibs);
    }

    /// <summary>For labels that fill in the parameters themselves. The number is added to <paramref name="madlibs"/>.</summary>
    public LocalizationText GenerateHighestUnitTimeText(double seconds, MadlibBlock madlibs)
    {
        var (format, name, unit) = WholeSeconds(seconds) switch
        {
            >= TimeHelpers.SECONDS_PER_DAY => (m_timeDays, "DAYS", TimeHelpers.SECONDS_PER_DAY),
            >= TimeHelpers.SECONDS_PER_HOUR => (m_timeHours, "HOURS", TimeHelpers.SECONDS_PER_HOUR),
            >= TimeHelpers.SECONDS_PER_MINUTE => (m_timeMinutes, "MINUTES", TimeHelpers.SECONDS_PER_MINUTE),
            _ => (m_timeSeconds, "SECONDS", 1),
        };
        madlibs.AddArg(name, (int)Math.Ceiling((double)WholeSeconds(seconds) / unit));
        return format;
    }

    /// <summary>
    /// Returns how long ago something happened, in the largest unit. These are separate texts because "ago" can change the word for the
    /// unit: in German, 2 days are "2 Tage", but 2 days ago is "vor 2 Tagen".
    /// </summary>
    public string GenerateAgeText(double seconds)
    {
        if (seconds < TimeHelpers.SECONDS_PER_MINUTE)
            return m_now.Text;
        var madlibs = new MadlibBlock();
        var length = GenerateHighestUnitTimeText(seconds, madlibs);
        var age = length == m_timeDays ? m_daysAgo : length == m_timeHours ? m_hoursAgo : m_minutesAgo;
        return age.GetStringWithFormat(madlibs);
    }

    /// <summary>Returns 0 for negative times.</summary>
    private static int WholeSeconds(double seconds) => Math.Max(int.CreateSaturating(Math.Ceiling(seconds)), 0);
}
