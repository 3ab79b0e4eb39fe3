using System.Diagnostics;
using MORV.Service;

namespace MORV.Tests;

/// <summary>
/// Measures how long it takes to create the inhabitants, and to catch up with a full list of friends and all guilds after an absence. Both
/// include the write to the disk.
/// </summary>
public sealed class WorldBenchmark : IBenchmark
{
    public void Run()
    {
        using var rig = ServiceRig.Unchecked();
        var friends = new FriendWire(rig.NewPlayer());
        var contactID = friends.Player.ContactID;

        // This happens only once per save, so it is measured without a warm-up.
        var making = Stopwatch.StartNew();
        rig.Arrange(contactID, call => call.Transaction.MakeWorld());
        Figures.Print("world-make", making.Elapsed.TotalMilliseconds, "ms");

        for (var round = 0; round < 3; round++)
            friends.InviteStrangers(10);
        foreach (var (name, days) in new[] { ("day", 1), ("year", 365) })
        {
            Measure($"world-catch-up-{name}", days, call => FriendSimulation.BringUpToDate(call.Transaction, call.PlayerID));
            Measure($"guilds-catch-up-{name}", days, call => GuildSimulation.BringUpToDate(call.Transaction));
        }

        void Measure(string name, int days, Action<Call> look) => Figures.Print(
            name, Figures.Median(() => rig.Arrange(contactID, look), rounds: 20, before: () => rig.Clock.Advance(TimeSpan.FromDays(days))), "ms");
    }
}
