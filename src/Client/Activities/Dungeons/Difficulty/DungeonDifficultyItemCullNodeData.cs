namespace MORV.Client;

/// <summary>One level in a dungeon's list, identified by its difficulty index.</summary>
public sealed class DungeonDifficultyItemCullNodeData(
    int rowTID, DungeonTemplate dungeonTemplate, DungeonDifficultyListUI parent, int index, Action onAutoWinSuccess, int recommendedHeroesTID)
    : PoolCullNodeData<DungeonDifficultyLevelEntry>(rowTID)
{
    public DungeonTemplate DungeonTemplate { get; } = dungeonTemplate;
    public DungeonDifficultyListUI Parent { get; } = parent;
    public int Index { get; } = index;
    public Action OnAutoWinSuccess { get; } = onAutoWinSuccess;
    public int RecommendedHeroesTID { get; } = recommendedHeroesTID;

    public override bool Contains(object thing) => thing is int index && index == Index;

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(Parent, DungeonTemplate, Index, OnAutoWinSuccess, RecommendedHeroesTID);
    }
}
