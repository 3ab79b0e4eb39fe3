namespace MORV.Client;

/// <summary>The way into the shop. While its screen isn't laid out nothing opens, and nobody offers the way.</summary>
public sealed class ShopUI : Component
{
    /// <summary>Where a fixed button leads.</summary>
    /// <param name="StoreFrontIndex">Among the shops of the settings.</param>
    /// <param name="TabID">The store that is open first; 0: the shop's own choice.</param>
    public readonly record struct OpenShopArgs(int StoreFrontIndex, int TabID);

    /// <param name="OnClose">Runs when the shop closes, if something was bought in the store that it was opened for.</param>
    /// <param name="CloseData">What that is told.</param>
    public sealed record ShopCloseInfo(Action<object?>? OnClose, object? CloseData);

    public ShopCloseInfo? CloseInfo { get; private set; }

    public static bool CanOpen(int storeTID) => CanOpen(Session.ShopSettings.GetContentDataForStore(storeTID));

    public static bool CanOpen(OpenShopArgs args) => CanOpen(Session.ShopSettings.GetContentData(args.StoreFrontIndex));

    public static ShopUI? OpenUI(int storeTID, ShopCloseInfo? closeInfo = null) => CanOpen(storeTID) ? Open(closeInfo) : null;

    public static ShopUI? OpenUI(OpenShopArgs args, ShopCloseInfo? closeInfo = null) => CanOpen(args) ? Open(closeInfo) : null;

    private static bool CanOpen(ShopGeneralSettings.ShopContentData? shop) =>
        MORVUISettings.Instance.m_shopUITID != tid.NULL && shop is { Stores.Count: > 0 };

    private static ShopUI? Open(ShopCloseInfo? closeInfo)
    {
        var screen = UIManager.OpenTracked<ShopUI>(MORVUISettings.Instance.m_shopUITID);
        screen?.CloseInfo = closeInfo;
        return screen;
    }
}
