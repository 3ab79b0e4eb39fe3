namespace MORV.Client;

/// <summary>A VIP level, as a place where items can be found. The location data is "VIP_3", for example. Anything else is ignored.</summary>
internal sealed class VipFindLocation(GameSettings rule) : OnScreen<GameSettings>(rule), IFindUILocation
{
    public int GetFindUISprite(string? locationData, FindLocationTypes locationType) => BoxOf(locationData)?.IconIDOverride ?? tid.NULL;

    public LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) =>
        BoxOf(locationData)?.DisplayNameOverride;

    public void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler)
    {
        if (GameSettings.GetVIPLevel(locationData) is >= 0 and var level)
            VipUI.OpenUI(level);
        completeHandler?.Invoke();
    }

    public bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => GameSettings.GetVIPLevel(locationData) >= 0;

    public bool CanGoToLocation(string? locationData, FindLocationTypes locationType) => true;

    public LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) => null;

    private static CatalogEntry? BoxOf(string? locationData) =>
        GameSettings.GetVIPLevel(locationData) is >= 0 and var level ? MORVShopFrameworkClient.GetVIPCatalogEntry(level) : null;
}
