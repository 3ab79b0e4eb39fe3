using static MORV.Shared.PurchaseStats.TimePeriod;

namespace MORV.Tests;

public sealed class StoreSaveDataTests
{
    private static readonly DateTime sm_now = new TestClock().Now;

    private readonly StoreSaveData m_store = new();

    [Fact]
    public void A_bundle_is_counted_once_and_its_items_by_quantity_and_each_can_be_reset_separately()
    {
        m_store.TrackPurchase("bundle", 7, sm_now, 3);
        m_store.TrackPurchase("bundle", 7, sm_now, 3);
        var store = SerializerBridge.Copy(m_store);
        Assert.Equal((2, 6, sm_now),
            (store.GetPurchaseCount("bundle"), store.GetPurchaseStats(7)!.GetCount(Daily), store.GetLastPurchaseTime("bundle")));

        store.ClearLastPurchaseTime();
        store.ResetItemPurchaseCounts();

        Assert.Equal((2, DateTime.MinValue), (store.GetPurchaseCount("bundle"), store.GetLastPurchaseTime("bundle")));
        Assert.Equal((0, sm_now), (store.GetPurchaseStats(7)!.GetCount(Lifetime), store.GetLastPurchaseTime(7)));
    }

    [Fact]
    public void Neither_a_query_nor_an_empty_key_creates_a_record()
    {
        m_store.TrackPurchase("", 0, sm_now, 1);
        m_store.IncrementRefreshCounter(0);
        m_store.SetOfferStartTime("", sm_now);
        m_store.ResetRefreshCounter(4);

        Assert.Equal((0, null), (m_store.GetRefreshCount(4), m_store.GetOfferStartTime("offer")));
        Assert.Equal(SerializerBridge.ToJson(new StoreSaveData()), SerializerBridge.ToJson(m_store));
    }

    [Fact]
    public void An_offer_that_starts_again_is_unseen_again()
    {
        m_store.SetOfferStartTime("offer", sm_now);
        Assert.Equal((true, false), (m_store.AnyOfferUnviewed(null), m_store.AnyOfferUnviewed(["offer"])));
        m_store.MarkOfferViewed("offer");
        Assert.False(m_store.AnyOfferUnviewed(null));

        m_store.ClearOfferStartTime("offer");
        m_store.SetOfferStartTime("offer", sm_now);

        Assert.True(m_store.AnyOfferUnviewed(null));
    }
}
