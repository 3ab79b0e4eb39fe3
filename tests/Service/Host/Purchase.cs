namespace MORV.Tests;

/// <summary>Gold for gems: a plain call that changes the player, for tests that are about calls and not about gold.</summary>
public static class Purchase
{
    public const string API = "PlayerDataService", CALL = "BuyCurrency";

    public static CurrencyTemplate Gold => TestContent.Library.Get<CurrencyTemplate>("currencies/gold");

    public static BuyCurrencyRequestMessage Request(int times = 1) => new(Gold.TID, times);

    /// <summary>Gives the player enough to pay for so many.</summary>
    public static Action<Call> Afford(int times) =>
        call => call.Changes.Grant([new SKUAmount(Gold.m_buyCost!.ID, Gold.m_buyCost.Amount * times)], "test");

    public static int GoldOf(GameSession session) => session.GetBalance(Gold.ProductID);
}
