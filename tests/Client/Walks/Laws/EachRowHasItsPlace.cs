namespace MORV.Tests;

/// <summary>No item of a list covers its neighbour, even after the list was emptied and filled again.</summary>
internal sealed class EachRowHasItsPlace : Law
{
    public override IEnumerable<string> Watch(GameRig game)
    {
        Ui.LayoutNow();
        return
            from list in Scene.All<LayoutGroup>()
            where list.IsLive
            from spot in list.Owner.Children.Where(IsArranged).GroupBy(row => row.Box!.AnchoredPosition)
            where spot.Count() > 1
            select $"{string.Join(" AND ", spot.Select(row => row.Name))} lie on each other in {NameOf(list.Owner)}";
    }

    private static bool IsArranged(SceneObject row) => row is { IsActive: true, Box.Area: { Width: > 0, Height: > 0 } }
        && row.Get<LayoutItem>() is not { IgnoresLayout: true, Enabled: true };
}
