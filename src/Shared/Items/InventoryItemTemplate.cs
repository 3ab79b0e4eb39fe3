using Platform.Accounting;

namespace MORV.Shared;

/// <summary>An item: gear, a die, an amulet or an enchantment. Its type component contains everything that is specific to its type.</summary>
[DataSheetObject(AllFields = true)]
public sealed class InventoryItemTemplate : MORVItemDefinitionTemplate
{
    [TemplateIDField(typeof(ProgressionMappingTemplate))] public int m_progressionMappingTID;
    public InventoryItemTypeComponent? m_subType;
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_descriptors = [];

    public IReadOnlyList<int> Descriptors => m_descriptors;

    [PublicAPI]
    public static ItemType GetItemType() => new("InventoryItem", PurchaseType.Durable);

    public bool ContainsDescriptor(int descriptorTID) => m_descriptors.Contains(descriptorTID);

    public ProgressionSaveData GetStartingProgression(AssetLoader loader) =>
        new(loader.LoadAsset<ProgressionMappingTemplate>(m_progressionMappingTID)?.m_startingProgression);

    // The initial data of a new item. Each of these methods may draw random numbers.
    public List<StatBonusV2SaveData>? GetInitialStatBonuses(ProgressionSaveData progress, GameSession session, RNGContainer rng) =>
        m_subType?.GetInitialStatBonuses(progress, this, session, rng);

    public CombatDieSaveData? GenerateCombatDieData(ProgressionSaveData progress, GameSession session, RNGContainer rng) =>
        m_subType?.GenerateCombatDieData(progress, this, session, rng);

    public AmuletSaveData? GenerateAmuletData(ProgressionSaveData progress, GameSession session, RNGContainer rng) =>
        m_subType?.GenerateAmuletData(progress, this, session, rng);

    /// <summary>Returns what the player gets for selling an item with this progress.</summary>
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

    /// <summary>Returns the basic face for a tier of the item's die type, or 0 if there is none.</summary>
    [PublicAPI]
    public int GetDieBasicFaceDescriptorTID(int tier, GameSession session) =>
        session.Loader.LoadAsset<CombatDieTypeDescriptor>(session.GameSettings.GetCombatDieTypeDescriptor(m_descriptors))
            ?.Tiers.ElementAtOrDefault(tier)?.m_faceTypeTID ?? 0;
}
