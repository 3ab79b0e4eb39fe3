namespace MORV.Service;

/// <summary>The inhabitants and their time. No simulation runs in the background: each call first plays what it is about to look at.</summary>
internal sealed class World
{
    /// <summary>After a longer absence, only this many of the latest days are played.</summary>
    public const int MAX_DAYS_PLAYED = 14;

    private readonly Transaction m_transaction;

    /// <summary>Use <see cref="Transaction.World"/> instead. The first world of a save draws the seed and creates the inhabitants' handles.</summary>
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

    /// <summary>Computes each inhabitant's power in advance, because a leaderboard shows a hundred of them. Other calls can run in between.</summary>
    public static void WarmUp(Players players)
    {
        var number = 0;
        while (players.Transact(LearnPower))
        {
            number++;
            // PERF: the pause lets waiting calls in. Without it they would always find the store locked again, until the last inhabitant is done.
            Thread.Sleep(1);
        }

        // A save without a world has no leaderboards yet.
        bool LearnPower(Transaction transaction)
        {
            if (transaction.Database.Find<WorldRow>(0) is null || number >= transaction.World.Population.All.Count)
                return false;
            transaction.World.Population.PublicDataOf(transaction.World.Population.All[number]);
            return true;
        }
    }

    /// <summary>
    /// Plays each slot of a simulation that has begun since it was last looked at. A new simulation starts now, or
    /// <see cref="ISimulation.SlotsBeforeStart"/> earlier.
    /// </summary>
    public void BringUpToDate(ISimulation simulation)
    {
        var now = TimeSlot.At(m_transaction.UtcNow).Number;
        var stored = m_transaction.Database.Find<TimelineRow>(simulation.Key)?.LastSlot;

        // If the clock is set back, no slot is played twice: the simulation waits until the clock has caught up, but for a day at most.
        var played = ClockBounds.ClampDeadline(stored ?? now - simulation.SlotsBeforeStart, now, TimeSlot.PER_DAY);
        var first = Math.Max(played, now - MAX_DAYS_PLAYED * TimeSlot.PER_DAY) + 1;
        if (first > played + 1)
            simulation.Skip(new(played + 1), new(first - 1));

        var random = Population.Random.For(simulation.Key);
        for (var slot = first; slot <= now; slot++)
            simulation.Play(new(slot), random);
        if (Math.Max(played, now) is var last && last != stored)
            m_transaction.Database.InsertOrReplace(new TimelineRow { Key = simulation.Key, LastSlot = last });
    }

    /// <summary>Forgets how far a simulation was played, once it no longer exists.</summary>
    public void Forget(string key) => m_transaction.Database.Delete<TimelineRow>(key);
}
