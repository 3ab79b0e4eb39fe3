namespace MORV.Service;

/// <summary>The inhabitants, and the time in which they live. Nothing runs in the background: a call plays what it looks at.</summary>
internal sealed class World
{
    /// <summary>Of a longer absence only the end is played.</summary>
    public const int MAX_DAYS_PLAYED = 14;

    private readonly Transaction m_transaction;

    /// <summary>Ask <see cref="Transaction.World"/>. The first one of a save draws the seed and gives the inhabitants their handles.</summary>
    public World(Transaction transaction)
    {
        m_transaction = transaction;
        var stored = transaction.Database.Find<WorldRow>(0);
        var row = stored ?? new()
        {
            Seed = transaction.Options.Seed ?? RNGHelpers.GetRNGSeed(),
            UtcOffsetMinutes = (int)transaction.Options.Clock.LocalTimeZone.GetUtcOffset(transaction.UtcNow).TotalMinutes,
        };
        Population = Population.Of(row with { Settled = 0 }, transaction.Catalogue);
        if (row.Settled >= Population.All.Count)
            return;

        foreach (var inhabitant in Population.All.Skip(row.Settled))
            Handles.AddInhabitant(transaction.Database, inhabitant.PlayerID, Population.Settings.m_names[inhabitant.Number]);
        transaction.Database.InsertOrReplace(row with { Settled = Population.All.Count });
    }

    public Population Population { get; }

    /// <summary>Works out how strong each inhabitant is, since a board shows a hundred of them. One at a time: players' calls come between.</summary>
    public static void WarmUp(Players players)
    {
        var number = 0;
        while (players.Transact(LearnPower))
        {
            number++;
            // PERF: a call that waits has to wake up first. Without a pause it would find the store taken again, and so on to the last one.
            Thread.Sleep(1);
        }

        // A save without a world has no boards yet.
        bool LearnPower(Transaction transaction)
        {
            if (transaction.Database.Find<WorldRow>(0) is null || number >= transaction.World.Population.All.Count)
                return false;
            transaction.World.Population.PublicDataOf(transaction.World.Population.All[number]);
            return true;
        }
    }

    /// <summary>
    /// Plays each slot that has begun since the thing was last looked at. One that is new begins now, or
    /// <see cref="ISimulation.SlotsBeforeStart"/> earlier.
    /// </summary>
    public void BringUpToDate(ISimulation thing)
    {
        var now = TimeSlot.At(m_transaction.UtcNow).Number;
        var stored = m_transaction.Database.Find<TimelineRow>(thing.Key)?.LastSlot;

        // No slot is played twice when the clock goes back: the thing waits for it. After a very wrong clock it waits a day at most.
        var played = ClockBounds.Deadline(stored ?? now - thing.SlotsBeforeStart, now, TimeSlot.PER_DAY);
        var first = Math.Max(played, now - MAX_DAYS_PLAYED * TimeSlot.PER_DAY) + 1;
        if (first > played + 1)
            thing.Skip(new(played + 1), new(first - 1));

        var luck = Population.Random.For(thing.Key);
        for (var slot = first; slot <= now; slot++)
            thing.Play(new(slot), luck);
        if (Math.Max(played, now) is var last && last != stored)
            m_transaction.Database.InsertOrReplace(new TimelineRow { Key = thing.Key, LastSlot = last });
    }

    /// <summary>For a thing that is no more.</summary>
    public void Forget(string key) => m_transaction.Database.Delete<TimelineRow>(key);
}
