namespace MORV.Tests;

/// <summary>Every store belongs to a shop. Otherwise it would never open, and nothing in it could be bought.</summary>
public sealed class StoresBelongToAShop : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var settings = content.All<ShopGeneralSettings>("settings").Single();
        foreach (var store in content.All<MORVStoreTemplate>().Where(store => store.TID != settings.VipStoreTemplateTID))
        {
            if (!settings.AllStoreTIDs.Contains(store.TID))
                report.Error(settings, "m_shops", $"no shop has the store {store.ContentPath}");
        }
    }
}
