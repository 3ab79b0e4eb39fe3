namespace MORV.Client;

/// <summary>The way into the shop. While no shop is laid out it opens nothing, and nobody offers the way.</summary>
public sealed class ShopUI : Component
{
    /// <summary>Where a fixed button leads.</summary>
    /// <param name="StoreFrontIndex">Among the store fronts of the shop's settings.</param>
    /// <param name="TabID">The store that is open first; 0: the front's own choice.</param>
    public readonly record struct OpenShopArgs(int StoreFrontIndex, int TabID);

    /// <param name="OnClose">Runs when the shop closes, if something was bought in the store that it was opened for.</param>
    /// <param name="CloseData">What that is told.</param>
    public sealed record ShopCloseInfo(Action<object?>? OnClose, object? CloseData);

    public ShopCloseInfo? CloseInfo { get; private set; }

    private static bool IsLaidOut => MORVUISettings.Instance.m_shopUITID != tid.NULL;

    public static bool CanOpen(int storeTID) => IsLaidOut && storeTID != tid.NULL;

    public static bool CanOpen(OpenShopArgs args) => IsLaidOut && args.StoreFrontIndex >= 0;

    public static ShopUI? OpenUI(int storeTID, ShopCloseInfo? closeInfo = null) => CanOpen(storeTID) ? Open(closeInfo) : null;

    public static ShopUI? OpenUI(OpenShopArgs args, ShopCloseInfo? closeInfo = null) => CanOpen(args) ? Open(closeInfo) : null;

    private static ShopUI? Open(ShopCloseInfo? closeInfo)
    {
        var screen = UIManager.OpenTracked<ShopUI>(MORVUISettings.Instance.m_shopUITID);
        screen?.CloseInfo = closeInfo;
        return screen;
    }
}
