namespace MORV.Client;

// Which layout shows a thing in a list. A "scaled" entry takes the size that its list gives it, a "fixed" one keeps its own.
public sealed partial class MORVUISettings
{
    // The overlays that mark rewards.
    [TemplateIDField(Required = true)] public int m_bonusEntryOverlayTID;
    [TemplateIDField(Required = true)] public int m_lostEntryOverlayTID;
    [TemplateIDField(Required = true)] public int m_storageEntryOverlayTID;
    [TemplateIDField(Required = true)] public int m_newEntryOverlayTID;
    [TemplateIDField(Required = true)] public int m_maxedEntryOverlayTID;

    /// <summary>The card for a reward whose own entry is only a tile.</summary>
    [TemplateIDField(Required = true)] public int m_labeledEntryTID;

    /// <summary>The entries for descriptors without their own, by rarity. The first is the default for rarities that aren't listed.</summary>
    [ReorderableListField] private readonly List<RarityIconOverrideEntry> m_rarityIconOverrideEntry = [];

    [ReorderableListField] private readonly List<RarityDiceFaceEntryPair> m_rarityDiceFaceEntryPairs = [];
    [ReorderableListField] private readonly List<RarityIconOverrideEntry> m_rarityEnchantmentEntryPairs = [];
    [ReorderableListField] private readonly List<TalentTreeNodeInfo> m_talentTreeNodeInfo = [];

    public int GetIconOverrideScaledEntry(int rarityTID) => IconOverrideOf(rarityTID)?.m_scaledEntryVisual ?? tid.NULL;

    public int GetIconOverrideFixedEntry(int rarityTID) => IconOverrideOf(rarityTID)?.m_fixedEntryVisual ?? tid.NULL;

    public int GetScaledDiceFaceEntryTIDForRarity(int rarityTID) => DiceFaceOf(rarityTID)?.m_scaledEntryTID ?? tid.NULL;

    public int GetFixedDiceFaceEntryTIDForRarity(int rarityTID) => DiceFaceOf(rarityTID)?.m_faceEntryTID ?? tid.NULL;

    public int GetEnchantmentEntryTIDForRarity(int rarityTID) =>
        m_rarityEnchantmentEntryPairs.Find(row => row.m_rarityTID == rarityTID)?.m_scaledEntryVisual ?? tid.NULL;

    public int GetTalentTreeNodeForTalentScaled(int talentTreeTID) => NodesOf(talentTreeTID)?.m_talentScaledEntryTID ?? tid.NULL;

    public int GetTalentTreeNodeForTalentFixed(int talentTreeTID) => NodesOf(talentTreeTID)?.m_talentFixedEntryTID ?? tid.NULL;

    public int GetTalentTreeNodeForStatScaled(int talentTreeTID) => NodesOf(talentTreeTID)?.m_statScaledEntryTID ?? tid.NULL;

    public int GetTalentTreeNodeForStatFixed(int talentTreeTID) => NodesOf(talentTreeTID)?.m_statFixedEntryTID ?? tid.NULL;

    private RarityIconOverrideEntry? IconOverrideOf(int rarityTID) =>
        m_rarityIconOverrideEntry.Find(row => row.m_rarityTID == rarityTID) ?? m_rarityIconOverrideEntry.FirstOrDefault();

    private RarityDiceFaceEntryPair? DiceFaceOf(int rarityTID) => m_rarityDiceFaceEntryPairs.Find(row => row.m_rarityTID == rarityTID);

    private TalentTreeNodeInfo? NodesOf(int talentTreeTID) => m_talentTreeNodeInfo.Find(row => row.m_treeTID == talentTreeTID);

    public sealed class RarityIconOverrideEntry
    {
        [TemplateIDField(typeof(DescriptorTemplate))] public int m_rarityTID;
        [TemplateIDField] public int m_scaledEntryVisual;
        [TemplateIDField] public int m_fixedEntryVisual;
    }

    public sealed class RarityDiceFaceEntryPair
    {
        [TemplateIDField(typeof(DescriptorTemplate))] public int m_rarityTID;
        [TemplateIDField] public int m_scaledEntryTID;

        /// <summary>The fixed entry for a face.</summary>
        [TemplateIDField] public int m_faceEntryTID;
    }

    public sealed class TalentTreeNodeInfo
    {
        [TemplateIDField] public int m_treeTID;
        [TemplateIDField] public int m_talentScaledEntryTID;
        [TemplateIDField] public int m_talentFixedEntryTID;
        [TemplateIDField] public int m_statScaledEntryTID;
        [TemplateIDField] public int m_statFixedEntryTID;
    }
}
