namespace MORV.Client;

/// <summary>One summon of the past: where, when, and what it brought.</summary>
public sealed class SummoningHistoryEntry : Component
{
    private const string SUMMONING_HISTORY_ENTRY_MARKER = "Summoning History Entry";

    /// <summary>The portal of the better letters, and those that favour a faction: their names look different.</summary>
    [TemplateIDField(typeof(SummoningTemplate))] private readonly int m_mysticalSummonTID;
    [TemplateIDField(typeof(SummoningTemplate))] private readonly List<int> m_factionSummonTIDs = [];

    private readonly Label m_standardLabel = null!, m_mysticalLabel = null!, m_factionLabel = null!;
    private readonly Label m_summonTimeLabel = null!, m_nowLabel = null!;
    private readonly DisplayInfoListVisual m_displayList = null!;

    public void Initialize(SummoningRecord record)
    {
        var (isMystical, isFaction) = (record.m_summoningTID == m_mysticalSummonTID, IsFactionSummoningTID(record.m_summoningTID));
        ShowName(m_standardLabel, !isMystical && !isFaction);
        ShowName(m_mysticalLabel, isMystical);
        ShowName(m_factionLabel, isFaction);

        List<DisplayInfo> rewards = [];
        foreach (var mod in record.CurrencyModsFromSummoning)
            mod.GetDisplayInfos(Session, rewards);
        m_displayList.Initialize(rewards, SUMMONING_HISTORY_ENTRY_MARKER);
        RefreshSummonTime(record.m_summoningTime);

        void ShowName(Label label, bool isShown)
        {
            label.Owner.IsActive = isShown;
            label.SetText(Session.Loader.LoadAsset<SummoningTemplate>(record.m_summoningTID)?.Appearance?.Name);
        }
    }

    public void RefreshSummonTime(DateTime summonTime)
    {
        var ago = Session.UtcNow - summonTime;
        m_nowLabel.Owner.IsActive = ago.TotalMinutes < 1;
        m_summonTimeLabel.Owner.IsActive = !m_nowLabel.Owner.IsActive;
        m_summonTimeLabel.SetMadlibArgs("TIME", () => Session.LocSettings.GenerateHighestUnitTimeText(ago.TotalSeconds));
    }

    public bool IsFactionSummoningTID(int summoningTID) => summoningTID != tid.NULL && m_factionSummonTIDs.Contains(summoningTID);

    public void ClearEntry() => m_displayList.Clear();

    protected override void OnDeactivated() => ClearEntry();
}
