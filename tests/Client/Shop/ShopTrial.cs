using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

/// <summary>
/// A player buys everything there is, over a connection that loses responses. Whatever happens, nobody may pay without getting anything.
/// </summary>
public sealed class ShopTrial : IDisposable
{
    private const int STEPS = 1000;

    private readonly GameRig m_game = new();
    private readonly Random m_random = new(8);

    private GameSession Session => m_game.Session;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Game_and_service_agree_after_every_purchase_refusal_refresh_and_restart()
    {
        int bought = 0, refused = 0, lost = 0, refreshed = 0;
        Enrich();
        var shop = Open();
        for (var step = 1; step <= STEPS; step++)
        {
            switch (m_random.Next(20))
            {
                case 0:
                    m_game.Advance(TimeSpan.FromHours(m_random.Next(1, 30)));
                    shop = Open();
                    break;
                case 1 or 2:
                    shop = Open();
                    break;
                case 3 or 4:
                    shop.Framework.RefreshShop(manual: true);
                    m_game.Settle();
                    refreshed += shop.Told[^1] == "refreshed" ? 1 : 0;
                    break;
                case 5 when step % 10 == 0:
                    Enrich();
                    shop = Open();
                    break;
                case 6 when step % 25 == 0:
                    m_game.Restart();
                    shop = Open();
                    break;
                case 7 when shop.Slots.Count > 0:
                    m_game.Web.LoseAnswers("PurchaseProduct", m_random.Next(1, 2 + ServiceManager.MAX_REQUEST_RETRIES));
                    lost++;
                    Buy(shop);
                    m_game.Web.LoseAnswers("PurchaseProduct", 0);
                    break;
                case var _ when shop.Slots.Count > 0:
                    if (Buy(shop))
                        bought++;
                    else
                        refused++;
                    break;
            }
            m_game.AssertInStep();
            Assert.All(Session.CurrencySaveData.CurrencyInfos, held => Assert.True(held.Balance >= 0, held.ID));
        }
        Assert.All([bought, refused, lost], count => Assert.InRange(count, 10, STEPS));

        // Only one of eight stores sells new goods.
        Assert.InRange(refreshed, 5, STEPS);
    }

    private void Enrich() => m_game.Arrange(call =>
    {
        call.Changes.Give(AMBER, m_random.Next(2000));
        call.Changes.Give(GOLD, m_random.Next(50_000));
        call.Changes.Give("ZL-MORV2-BASIC-98", m_random.Next(100, 300));
        call.Changes.Give("ZL-MORV2-BASIC-99", m_random.Next(100, 300));
        call.Session.FinishBoards(5);
    });

    private TestShop Open()
    {
        int[] stores = [.. Session.ShopSettings.AllStoreTIDs, Session.ShopSettings.VipStoreTemplateTID];
        var shop = new TestShop(stores[m_random.Next(stores.Length)]);
        m_game.Settle();
        Assert.Equal("opened", shop.Told[0]);
        return shop;
    }

    /// <returns>Whether the player has received it.</returns>
    private bool Buy(TestShop shop)
    {
        var item = shop.Slots.Values.ElementAt(m_random.Next(shop.Slots.Count));
        var quantity = m_random.Next(1, 4);
        List<bool> results = [];

        // The player sometimes double-clicks.
        var clicks = m_random.Next(5) == 0 ? 2 : 1;
        for (var i = 0; i < clicks; i++)
            shop.Framework.PurchaseItem(item, quantity, results.Add);
        m_game.RunUntil(() => results.Count == clicks);
        foreach (var screen in UIManager.Instance.OpenUIs.ToList())
            UIManager.CloseUI(screen);

        // A refusal is logged as an error. The game itself avoids that by checking the rules first.
        foreach (var error in m_game.App.Errors.Where(error => error.Text.Contains("was not successful")).ToList())
            m_game.App.Errors.Remove(error);
        return results.Contains(true);
    }
}
