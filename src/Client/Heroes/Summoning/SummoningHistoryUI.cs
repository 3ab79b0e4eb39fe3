namespace MORV.Client;

/// <summary>Who came lately: the player's latest summons, the newest first.</summary>
public sealed class SummoningHistoryUI : Component
{
    [TemplateIDField] private readonly int m_summoningHistoryEntryTID;
    private readonly CullToRect m_entryList = null!;
    private readonly SceneObject m_emptyAnchor = null!;

    public static void OpenUI() =>
        UIManager.OpenTracked<SummoningHistoryUI>(MORVUISettings.Instance.m_summoningHistoryUITID)?.RecreateEntries();

    protected override void OnDeactivated() => m_entryList.Clear();

    private void RecreateEntries()
    {
        var records = GameManager.Session.SummoningSaveData.SummoningHistory.GetSummoningRecords();
        m_entryList.Clear();
        foreach (var record in records.Reverse().OrderByDescending(record => record.m_summoningTime))
            m_entryList.AddCullNode(new SummoningHistoryEntryCullNodeData(record, m_summoningHistoryEntryTID));
        m_emptyAnchor.IsActive = records.Count == 0;
        m_entryList.Owner.GetAbove<ScrollView>()!.Position = Vector2.UnitY;
    }

    private void OnCloseClicked() => UIManager.CloseUI(this);

    private sealed class SummoningHistoryEntryCullNodeData(SummoningRecord record, int rowTID)
        : PoolCullNodeData<SummoningHistoryEntry>(rowTID)
    {
        protected override void AttachObject()
        {
            base.AttachObject();
            Instance!.Initialize(record);
        }
    }
}

/// <summary>One summon of the past: where, when, and what it brought.</summary>
public sealed class SummoningHistoryEntry : Component
{
    private readonly Label m_portalLabel = null!, m_summonTimeLabel = null!;
    private readonly DisplayInfoListVisual m_displayList = null!;

    public void Initialize(SummoningRecord record)
    {
        var session = GameManager.Session;
        List<DisplayInfo> rewards = [];
        foreach (var mod in record.CurrencyModsFromSummoning)
            mod.GetDisplayInfos(session, rewards);
        m_displayList.Initialize(rewards, nameof(SummoningHistoryUI));
        m_portalLabel.SetText(session.Loader.LoadAsset<SummoningTemplate>(record.m_summoningTID)?.Appearance?.Name);

        var ago = session.UtcNow - record.m_summoningTime;
        m_summonTimeLabel.SetText(
            ago.TotalMinutes < 1 ? "SUMMON_JUST_NOW" : "SUMMON_AGO",
            MadlibBlock.WithWords("TIME", () => session.LocSettings.GenerateHighestUnitTimeText(ago.TotalSeconds)));
    }
}
