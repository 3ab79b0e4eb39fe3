namespace MORV.Service;

/// <summary>A simulated player. Everything about them follows from the world's seed and their number, and never changes.</summary>
internal sealed class Inhabitant
{
    /// <summary>Sets their ids apart from those of accounts.</summary>
    private const short ID_MARK = 1;

    private readonly InhabitantSettings.Hours m_hours;

    /// <summary>How many slots their local time is ahead of UTC.</summary>
    private readonly int m_localOffset;

    public Inhabitant(int number, int strength, StableRandom random, InhabitantSettings settings, GameSession rules, int localOffset)
    {
        Number = number;
        Strength = strength;
        Random = random;
        m_localOffset = localOffset;
        PlayerID = $"{new Guid(number, ID_MARK, 0, new byte[8])}";
        FavouriteFactionTID = random.For("faction").Pick(rules.GameSettings.FactionDescriptorTIDs);
        Diligence = settings.m_leastDiligence + random.For("diligence").Below(100 - settings.m_leastDiligence);
        Talkativeness = random.For("talk").Below(101);
        m_hours = random.For("hours").Pick(settings.m_hours);
    }

    public int Number { get; }
    public string PlayerID { get; }

    /// <summary>From 0 for a beginner's heroes to 100 for those of a player who is past the last board.</summary>
    public int Strength { get; }

    public int FavouriteFactionTID { get; }

    /// <summary>On how many days of a hundred they do what can be done daily.</summary>
    public int Diligence { get; }

    /// <summary>From 0 for somebody who never writes to 100.</summary>
    public int Talkativeness { get; }

    /// <summary>Their own random values, for anything else that has to be decided about them.</summary>
    public StableRandom Random { get; }

    private int FirstSlot => m_hours.m_from * TimeSlot.PER_HOUR;
    private int SlotCount => (m_hours.m_until - m_hours.m_from) * TimeSlot.PER_HOUR;

    public bool IsOnline(TimeSlot slot) => SinceArrival(slot) < SlotCount;

    /// <summary>Whether they do a daily chore in this slot. It happens once in their hours, on the days on which they are diligent.</summary>
    /// <param name="chore">The name of the chore, and whom it is for.</param>
    public bool DoesDailyChore(StableRandom chore, TimeSlot slot) => IsOnline(slot) && TimeOf(chore, slot.Number - SinceArrival(slot)) == slot.Number;

    /// <summary>Returns all times within these slots, the last one included, at which they do a daily chore: at most one a day.</summary>
    /// <param name="chore">The name of the chore, and whom it is for.</param>
    public IEnumerable<TimeSlot> DailyChoreTimes(StableRandom chore, TimeSlot first, TimeSlot last)
    {
        for (var arrival = first.Number - SinceArrival(first); arrival <= last.Number; arrival += TimeSlot.PER_DAY)
        {
            if (TimeOf(chore, arrival) is { } time && time >= first.Number && time <= last.Number)
                yield return new(time);
        }
    }

    /// <summary>Returns the current time if they are online, otherwise the end of their latest hours.</summary>
    public DateTime LastSeen(DateTime utcNow)
    {
        var slot = TimeSlot.At(utcNow);
        return IsOnline(slot) ? utcNow : new TimeSlot(slot.Number - SinceArrival(slot) + SlotCount).Start;
    }

    /// <summary>Returns the hour in their own time zone.</summary>
    public int HourAt(TimeSlot slot) => (int)((slot.Number + m_localOffset) % TimeSlot.PER_DAY / TimeSlot.PER_HOUR);

    /// <param name="arrival">The slot in which their hours begin on that day.</param>
    /// <returns>Null if they don't do it on that day.</returns>
    private long? TimeOf(StableRandom chore, long arrival)
    {
        var today = chore.For(Number).For(arrival);
        return today.For("at all").Chance(Diligence) ? arrival + today.Below(SlotCount) : null;
    }

    private long SinceArrival(TimeSlot slot) => (slot.Number + m_localOffset - FirstSlot + TimeSlot.PER_DAY) % TimeSlot.PER_DAY;
}
