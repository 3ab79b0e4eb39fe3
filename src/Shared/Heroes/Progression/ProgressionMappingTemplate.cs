namespace MORV.Shared;

/// <summary>The initial progress and the cost tables that many heroes, skills or items share.</summary>
[CreateETLObjectType("progressionmapping")]
public sealed class ProgressionMappingTemplate : TemplateObject
{
    public SerializedProgressionState? m_startingProgression;
    public BasicProgressionCost? m_unlockCost;
    [TemplateIDField(typeof(IProgressionCost))] public int m_levelCostTableTID;
    [TemplateIDField(typeof(IProgressionCost))] public int m_itemRankCostTableTID;

    /// <summary>One row for each dice slot, in the order of <see cref="HeroRankFlags"/>.</summary>
    [TemplateIDField(typeof(BasicProgressionCostTemplate))] public int m_heroRankCostTableTID;

    public static IProgressionCost? GetCostTable(int mappingTID, ProgressionType type, AssetLoader loader)
    {
        if (loader.LoadAsset<ProgressionMappingTemplate>(mappingTID) is not { } mapping)
            return null;

        return loader.LoadAsset<TemplateObject>(type switch
        {
            ProgressionType.Level => mapping.m_levelCostTableTID,
            ProgressionType.ItemRank => mapping.m_itemRankCostTableTID,
            ProgressionType.HeroRank => mapping.m_heroRankCostTableTID,
            _ => 0,
        }) as IProgressionCost;
    }

    public static BaseProgressionCostTemplate<T>? GetCostTable<T>(int mappingTID, ProgressionType type, AssetLoader loader)
        where T : BasicProgressionCost => GetCostTable(mappingTID, type, loader) as BaseProgressionCostTemplate<T>;

    public static UpgradeProgressionCostTemplate? GetUpgradeLevelCostTable(int mappingTID, AssetLoader loader) =>
        GetCostTable(mappingTID, ProgressionType.Level, loader) as UpgradeProgressionCostTemplate;

    /// <summary>Returns the initial progress, or zero progress if there is no mapping.</summary>
    public static ProgressionSaveData CreateStartingProgress(int mappingTID, AssetLoader loader) =>
        new(loader.LoadAsset<ProgressionMappingTemplate>(mappingTID)?.m_startingProgression);

    public override void Check(ContentReport report)
    {
        var ranks = report.Templates.Find<BasicProgressionCostTemplate>(m_heroRankCostTableTID);
        if (ranks is { ProgressCount: not HeroRankFlags_Extensions.RANK_COUNT })
            report.Error(this, nameof(m_heroRankCostTableTID),
                $"a rank table needs {HeroRankFlags_Extensions.RANK_COUNT} rows, but this one has {ranks.ProgressCount}");
    }
}
