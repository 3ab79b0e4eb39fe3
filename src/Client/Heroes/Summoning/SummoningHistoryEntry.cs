namespace MORV.Client;

/// <summary>One earlier summon, with its portal, its time and what it brought.</summary>
public sealed class SummoningHistoryEntry : Component
{
    private const string SUMMONING_HISTORY_ENTRY_MARKER = "Summoning History Entry";

    /// <summary>The name of the portal. Premium portals and those that favour a faction have labels of their own.</summary>
    [FromLayout] private readonly Label m_standardLabel = null!, m_mysticalLabel = null!, m_factionLabel = null!;
    [FromLayout] private readonly Label m_summonTimeLabel = null!, m_nowLabel = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_displayList = null!;

    public void Initialize(SummoningRecord record)
    {
        var portal = Session.Loader.LoadAsset<SummoningTemplate>(record.m_summoningTID);
        ShowName(m_standardLabel, portal?.m_summoningType is not (SummoningSubType.Premium or SummoningSubType.Banner));
        ShowName(m_mysticalLabel, portal?.m_summoningType == SummoningSubType.Premium);
        ShowName(m_factionLabel, IsFactionSummoningTID(record.m_summoningTID));

        List<DisplayInfo> rewards = [];
        foreach (var mod in record.CurrencyModsFromSummoning)
            mod.GetDisplayInfos(Session, rewards);
        m_displayList.Initialize(rewards, SUMMONING_HISTORY_ENTRY_MARKER);
        RefreshSummonTime(record.m_summoningTime);

        void ShowName(Label label, bool isShown)
        {
            label.Owner.IsActive = isShown;
            // The portal may have been removed from the game since.
            label.SetText(portal?.Appearance?.Name ?? "SUMMON_ANSWER_NAME");
        }
    }

    public void RefreshSummonTime(DateTime summonTime)
    {
        var ago = Session.UtcNow - summonTime;
        m_nowLabel.Owner.IsActive = ago.TotalMinutes < 1;
        m_summonTimeLabel.Owner.IsActive = !m_nowLabel.Owner.IsActive;
        m_summonTimeLabel.SetMadlibArgs("TIME", () => Session.LocSettings.GenerateAgeText(ago.TotalSeconds));
    }

    public bool IsFactionSummoningTID(int summoningTID) =>
        Session.Loader.LoadAsset<SummoningTemplate>(summoningTID)?.m_summoningType == SummoningSubType.Banner;

    public void ClearEntry() => m_displayList.Clear();

    protected override void OnDeactivated() => ClearEntry();
}
