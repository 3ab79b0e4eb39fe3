using Platform.Accounting;

namespace MORV.Shared;

/// <summary>A kind of gear, die, amulet or enchantment. What is special about its kind is in its type component.</summary>
[DataSheetObject(AllFields = true)]
public sealed class InventoryItemTemplate : MORVItemDefinitionTemplate
{
    [TemplateIDField(typeof(ProgressionMappingTemplate))] public int m_progressionMappingTID;
    public InventoryItemTypeComponent? m_subType;
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_descriptors = [];

    public IReadOnlyList<int> Descriptors => m_descriptors;

    public static ItemType GetItemType() => new("InventoryItem", PurchaseType.Durable);

    public bool ContainsDescriptor(int descriptorTID) => m_descriptors.Contains(descriptorTID);

    public ProgressionSaveData GetStartingProgression(AssetLoader loader) =>
        new(loader.LoadAsset<ProgressionMappingTemplate>(m_progressionMappingTID)?.m_startingProgression);

    // What a new piece is given. Each may draw.
    public List<StatBonusV2SaveData>? GetInitialStatBonuses(ProgressionSaveData progress, GameSession session, RNGContainer rng) =>
        m_subType?.GetInitialStatBonuses(progress, this, session, rng);

    public CombatDieSaveData? GenerateCombatDieData(ProgressionSaveData progress, GameSession session, RNGContainer rng) =>
        m_subType?.GenerateCombatDieData(progress, this, session, rng);

    public AmuletSaveData? GenerateAmuletData(ProgressionSaveData progress, GameSession session, RNGContainer rng) =>
        m_subType?.GenerateAmuletData(progress, this, session, rng);

    /// <summary>What selling a piece of this level yields.</summary>
    public IReadOnlyList<CurrencyAmount> GetSellRewards(ProgressionSaveData progress, AssetLoader loader) =>
        ProgressionMappingTemplate.GetUpgradeLevelCostTable(m_progressionMappingTID, loader)?.GetUpgradeRow(progress)?.SellRewards
            ?? [];

    public int GetPowerRating(ItemSaveData? saveData, GameSession session, ProgressionSaveData? overrideProgression = null) =>
        m_subType?.GetPowerRating(this, saveData, session, overrideProgression) ?? 0;

    public void ProgressionAdvanced(ItemSaveData saveData, ProgressionType progressionType, GameSession session, RNGContainer rng) =>
        m_subType?.ProgressionAdvanced(saveData, progressionType, session, rng);

    public int GetInventoryLimit() => m_subType?.GetInventoryLimit() ?? 0;

    public RarityDescriptorTemplate? GetRarityDescriptor(GameSession session) =>
        session.Loader.LoadAsset<RarityDescriptorTemplate>(session.GameSettings.GetRarityDescriptor(m_descriptors));

    public DieLevelMilestoneTable? GetDieLevelMilestoneTable(GameSession session) =>
        session.Loader.LoadAsset<DieLevelMilestoneTable>(GetRarityDescriptor(session)?.m_dieLevelMilestoneTableTID ?? 0);

    /// <summary>The basic face of that tier of its die type; 0 when there is none.</summary>
    public int GetDieBasicFaceDescriptorTID(int tier, GameSession session) =>
        session.Loader.LoadAsset<CombatDieTypeDescriptor>(session.GameSettings.GetCombatDieTypeDescriptor(m_descriptors))
            ?.Tiers.ElementAtOrDefault(tier)?.m_faceTypeTID ?? 0;
}
