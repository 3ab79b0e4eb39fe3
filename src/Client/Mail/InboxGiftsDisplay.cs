namespace MORV.Client;

/// <summary>Shows a message's gifts side by side, or as one parcel if there are many.</summary>
public sealed class InboxGiftsDisplay : Component
{
    private const int BUNDLE_THRESHOLD = 3;
    private const string TRAVEL_REASON = "mailbox_gift";

    [FromLayout] private readonly DisplayInfoListVisual m_gifts = null!;

    /// <summary>The gifts' tiles and products, by the object that each tile shows.</summary>
    private readonly Dictionary<ICreatesDisplayInfo, (SceneObject Visual, string ProductID)> m_entryLookup = [];

    private bool m_hasLootbox;

    public bool HasGiftsToDisplay => m_gifts.EntryCount > 0;

    public void Initialize(CustomerSupportMessage? letter)
    {
        ClearGiftEntries();
        if (letter is not { Gifts.Count: > 0 })
            return;
        if (letter.Gifts.Count > BUNDLE_THRESHOLD)
        {
            var bundle = Session.Loader.LoadAsset<DescriptorTemplate>(MORVUISettings.Instance.MailboxBundleDescriptorTID);
            AddGiftEntry(bundle!.CreateDisplayInfo(MORVDisplayInfo.NO_AMOUNT, BalanceDisplayType.Default)!);
            return;
        }
        foreach (var gift in letter.Gifts.Where(gift => gift.Quantity > 0))
        {
            var creator = Session.ItemFactory.GetCreator(gift.SKU);
            m_hasLootbox |= creator is LootBoxCreator;
            if (creator?.CreateDisplayInfo(Session, gift.Quantity).OfType<MORVDisplayInfo>().FirstOrDefault() is not { } info)
                continue;
            if (AddGiftEntry(info) is { } entry && info.OriginalObject is { } original)
                m_entryLookup[original] = (entry.Owner, gift.SKU);
        }
    }

    public void ClearGiftEntries()
    {
        m_hasLootbox = false;
        m_gifts.Clear();
        m_entryLookup.Clear();
    }

    /// <returns>Null if there is no tile for it.</returns>
    public EntryVisual? AddGiftEntry(MORVDisplayInfo displayInfo)
    {
        var shown = m_gifts.EntryCount;
        m_gifts.AddEntries([displayInfo]);
        return m_gifts.Entries.ElementAtOrDefault(shown);
    }

    public void ShowTaken()
    {
        foreach (var gift in m_gifts.Entries)
            gift.SetCollected(true);
    }

    /// <summary>
    /// Lets a few gifts fly to their counters. Many gifts, and the contents of a loot box or a parcel, are listed on the rewards screen
    /// instead.
    /// </summary>
    public void PlayCollectionFX(IReadOnlyCollection<DisplayInfo> received)
    {
        var isParcel = HasGiftsToDisplay && m_entryLookup.Count == 0;
        if (received.Count > BUNDLE_THRESHOLD || m_hasLootbox || isParcel)
        {
            RewardsUI.OpenUI(received);
            return;
        }
        foreach (var info in received.OfType<MORVDisplayInfo>())
        {
            if (info.OriginalObject is not { } original || !m_entryLookup.TryGetValue(original, out var shown))
                continue;
            SKUTravel.Queue(shown.ProductID, TRAVEL_REASON, info.MinAmount);
            SKUTravel.StartTravel(TRAVEL_REASON, shown.Visual);
        }
    }
}
