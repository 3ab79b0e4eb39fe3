namespace MORV.Shared;

/// <summary>Texts that many screens share, as written in <c>content/settings/texts.json</c>: how numbers and times read.</summary>
public sealed partial class LocSettings : TemplateObject
{
    public const string AMOUNT = "AMT";
    public const string MIN = "MIN";
    public const string MAX = "MAX";

    public static readonly int DefaultTID = tid.Of("settings/texts");

    public LocalizationText m_baseIntFormatText = new();
    public LocalizationText m_midIntFormatText = new();
    public LocalizationText m_largeIntFormatText = new();
    public LocalizationText m_minMaxRangeMadlib = new();
    public LocalizationText m_timeDaysHours = new();
    public LocalizationText m_timeHoursMinutes = new();
    public LocalizationText m_timeMinutesSeconds = new();

    /// <summary>At most five digits: from 100,000 on it counts thousands, from 100,000,000 on millions.</summary>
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

    public string GetTextForRange(int min, int max) => min == max
        ? GetTextForNumber(min)
        : m_minMaxRangeMadlib.GetStringWithFormat(MadlibBlock.With(MIN, GetTextForNumber(min)).AddArg(MAX, GetTextForNumber(max)));

    /// <summary>In its two largest units.</summary>
    public string GetTextForTime(TimeSpan time)
    {
        var format = time.Days > 0 ? m_timeDaysHours : time.Hours > 0 ? m_timeHoursMinutes : m_timeMinutesSeconds;
        return format.GetStringWithFormat(
            MadlibBlock.With("DAYS", time.Days).AddArg("HOURS", time.Hours).AddArg("MINUTES", time.Minutes).AddArg("SECONDS", time.Seconds));
    }
}
