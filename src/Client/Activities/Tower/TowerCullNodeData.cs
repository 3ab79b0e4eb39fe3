namespace MORV.Client;

/// <summary>A section in the tower's list, identified by its first floor.</summary>
public sealed class TowerCullNodeData(int rowTID, TowerUI parent, int startingFloor) : PoolCullNodeData<TowerSectionEntry>(rowTID)
{
    public TowerUI Parent => parent;

    public int StartingFloor => startingFloor;

    public override bool Contains(object thing) => thing is int floor && floor == startingFloor;

    public void Refresh() => Instance?.Initialize(startingFloor, parent);

    protected override void AttachObject()
    {
        base.AttachObject();
        Refresh();
    }
}
