namespace MORV.Tests;

/// <summary>Buys broth for gems: a simple call that changes the player, for tests that are about calls and not about broth.</summary>
public static class Purchase
{
    public const string API = PLAYER_DATA_SERVICE, CALL = "BuyCurrency";

    public static CurrencyTemplate Broth => TestContent.Library.Get<CurrencyTemplate>("currencies/warm-broth");

    public static BuyCurrencyRequestMessage Request(int times = 1) => new(Broth.TID, times);

    /// <summary>Gives the player enough for this many purchases.</summary>
    public static Action<Call> Afford(int times) =>
        call => call.Changes.Grant([new SKUAmount(Broth.BuyCost!.ID, Broth.BuyCost.Amount * times)], "test");

    public static int BrothOf(GameSession session) => session.GetBalance(Broth.ProductID);
}
