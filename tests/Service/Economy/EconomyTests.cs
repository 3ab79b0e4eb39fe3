using Newtonsoft.Json.Linq;
using static MORV.Shared.PlayerDataResponseStatus;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class EconomyTests : IDisposable
{
    private const string API = PLAYER_DATA_SERVICE;

    private readonly ServiceRig m_rig = new();
    private readonly WirePlayer m_player;

    public EconomyTests() => m_player = m_rig.NewPlayer();

    public enum Trouble { None, LostAnswer, RepeatedRequest, RestartBeforeTheAnswer }

    private GameSession Session => m_player.Session;

    public void Dispose() => m_rig.Dispose();

    [Theory]
    [InlineData(Trouble.None)]
    [InlineData(Trouble.LostAnswer)]
    [InlineData(Trouble.RepeatedRequest)]
    [InlineData(Trouble.RestartBeforeTheAnswer)]
    public void All_kinds_of_currency_changes_keep_game_and_service_equal(Trouble trouble)
    {
        var gold = Session.GetBalance(GOLD);
        Step("CSRAwardSKU", new CSRAwardSKURequestMessage([new(AMBER, 100), new(GOLD, 2000), new(RARE_MACE, 1)]));
        Step("BuyCurrency", new BuyCurrencyRequestMessage(TestContent.Id("currencies/throws"), 2));
        Assert.Equal((50, 80), (Session.GetBalance(AMBER), Session.GetBalance(THROWS)));

        // Clippings that Maud can no longer use are converted: at once when they are granted, or later if the player already had them.
        var clippings = Session.GetCurrencyTemplate(MAUDS_CLIPPINGS)!;
        var limit = clippings.GetConversionLimit(Session);
        Step("CSRAwardSKU", new CSRAwardSKURequestMessage([new(MAUDS_CLIPPINGS, limit + 3)]));
        m_rig.Arrange(m_player, call => call.Changes.Apply(
            new CurrencyModification_CSRSet { ID = MAUDS_CLIPPINGS, PreModBalance = limit, Balance = limit + 4 }));
        Step("DoCurrencyConversion");
        gold += 2000 + 7 * clippings.ConvertToCurrency.Amount;
        Assert.Equal((limit, gold), (Session.GetBalance(MAUDS_CLIPPINGS), Session.GetBalance(GOLD)));

        var mace = Session.ItemSaveDatas[^1];
        Step("UpgradeItem", new UpgradeItemRequestMessage(mace.InventoryID, 5));
        Assert.Equal((5, 3), (mace.Progress.m_level, mace.StatBonuses.Count(bonus => bonus.RolledValues.Count > 0)));
        gold -= 1500;
        Assert.Equal(gold, Session.GetBalance(GOLD));

        Step("EquipItem", new EquipItemRequestMessage { CombatantInventoryID = Session.BoardTeam[0],
            ItemInventoryID = mace.InventoryID, SlotIndex = 5 });
        Step("SellItems", new SellItemsRequestMessage([mace.InventoryID, mace.InventoryID])); // is paid for once
        Assert.DoesNotContain(mace.InventoryID, Session.GetCombatantSaveData(Session.BoardTeam[0])!.EquippedItems);
        Assert.Equal(gold + mace.GetTemplate(Session.Loader)!.GetSellRewards(mace.Progress, Session.Loader)[0].Amount,
            Session.GetBalance(GOLD));

        Step("CSROpenLootBox", new CSROpenLootBoxRequestMessage(0, GOLD_BOX, Count: 2));
        Step("CSROpenLootBox", new CSROpenLootBoxRequestMessage(0, GOLD_BOX, Count: 0));
        Assert.Equal(3, Session.GetBalance(AccountingHelpers.PREMIUMSUMMONING_CURRENCY));

        var room = MORVConsts.MAX_GEAR_LIMIT - Session.ItemsSaveData.GetItemCount(typeof(GearTypeComponent));
        Step("CSRAddItems", new CSRAddItemsRequestMessage([new(PLAIN_KNIFE, room + 5)]));
        Step("DestroyItem", new DestroyItemRequestMessage(Session.ItemSaveDatas[^1].InventoryID));
        Step("SellItems", new SellItemsRequestMessage([Session.ItemSaveDatas[^1].InventoryID]));
        Step("ClaimStorageItems", new ClaimStorageItemsRequestMessage([PLAIN_KNIFE]));
        Assert.Equal(3, Session.StorageSaveData.GetBalance(PLAIN_KNIFE));
        Assert.Equal(Capped, Ask("ClaimStorageItems", new ClaimStorageItemsRequestMessage([PLAIN_KNIFE])));
        gold = Session.GetBalance(GOLD);
        Step("SellStorageItems", new SellStorageItemsRequestMessage([PLAIN_KNIFE, PLAIN_KNIFE]));
        Assert.Equal((gold + 150, 0), (Session.GetBalance(GOLD), Session.StorageSaveData.StorageItems.Count));

        // An hour around midnight: ten throws regenerate by the minute, and the keys by the day.
        m_rig.Clock.Advance(TimeSpan.FromHours(11.5));
        m_rig.Arrange(m_player, call => call.Changes.Charge([new(THROWS, 75), new(CELLAR_KEYS, 2)], "test"));
        m_rig.Clock.Advance(TimeSpan.FromMinutes(29));
        m_player.Poll<InventoryModifyingResponseMessage>("PollForRefreshRegenCurrency");
        Assert.Equal((9, 0), (Session.GetBalance(THROWS), Session.GetBalance(CELLAR_KEYS)));
        m_rig.Clock.Advance(TimeSpan.FromMinutes(31));
        Step("DoCurrencyConversion");
        Assert.Equal((15, 2), (Session.GetBalance(THROWS), Session.GetBalance(CELLAR_KEYS)));

        m_rig.Restart();
        m_player.AssertInStep();

        void Step(string call, object? request = null)
        {
            if (trouble is Trouble.LostAnswer or Trouble.RestartBeforeTheAnswer)
            {
                m_player.Send(API, call, request);
                if (trouble == Trouble.RestartBeforeTheAnswer)
                    m_rig.Restart();
                Assert.Equal(None, m_player.AskAgain<InventoryModifyingResponseMessage>().Status);
            }
            else
            {
                Assert.Equal(None, Ask(call, request));
            }
            if (trouble == Trouble.RepeatedRequest)
                m_player.SendAgain();
            m_player.AssertInStep();
        }
    }

    [Fact]
    public void A_rejected_request_changes_nothing()
    {
        m_rig.Arrange(m_player, call => call.Changes.Grant([new(AMBER, 30), new(PLAIN_MACE, 2)], "test"));
        var free = Session.ItemSaveDatas[^1].InventoryID;
        var locked = Session.ItemSaveDatas[^2].InventoryID;
        Ask("ChangeItemLockStatus", new ChangeItemLockStatusRequestMessage(locked, true));
        var throws = TestContent.Id("currencies/throws");
        (object Request, PlayerDataResponseStatus Status)[] cases =
        [
            (new BuyCurrencyRequestMessage(1, 1), InvalidCurrency),
            (new BuyCurrencyRequestMessage(TestContent.Id("currencies/gold"), 1), InvalidCurrency),
            (new BuyCurrencyRequestMessage(throws, -1), InvalidRequest),
            (new BuyCurrencyRequestMessage(throws, int.MaxValue), InvalidRequest),
            (new BuyCurrencyRequestMessage(throws, 2), CantAfford),
            (new ConsumeCurrencyRequestMessage(throws, 0), InvalidCurrency),
            (new ConsumeCurrencyRequestMessage(TestContent.Id("currencies/warm-broth"), 0), CantAfford),
            (new UpgradeItemRequestMessage("nothing", 1), InvalidInventoryID),
            (new UpgradeItemRequestMessage(free, 0), InvalidNumberOfProgressions),
            (new UpgradeItemRequestMessage(free, int.MaxValue), InvalidProgressionCost),
            (new UpgradeItemRequestMessage(free, 2), CantAfford),
            (new SellItemsRequestMessage([free, locked]), InvalidItem),
            (new SellItemsRequestMessage([free, "nothing"]), InvalidInventoryID),
            (new SellItemsRequestMessage(null!), InvalidItem),
            (new DestroyItemRequestMessage(locked), InvalidItem),
            (new SellStorageItemsRequestMessage([PLAIN_MACE]), InvalidItem),
            (new ClaimStorageItemsRequestMessage([]), InvalidItem),
            (new CollectCommunityLinkRewardRequestMessage(CommunityLinkType.Forums), InvalidRequest),
            (new CSROpenLootBoxRequestMessage(1, GOLD), InvalidLootbox),
            (new CSRAwardSKURequestMessage([new("nothing", 1)]), InvalidRequest),
            (new CSRSetCurrencyBalanceRequestMessage(GOLD, -1), InvalidRequest),
            (new CSRChangeRegenCurrencyTimerRequest(throws, 0, 0), InvalidRequest),
            (new CSRSetItemProgressRequestMessage(free, (ProgressionType)99, 1), InvalidRequest),
            (new CSRAddCardsRequestMessage(TestContent.Id("cards/hand/good-step"), 0), InvalidRequest),
            (new CSRAddCardsRequestMessage(throws, 1), InvalidInventoryCard),
            (new CSRAddCombatantsRequestMessage { CombatantTID = Session.Combatants[0].CombatantTID }, InvalidRequest),
            (new CSRSetTeamByTypeRequestMessage(0, m_player.Team), InvalidTeam),
            (new VideoAdRestoreCurrencyRequestMessage(TestContent.Id("currencies/gold"), "run", true), InvalidCurrency),
        ];

        Assert.All(cases, it =>
        {
            var call = it.Request.GetType().Name.Replace("Message", "").Replace("Request", "");
            Assert.Equal(it.Status, Ask(call, it.Request));
        });
        m_player.AssertInStep();
    }

    [Fact]
    public void A_rejected_poll_neither_affects_nor_duplicates_the_others_of_its_batch()
    {
        m_rig.Arrange(m_player, call => call.Changes.Charge([new(THROWS, 60)], "test"));
        m_rig.Clock.Advance(TimeSpan.FromMinutes(13));
        var batch = new PollGroupRequestMessage
        {
            Messages = [new("PollForMarkSeen", new MarkSeenRequestMessage()), new("PollForMarkSeen"), new("PollForTowerModeUpdate")],
        };

        var answers = m_player.Ask<PollGroupResponseMessage>(POLLING_API, "ProcessPollRequests", batch).PollingResponseObjects
            .Cast<InventoryModifyingResponseMessage>().ToList();
        answers.ForEach(answer => Session.Apply(answer, "Poll"));

        Assert.Equal([None, InvalidRequest, None], answers.Select(answer => answer.Status));
        Assert.Equal((2, 2), (Session.GetBalance(THROWS), m_rig.Look(m_player.ContactID, session => session.GetBalance(THROWS))));
    }

    [Fact]
    public void Goals_count_every_level_that_an_upgrade_passes()
    {
        List<int> told = [];

        m_rig.Arrange(m_player, call =>
        {
            call.Changes.Grant([new(GOLD, 9000), new(PLAIN_MACE, 1)], "test");
            call.Changes.Events.RegisterEvent(typeof(ItemLevelReachedData), it => told.Add(((ItemLevelReachedData)it).Level));
            new ItemCalls(call).UpgradeItem(new(call.Session.ItemSaveDatas[^1].InventoryID, 3));
        });

        Assert.Equal([1, 2, 3], told);
    }

    [Fact]
    public void Only_a_developer_can_grant_products_for_free()
    {
        using var rig = new ServiceRig(developer: false);

        var envelope = rig.NewPlayer().Send(VADIV_EDA_API, "CreateItem", new CreateItemRequest { m_productID = AMBER, m_quantity = 1 });

        Assert.Equal(WebResponseCodes.INVALID_SERVICE, (int)envelope["status"]!);
    }

    [Fact]
    public void Items_marked_as_seen_are_remembered()
    {
        m_rig.Arrange(m_player, call => call.Changes.Grant([new(PLAIN_MACE, 2), new(AccountingHelpers.PLAYER_XP_SKU, 150)], "test"));
        var unseen = Session.AlertsSaveData.UnseenItemInvIDs;

        m_player.Poll<InventoryModifyingResponseMessage>("PollForMarkSeen",
            new MarkSeenRequestMessage { ItemsToMarkViewed = [unseen[0], "gone"] });
        Ask("SetPlayerDisplayLevel", new SetPlayerDisplayLevelRequestMessage(Level: 99));

        Assert.Equal([unseen[1]], Session.AlertsSaveData.UnseenItemInvIDs);
        Assert.Equal((1, 0), (Session.UserSaveData.DisplayedPlayerProgression.Level,
            Session.UserSaveData.DisplayedPlayerProgression.XP));
        m_player.AssertInStep();
    }

    [Fact]
    public void A_VIP_level_adds_its_bounty_attempts_at_once_and_only_once()
    {
        int Tries() => Session.BoardSaveData.BountyBoardData.AttemptsRemaining;
        var before = Tries();

        for (var time = 0; time < 2; time++)
            m_rig.Arrange(m_player, call => call.Changes.Grant([new(AccountingHelpers.VIP_XP_SKU, 1_000_000)], "test"));

        Assert.Equal(1, Session.GetAdditionalBountyBoardAttemptsGrantedByVIP());
        Assert.Equal(before + 1, Tries());
    }

    [Fact]
    public void A_profile_that_cannot_be_found_is_reported_as_such()
    {
        var answer = m_player.Poll<PlayerPublicDataResponseMessage>("GetPublicDataForPlayers",
            new PlayerPublicDataRequestMessage { RequestPlayerHandleIDs = ["stranger", m_player.PlayerID] });

        Assert.Equal("stranger", Assert.Single(answer.LoadErrorPublicPlayerData).PlayerHandleID);
        Assert.True(Assert.Single(answer.PublicPlayerDatas) is { PlayerLevelDisplay: 1, CombatantLibraryPower: > 0 });
    }

    [Fact]
    public void The_ledger_service_accepts_only_rows_of_the_player_who_sends_them()
    {
        m_player.Rest(AUTH_SERVICE, "getToken");
        var data = $$"""{"transactions": [{"cid": "{{m_player.ContactID}}", "traceId": "a"}, {"cid": "other", "traceId": "b"}, 5]}""";

        Assert.Equal([0, 1, 1], ((JArray)m_player.Rest(COIN_SERVICE, "updateBalanceBatch", ("data", data))["result"]!)
            .Select(row => (int)row["status"]!));
        Assert.NotEqual(0, (int)m_player.Rest(COIN_SERVICE, "updateBalanceBatch", ("data", "[nonsense"))["status"]!);
    }

    private PlayerDataResponseStatus Ask(string call, object? request) =>
        m_player.Ask<PlayerDataResponseMessage>(API, call, request).Status;
}
