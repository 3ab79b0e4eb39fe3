namespace MORV.Client;

// Which layout shows a thing in a list. A "scaled" entry takes the size that its list gives it, a "fixed" one keeps its own.
public sealed partial class MORVUISettings
{
    // The overlays that mark rewards.
    [TemplateIDField(Required = true)] private readonly int m_bonusEntryOverlayTID;
    [TemplateIDField(Required = true)] private readonly int m_lostEntryOverlayTID;
    [TemplateIDField(Required = true)] private readonly int m_storageEntryOverlayTID;
    [TemplateIDField(Required = true)] private readonly int m_maxedEntryOverlayTID;

    /// <summary>The card for a reward whose own entry is only a tile.</summary>
    [TemplateIDField(Required = true)] private readonly int m_labeledEntryTID;

    /// <summary>The entries for descriptors without their own, by rarity. The first is the default for rarities that aren't listed.</summary>
    [ReorderableListField] private readonly List<RarityIconOverrideEntry?> m_rarityIconOverrideEntry = [];

    [ReorderableListField] private readonly List<RarityDiceFaceEntryPair?> m_rarityDiceFaceEntryPairs = [];
    [ReorderableListField] private readonly List<RarityIconOverrideEntry?> m_rarityEnchantmentEntryPairs = [];
    [ReorderableListField] private readonly List<TalentTreeNodeInfo?> m_talentTreeNodeInfo = [];

    public int BonusEntryOverlayTID => m_bonusEntryOverlayTID;
    public int LostEntryOverlayTID => m_lostEntryOverlayTID;
    public int StorageEntryOverlayTID => m_storageEntryOverlayTID;
    public int MaxedEntryOverlayTID => m_maxedEntryOverlayTID;
    public int LabeledEntryTID => m_labeledEntryTID;

    public int GetIconOverrideScaledEntry(int rarityTID) => IconOverrideOf(rarityTID)?.ScaledEntryVisual ?? tid.NULL;

    public int GetIconOverrideFixedEntry(int rarityTID) => IconOverrideOf(rarityTID)?.FixedEntryVisual ?? tid.NULL;

    [PublicAPI]
    public int GetScaledDiceFaceEntryTIDForRarity(int rarityTID) => DiceFaceOf(rarityTID)?.ScaledEntryTID ?? tid.NULL;

    public int GetFixedDiceFaceEntryTIDForRarity(int rarityTID) => DiceFaceOf(rarityTID)?.FixedEntryTID ?? tid.NULL;

    public int GetEnchantmentEntryTIDForRarity(int rarityTID) =>
        m_rarityEnchantmentEntryPairs.Find(row => row?.RarityTID == rarityTID)?.ScaledEntryVisual ?? tid.NULL;

    public int GetTalentTreeNodeForTalentScaled(int talentTreeTID) => NodesOf(talentTreeTID)?.TalentScaledEntryTID ?? tid.NULL;

    public int GetTalentTreeNodeForTalentFixed(int talentTreeTID) => NodesOf(talentTreeTID)?.TalentFixedEntryTID ?? tid.NULL;

    public int GetTalentTreeNodeForStatScaled(int talentTreeTID) => NodesOf(talentTreeTID)?.StatScaledEntryTID ?? tid.NULL;

    [PublicAPI]
    public int GetTalentTreeNodeForStatFixed(int talentTreeTID) => NodesOf(talentTreeTID)?.StatFixedEntryTID ?? tid.NULL;

    private RarityIconOverrideEntry? IconOverrideOf(int rarityTID) =>
        m_rarityIconOverrideEntry.Find(row => row?.RarityTID == rarityTID) ?? m_rarityIconOverrideEntry.FirstOrDefault();

    private RarityDiceFaceEntryPair? DiceFaceOf(int rarityTID) => m_rarityDiceFaceEntryPairs.Find(row => row?.RarityTID == rarityTID);

    private TalentTreeNodeInfo? NodesOf(int talentTreeTID) => m_talentTreeNodeInfo.Find(row => row?.TreeTID == talentTreeTID);

    public sealed class RarityIconOverrideEntry : AutoPropertyBase
    {
        [TemplateIDField(typeof(DescriptorTemplate))] private readonly int m_rarityTID;
        [TemplateIDField] private readonly int m_scaledEntryVisual;
        [TemplateIDField] private readonly int m_fixedEntryVisual;

        public int RarityTID => m_rarityTID;
        public int ScaledEntryVisual => m_scaledEntryVisual;
        public int FixedEntryVisual => m_fixedEntryVisual;
    }

    public sealed class RarityDiceFaceEntryPair : AutoPropertyBase
    {
        [TemplateIDField(typeof(DescriptorTemplate))] private readonly int m_rarityTID;
        [TemplateIDField] private readonly int m_scaledEntryTID;

        /// <summary>The fixed entry for a face.</summary>
        [TemplateIDField] private readonly int m_faceEntryTID;

        public int RarityTID => m_rarityTID;
        public int ScaledEntryTID => m_scaledEntryTID;
        public int FixedEntryTID => m_faceEntryTID;
    }

    public sealed class TalentTreeNodeInfo : AutoPropertyBase
    {
        [TemplateIDField] private readonly int m_treeTID;
        [TemplateIDField] private readonly int m_talentScaledEntryTID;
        [TemplateIDField] private readonly int m_talentFixedEntryTID;
        [TemplateIDField] private readonly int m_statScaledEntryTID;
        [TemplateIDField] private readonly int m_statFixedEntryTID;

        public int TreeTID => m_treeTID;
        public int TalentScaledEntryTID => m_talentScaledEntryTID;
        public int TalentFixedEntryTID => m_talentFixedEntryTID;
        public int StatScaledEntryTID => m_statScaledEntryTID;
        public int StatFixedEntryTID => m_statFixedEntryTID;
    }
}
