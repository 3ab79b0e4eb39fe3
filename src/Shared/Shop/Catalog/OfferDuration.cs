namespace MORV.Shared;

/// <summary>How long an offer is available after it has started.</summary>
[DataSheetObject("offerDuration")]
public sealed class OfferDuration : AutoPropertyBase
{
    [DataSheetField("length")] public float m_length;
    [DataSheetField("span")] public Span m_units;

    public OfferDuration()
    {
    }

    public OfferDuration(OfferDuration? other)
    {
        m_length = other?.m_length ?? 0;
        m_units = other?.m_units ?? default;
    }

    public enum Span { Minutes, Hours, Days, Weeks }

    public float Length => m_length;
    public Span Units => m_units;

    /// <summary>Rounds to milliseconds, so that game and service get the same result.</summary>
    public DateTime CalculateExpiration(DateTime from)
    {
        var days = m_units switch
        {
            Span.Minutes => (double)m_length / TimeHelpers.MINUTES_PER_DAY,
            Span.Hours => (double)m_length / 24,
            Span.Days => m_length,
            Span.Weeks => 7 * m_length,
            _ => 0,
        };
        var milliseconds = Math.Round(days * TimeSpan.MillisecondsPerDay, MidpointRounding.AwayFromZero);
        return milliseconds < (DateTime.MaxValue - from).TotalMilliseconds ? from.AddMilliseconds(milliseconds) : DateTime.MaxValue;
    }
}
