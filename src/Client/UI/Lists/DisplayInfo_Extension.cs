namespace MORV.Client;

/// <summary>Chooses the layouts that show a display info. The rules that create it don't know the UI's settings.</summary>
public static class DisplayInfo_Extension
{
    private static MORVUISettings Settings => MORVUISettings.Instance;

    /// <summary>Returns the info's own layout, or that of its rarity if a descriptor has none. 0 stands for the list's default.</summary>
    public static int GetScaledEntryTID(this MORVDisplayInfo info) => info is DescriptorDisplayInfo { ScaledEntryVisualTID: tid.NULL } plain
        ? Settings.GetIconOverrideScaledEntry(RarityOf(plain))
        : info.ScaledEntryVisualTID;

    /// <summary>The same for a list of cards. An info whose own layout is only a tile gets a card with this tile and its name.</summary>
    public static int GetFixedEntryTID(this MORVDisplayInfo info) => info switch
    {
        // A hero's own layout is for lists of heroes. It can't show a reward.
        { OriginalObject: CombatantTemplate } => tid.NULL,
        DescriptorDisplayInfo { FixedEntryVisualTID: tid.NULL } plain => Settings.GetIconOverrideFixedEntry(RarityOf(plain)),
        { FixedEntryVisualTID: tid.NULL, ScaledEntryVisualTID: not tid.NULL } => Settings.LabeledEntryTID,
        _ => info.FixedEntryVisualTID,
    };

    /// <summary>Returns the overlay that marks the entry, or 0 for none.</summary>
    public static int GetEntryOverlayTID(this MORVDisplayInfo info) => info switch
    {
        { Overlay: EntryOverlay.Bonus } => Settings.BonusEntryOverlayTID,
        { Overlay: EntryOverlay.Lost } => Settings.LostEntryOverlayTID,
        { Overlay: EntryOverlay.Storage } => Settings.StorageEntryOverlayTID,
        { BalanceDisplay: BalanceDisplayType.Maxed } => Settings.MaxedEntryOverlayTID,
        _ => tid.NULL,
    };

    private static int RarityOf(DescriptorDisplayInfo info) => (info.Descriptor as LootDescriptorTemplate)?.m_rarityTID ?? tid.NULL;
}
