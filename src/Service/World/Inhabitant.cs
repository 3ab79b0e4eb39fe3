namespace MORV.Service;

/// <summary>One of the others at the table. All of it follows from the world's seed and their number, and none of it ever changes.</summary>
internal sealed class Inhabitant
{
    /// <summary>Sets their ids apart from those of accounts.</summary>
    private const short ID_MARK = 1;

    private readonly InhabitantSettings.Hours m_hours;

    /// <summary>By so many slots the local day is ahead of UTC.</summary>
    private readonly int m_localOffset;

    public Inhabitant(int number, int strength, StableRandom luck, InhabitantSettings settings, GameSession rules, int localOffset)
    {
        Number = number;
        Strength = strength;
        Random = luck;
        m_localOffset = localOffset;
        PlayerID = $"{new Guid(number, ID_MARK, 0, new byte[8])}";
        FavouriteFactionTID = luck.For("faction").Pick(rules.GameSettings.m_factionDescriptorTIDs);
        Diligence = settings.m_leastDiligence + luck.For("diligence").Below(100 - settings.m_leastDiligence);
        Talkativeness = luck.For("talk").Below(101);
        m_hours = luck.For("hours").Pick(settings.m_hours);
    }

    public int Number { get; }
    public string PlayerID { get; }

    /// <summary>From 0, a first evening's heroes, to 100, beyond the last board.</summary>
    public int Strength { get; }

    public int FavouriteFactionTID { get; }

    /// <summary>On how many days of a hundred they do what can be done daily.</summary>
    public int Diligence { get; }

    /// <summary>From 0, never a word, to 100.</summary>
    public int Talkativeness { get; }

    /// <summary>Their own, for whatever else is to be fixed about them.</summary>
    public StableRandom Random { get; }

    private int FirstSlot => m_hours.m_from * TimeSlot.PER_HOUR;
    private int SlotCount => (m_hours.m_until - m_hours.m_from) * TimeSlot.PER_HOUR;

    public bool IsOnline(TimeSlot slot) => SinceArrival(slot) < SlotCount;

    /// <summary>True in one slot of their hours, on the days on which they are diligent.</summary>
    /// <param name="chore">Names what is done, and for whom.</param>
    public bool DoesDailyChore(StableRandom chore, TimeSlot slot) => IsOnline(slot) && TimeOf(chore, slot.Number - SinceArrival(slot)) == slot.Number;

    /// <summary>All times at which they do it within these slots, the last one included: at most one a day.</summary>
    /// <param name="chore">Names what is done, and for whom.</param>
    public IEnumerable<TimeSlot> DailyChoreTimes(StableRandom chore, TimeSlot first, TimeSlot last)
    {
        for (var arrival = first.Number - SinceArrival(first); arrival <= last.Number; arrival += TimeSlot.PER_DAY)
        {
            if (TimeOf(chore, arrival) is { } time && time >= first.Number && time <= last.Number)
                yield return new(time);
        }
    }

    /// <summary>Now, in their hours; else when those last ended.</summary>
    public DateTime LastSeen(DateTime utcNow)
    {
        var slot = TimeSlot.At(utcNow);
        return IsOnline(slot) ? utcNow : new TimeSlot(slot.Number - SinceArrival(slot) + SlotCount).Start;
    }

    /// <summary>By their own clock.</summary>
    public int HourAt(TimeSlot slot) => (int)((slot.Number + m_localOffset) % TimeSlot.PER_DAY / TimeSlot.PER_HOUR);

    /// <param name="arrival">The slot in which they come to the table that day.</param>
    /// <returns>Null: not on that day.</returns>
    private long? TimeOf(StableRandom chore, long arrival)
    {
        var today = chore.For(Number).For(arrival);
        return today.For("at all").Chance(Diligence) ? arrival + today.Below(SlotCount) : null;
    }

    private long SinceArrival(TimeSlot slot) => (slot.Number + m_localOffset - FirstSlot + TimeSlot.PER_DAY) % TimeSlot.PER_DAY;
}
