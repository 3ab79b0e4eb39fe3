namespace MORV.Tests;

/// <summary>Measures a call that changes the player, including the transfer and the write to the disk.</summary>
public sealed class ServiceCallBenchmark : IBenchmark
{
    private const int MANY_ITEMS = 500;

    public void Run()
    {
        using var rig = ServiceRig.Unchecked();
        var player = rig.NewPlayer();
        rig.Arrange(player, Purchase.Afford(1_000_000));
        Measure("service-call-new-player", player);

        var gear = rig.Content.All<InventoryItemTemplate>("gear");
        rig.Arrange(player, call => call.Changes.Grant(
            Enumerable.Range(0, MANY_ITEMS).Select(index => new SKUAmount(gear[index % gear.Count].ProductID, 1)), "test"));
        Measure($"service-call-{player.Session.ItemSaveDatas.Count}-items", player);
    }

    private static void Measure(string name, WirePlayer player) =>
        Figures.Print(name, Figures.Median(() => player.Send(Purchase.API, Purchase.CALL, Purchase.Request())), "ms");
}
