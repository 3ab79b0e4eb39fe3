namespace MORV.Tests;

/// <summary>Offers as tiles: a single item, a bundle with a picture of its own, and one without a description.</summary>
internal sealed class WidgetsOffersShot : WidgetSheet
{
    protected override void Fill()
    {
        Row("Offers");
        Show(new(new() { Title = "Thirty throws", Products = [new() { ItemId = AccountingHelpers.DICEROLLS_CURRENCY, Quantity = 30 }] }, null, null));
        Show(new(new() { Title = "Sunday Best" }, new() { m_iconIDOverride = TestContent.Id("art/items/gold-box") }, null));
        Show(new(new() { Title = "Second Chance" }, null, null));
    }

    private void Show(MORVShopItem item) => Add<HomeDMFeatureEntry>("screens/Home/HomeDMFeatureEntry").Initialize(new Offer(item), new Tiles());

    private sealed class Offer(MORVShopItem item) : IOffer
    {
        public MORVShopItem GetShopItem() => item;

        public DateTime GetExpireTime() => GameManager.Session.UtcNow.AddHours(30);

        public void OpenOffer()
        {
        }
    }

    private sealed class Tiles : IOfferTiles
    {
        public bool DenyEntryClick => false;
    }
}
