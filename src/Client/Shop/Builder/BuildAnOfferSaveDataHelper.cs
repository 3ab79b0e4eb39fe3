namespace MORV.Client;

/// <summary>Remembers what the player has picked for their own bundles, until a bundle is bought or the game ends.</summary>
public static class BuildAnOfferSaveDataHelper
{
    private static readonly List<BundleSlotData> m_bundleSlotList = [];

    static BuildAnOfferSaveDataHelper() => AppStatics.OnReset(m_bundleSlotList.Clear);

    public static IReadOnlyList<BundleSlotData> BundleSlotList => m_bundleSlotList;

    /// <summary>Returns an empty text if nothing was picked.</summary>
    public static string GetSkuForBundleOfferSlot(int bundleIndex, int slotIndex) =>
        Find(bundleIndex)?.SlotSelections.FirstOrDefault(slot => slot.SlotIndex == slotIndex)?.Sku ?? "";

    public static void SetRewardForBundleOfferSlot(int bundleIndex, int slotIndex, string sku)
    {
        if (Find(bundleIndex) is not { } bundle)
            m_bundleSlotList.Add(bundle = new(bundleIndex));
        bundle.SetReward(slotIndex, sku);
    }

    public static void ClearSkusForBundleOffer(int bundleIndex) => Find(bundleIndex)?.Clear();

    private static BundleSlotData? Find(int bundleIndex) => m_bundleSlotList.Find(bundle => bundle.BundleIndex == bundleIndex);

    /// <param name="BundleIndex">The bundle's place on the screen.</param>
    public sealed record BundleSlotData(int BundleIndex)
    {
        private readonly List<SlotData> m_slotSelections = [];

        public IReadOnlyList<SlotData> SlotSelections => m_slotSelections;

        public void SetReward(int slotIndex, string sku)
        {
            if (m_slotSelections.Find(slot => slot.SlotIndex == slotIndex) is { } known)
                known.Sku = sku;
            else
                m_slotSelections.Add(new(slotIndex) { Sku = sku });
        }

        internal void Clear() => m_slotSelections.Clear();
    }

    public sealed record SlotData(int SlotIndex)
    {
        /// <summary>The SKU of the entry in the catalogue.</summary>
        public required string Sku { get; set; }
    }
}
