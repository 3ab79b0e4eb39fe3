using System.Diagnostics;
using MORV.Service;

namespace MORV.Tests;

/// <summary>Making the inhabitants, and catching up with a full list of friends and all guilds after an absence. Each with its write on the disk.</summary>
public sealed class WorldBenchmark : IBenchmark
{
    public void Run()
    {
        using var rig = ServiceRig.Unchecked();
        var friends = new FriendWire(rig.NewPlayer());
        var contactID = friends.Player.ContactID;

        // It happens once for a save, so it is measured cold.
        var making = Stopwatch.StartNew();
        rig.Arrange(contactID, call => call.Transaction.MakeWorld());
        Figures.Print("world-make", making.Elapsed.TotalMilliseconds, "ms");

        for (var round = 0; round < 3; round++)
            friends.InviteStrangers(10);
        foreach (var (name, days) in new[] { ("day", 1), ("year", 365) })
        {
            Measure($"world-catch-up-{name}", days, call => FriendCircle.Visit(call.Transaction, call.PlayerID));
            Measure($"guilds-catch-up-{name}", days, call => GuildTown.Visit(call.Transaction));
        }

        void Measure(string name, int days, Action<Call> look) => Figures.Print(
            name, Figures.Median(() => rig.Arrange(contactID, look), rounds: 20, before: () => rig.Clock.Advance(TimeSpan.FromDays(days))), "ms");
    }
}
