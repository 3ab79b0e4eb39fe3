namespace MORV.Tests;

// Collects what is waiting for the player, and spends the money.
public sealed partial class EveningBot
{
    private const string LETTERS = "ZL-MORV2-BASIC-36", LEFT_BEHIND = "morv2.letters.left_behind";

    private const int ITEMS_KEPT = 60;

    /// <summary>How much amber the bot keeps for another day.</summary>
    private const int AMBER_KEPT = 100;

    /// <summary>The stores that have a currency of their own.</summary>
    private static readonly string[] sm_storesWithOwnCurrency = ["ring", "league", "guild"];

    private readonly int m_calendar = TestContent.Id("rewards/daily");

    private void CollectAndSpend()
    {
        TakeDailyReward();
        ReadMail();
        CollectGoals();
        CollectFromEvents();
        GoShopping();
        SummonHeroes();
        Spend();
        BuyTalents();
        SellLeftovers();
        CollectGoals();
        m_screens += 6;
        Pass();
        CloseScreens();
    }

    private void TakeDailyReward()
    {
        var calendar = MORVDailyRewardsManager.Instance!;
        var isWaiting = false;
        Ask(done => calendar.CheckReward(m_calendar, (_, answer) =>
        {
            isWaiting = answer?.m_hasRewards == true;
            done();
        }));
        if (isWaiting)
            Ask(done => calendar.ClaimRewards(m_calendar, (_, _) => done()));
    }

    private void ReadMail()
    {
        var mail = MORVMailboxManager.Instance!;
        foreach (var letter in mail.Mail.OfType<CustomerSupportMessage>().Where(letter => letter.Gifts.Count > 0).ToList())
        {
            Ask(done => mail.CollectMessage(letter.Key, silent: true, _ => done()));
            Rig.Settle();
        }
    }

    private void CollectFromEvents()
    {
        foreach (var activity in Activities.ActivityState.Activities.Where(activity => activity.IsActive && activity.HasUnclaimedRewards()).ToList())
            Ask(done => Activities.ClaimRewards(activity.TID, ActivityErrors, (_, _, _) => done()));
    }

    private void CollectGoals()
    {
        var goals = MORVGoalManager.Instance;
        while (goals.RegisteredGoals.OfType<MORVGoalInstance>().FirstOrDefault(
            goal => goal is { IsCompleted: true, Collected: false } && goal.Type != GoalSettings.GoalType.BoardStory && goal.IsAvailable(Session)) is { } goal)
            Ask(done => goals.CollectRewards(goal, (_, _) => done()));
    }

    /// <summary>Summons a hero with each letter that the player has, and then for the amber that is left over.</summary>
    private void SummonHeroes()
    {
        var portal = TestContent.Id("summoning/letters");
        while (Session.GetBalance(LETTERS) > 0)
            Ask(done => Data.PerformSummoning(new(portal, portal, CostRewardIndex: 0, CostTypeIndex: 0, PrevPityValue: 0), (_, _) => done(), Errors));
        while (Session.GetBalance(TestSKUs.AMBER) >= 150 + AMBER_KEPT)
            Ask(done => Data.PerformSummoning(new(portal, portal, 0, 1, 0), (_, _) => done(), Errors));
    }

    /// <summary>Spends all thread on talents for the team.</summary>
    private void BuyTalents()
    {
        foreach (var id in Team.ConvertAll(hero => hero.InventoryID))
        {
            if (ProgressionHelpers.CanPurchasePassiveUnlock(Hero(id).GetTemplate(Session.Loader), Hero(id).Progress, Session) == PlayerDataResponseStatus.None)
                Ask(done => Data.ProgressCombatantUnlockPassives(id, _ => done(), Errors));
            foreach (var tree in Session.GameSettings.TalentTreeTIDs.Select(Session.Loader.Require<TalentTreeTemplate>))
            {
                while (tree.FindGraphLeafIndices(Hero(id)).FirstOrDefault(node => CanBuyTalent(Hero(id), tree, node), -1) is >= 0 and var node)
                    Ask(done => Data.BuyTalent(id, tree.TID, node, _ => done(), Errors));
            }
        }
    }

    private bool CanBuyTalent(CombatantSaveData hero, TalentTreeTemplate tree, int node) =>
        InventoryHelpers.CanBuyTalent(Session, hero, tree, tree.GetNode(node)!, node) == PlayerDataResponseStatus.None;

    /// <summary>Sells everything that nobody wears, once there is too much of it in the bag.</summary>
    private void SellLeftovers()
    {
        var idle = Session.ItemSaveDatas.Where(item => item is { IsEquipped: false, Locked: false }).Select(item => item.InventoryID).ToList();
        if (idle.Count > ITEMS_KEPT)
            Ask(done => Data.SellItems(idle, _ => done(), Errors));
    }

    private void GoShopping()
    {
        Buy("letters", entry => entry.BundleSKU == LEFT_BEHIND);
        foreach (var store in sm_storesWithOwnCurrency)
            Buy(store, entry => entry.m_currencyTypes[0] != TestSKUs.AMBER);
    }

    /// <summary>Buys the most expensive things that the player can pay for.</summary>
    private void Buy(string store, Predicate<CatalogEntry> wants)
    {
        var shop = new TestShop(TestContent.Id($"shop/stores/{store}")).Framework;
        Rig.Settle();
        while (shop.Slots?.OfType<CatalogEntry>().Where(entry => wants(entry) && shop.CanPurchase(entry, 1) == CanPurchaseResult.PurchaseAllowed && CanPay(entry))
            .MaxBy(entry => entry.m_costPerPurchase.FirstOrDefault()) is { } entry)
        {
            var isBought = false;
            Ask(done => shop.PurchaseItem(entry, 1, success =>
            {
                isBought = success;
                done();
            }));
            if (!isBought)
                return;
        }

        bool CanPay(CatalogEntry entry) => entry.m_costPerPurchase is not [var price, ..] || Session.CanSpendAmount(entry.m_currencyTypes[0], (decimal)price);
    }

    /// <summary>Buys a few throws, once an evening.</summary>
    private bool BuyThrows()
    {
        if (Session.GetBalance(TestSKUs.AMBER) < AMBER_KEPT / 2)
            return false;
        Ask(done => Data.BuyCurrency(TestContent.Id("currencies/throws"), 1, _ => done(), Errors));
        return true;
    }

    private static void CloseScreens()
    {
        foreach (var screen in UIManager.Instance.OpenUIs.ToList())
            UIManager.CloseUI(screen);
    }
}
