namespace MORV.Tests;

/// <summary>A store that stands in no shop never opens, and nothing in it can be bought.</summary>
public sealed class StoresStandInAShop : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var settings = content.All<ShopGeneralSettings>("settings").Single();
        foreach (var store in content.All<MORVStoreTemplate>().Where(store => store.TID != settings.m_vipStoreTemplateTID))
        {
            if (!settings.AllStoreTIDs.Contains(store.TID))
                report.Error(settings, nameof(settings.m_shops), $"no shop has the store {store.ContentPath}");
        }
    }
}
