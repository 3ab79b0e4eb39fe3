namespace MORV.Client;

/// <summary>The screen with the player's latest summons, newest first.</summary>
public class SummoningHistoryUI : Component
{
    [FromLayout, TemplateIDField] private readonly int m_summoningHistoryEntryTID;
    [FromLayout] private readonly CullToRect m_entryList = null!;
    [FromLayout] private readonly SceneObject m_emptyAnchor = null!;

    public static SummoningHistoryUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<SummoningHistoryUI>(MORVUISettings.Instance.SummoningHistoryUITID);
        screen?.Initialize();
        return screen;
    }

    public void Initialize() => RecreateEntries();

    public void RecreateEntries()
    {
        DestroyEntries();
        CreateEntries();
    }

    public void CreateEntries()
    {
        var records = Session.SummoningSaveData.SummoningHistory.GetSummoningRecords();
        foreach (var record in records.Reverse().OrderByDescending(record => record.m_summoningTime))
            CreateEntry(record);
        m_emptyAnchor.IsActive = records.Count == 0;
        m_entryList.Owner.GetAbove<ScrollView>()!.Position = Vector2.UnitY;
    }

    public void DestroyEntries() => m_entryList.Clear();

    public virtual void CreateEntry(SummoningRecord record) =>
        m_entryList.AddCullNode(new SummoningHistoryEntryCullNodeData(record, m_summoningHistoryEntryTID));

    protected override void OnDeactivated() => DestroyEntries();

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}

public sealed class SummoningHistoryEntryCullNodeData(SummoningRecord record, int rowTID) : PoolCullNodeData<SummoningHistoryEntry>(rowTID)
{
    public SummoningRecord InitData { get; } = record;

    public override string NodeName => nameof(SummoningHistoryEntryCullNodeData);

    public override bool Contains(object thing) => thing == InitData;

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance!.Initialize(InitData);
    }
}
