using Platform.Login;

namespace MORV.Tests;

public sealed class UnseenTests : IDisposable
{
    private const string POLLS = "ProcessPollRequests";

    private readonly GameRig m_game = new();

    public UnseenTests()
    {
        m_game.Arrange(call =>
        {
            call.Changes.Apply(new AlertsModifications
            {
                UnseenItemInvIDs = ["knife", "cap"],
                UnseenCardIDs = [1, 2],
                UnseenAvatarKeys = ["maud"],
                UnseenAvatarFrameTIDs = [3],
                UnseenBoardDieTIDs = [4],
                UnseenPlayerTitleTIDs = [5],
                UnseenTokenBaseTIDs = [6],
                UnseenTokenEffectTIDs = [7],
                UnseenTokenModelTIDs = [8],
                UnseenBountyBoard = true,
            });
            var hero = call.Session.Hero("maud-lanternhand");
            hero.m_emptyGearSlotAlerts = [0, 1];
            hero.Skills[0].m_emptySlotAlerts = [0];
            call.Session.StoreSaveData.SetOfferStartTime("offer", call.Session.UtcNow);
            call.Session.DungeonSaveData.m_dungeonTypeResetSeen["arena"] = false;
            call.Session.DungeonSaveData.m_dungeonGroups.Add(new() { m_groupID = 9 });
        });
        LetPollsPass();
    }

    private static PlayerDataManager Player => PlayerDataManager.Instance;

    private CombatantSaveData Maud => m_game.Session.Hero("maud-lanternhand");

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Marking_an_item_of_any_kind_as_seen_takes_effect_at_once_and_is_stored_by_the_service()
    {
        var heroID = Maud.InventoryID;
        var skillTID = Maud.Skills[0].SkillTID;
        Player.MarkItemSeen("knife");
        Player.MarkCardSeen(1);
        Player.MarkAvatarSeen("maud");
        Player.MarkAvatarFrameSeen(3);
        Player.MarkBoardDieSeen(4);
        Player.MarkPlayerTitleSeen(5);
        Player.MarkTokenBaseSeen(6);
        Player.MarkTokenEffectSeen(7);
        Assert.True(Player.IsAnyCustomizationOptionUnseen() && Player.AnyOfferUnseen() && Player.IsCombatantLevelUpUnseen(heroID));
        Player.MarkTokenModelSeen(8);
        Player.MarkBountyBoardSeen();
        Player.MarkOfferSeen("offer", queueUpdate: true);
        Player.MarkCombatantEmptyGearSlotAlertSeen(heroID, 1);
        Player.MarkCombatantEmptyDiceSlotAlertSeen(heroID, skillTID, 0);
        Player.MarkCombatantLevelUpSeen(heroID);
        Player.MarkDungeonTypeResetSeen("arena");
        Player.MarkDungeonGroupSeen(9, seen: true);
        AssertSeen();

        LetPollsPass();
        m_game.AssertInStep();
        m_game.Restart();

        AssertSeen();
        var dungeons = m_game.Session.DungeonSaveData;
        Assert.False(Player.IsBountyBoardUnseen() || !dungeons.DungeonResetSeen("arena") || dungeons.GetDungeonGroupSaveDataByGroupID(9)!.GroupUnseen);

        void AssertSeen()
        {
            List<int> cards = [], gear = [], dice = [];
            Player.GetUnseenCards(cards);
            Player.GetCombatantEmptyGearSlotAlerts(Maud, gear);
            Player.GetCombatantEmptyDiceSlotAlertIndices(heroID, skillTID, dice);
            Assert.Equal([[2], [0], []], new[] { cards, gear, dice });
            Assert.Equal((false, true), (Player.IsItemUnseen("knife"), Player.IsItemUnseen("cap")));
            Assert.False(Player.IsAnyCustomizationOptionUnseen() || Player.AnyOfferUnseen() || Player.IsCombatantLevelUpUnseen(heroID));
        }
    }

    [Theory]
    [InlineData(20)]
    [InlineData(21)] // the poll is abandoned, and all data is loaded again
    public void The_listeners_learn_of_items_marked_by_the_service_however_many_answers_are_lost(int lostAnswers)
    {
        m_game.Web.LoseAnswers(POLLS, lostAnswers);
        Player.MarkDungeonTypeResetSeen("arena");

        m_game.RunUntil(() => m_game.Session.DungeonSaveData.DungeonResetSeen("arena"), 60);

        m_game.AssertInStep();
    }

    [Fact]
    public void A_seen_mark_survives_a_lost_answer_and_so_does_one_that_is_made_meanwhile()
    {
        m_game.Web.LoseAnswers(POLLS, 4);
        Player.MarkCardSeen(1);
        m_game.RunUntil(() => !ServiceManager.Instance.IsIdle);
        Player.MarkCardSeen(2);
        Player.MarkBountyBoardSeen();

        m_game.RunUntil(() => m_game.Session.AlertsSaveData is { UnseenCardIDs: [], UnseenBountyBoard: false }, 60);

        m_game.AssertInStep();
    }

    [Fact]
    public void After_a_confirmed_mark_the_last_event_still_reports_the_other_new_item()
    {
        bool? lastWord = null;
        PlayerDataManager.OnUnseenCardsChanged += () => lastWord = Player.AnyCardUnseen();

        Player.MarkCardSeen(1);
        LetPollsPass();

        Assert.True(lastWord);
    }

    [Fact]
    public void An_item_marked_as_seen_stays_in_the_list_of_unseen_ones_until_it_is_forced_out()
    {
        var told = 0;
        var unseen = new HashSet<string>();
        PlayerDataManager.OnUnseenItemsChanged += () => told++;
        Player.MarkItemSeen("knife");
        Player.GetUnseenItems(unseen);
        Assert.Equal(2, unseen.Count);

        Player.ForceQueuedItemsSeen();
        Player.GetUnseenItems(unseen = []);

        Assert.Equal(("cap", 1), (unseen.Single(), told));
    }

    [Fact]
    public void A_paused_level_up_mark_is_sent_only_together_with_another_mark()
    {
        Player.PauseLevelUpMarkSeen = true;
        Player.MarkCombatantLevelUpSeen(Maud.InventoryID);
        LetPollsPass();
        Assert.Equal(0, Maud.m_highestPurchaseableLevelSeen);

        Player.MarkCardSeen(1);
        LetPollsPass();

        Assert.Equal(Maud.Progress.m_level + 1, Maud.m_highestPurchaseableLevelSeen);
    }

    [Fact]
    public void An_empty_list_clears_its_kind_and_a_missing_one_raises_no_event()
    {
        var cards = 0;
        var options = 0;
        PlayerDataManager.OnUnseenCardsChanged += () => cards++;
        PlayerDataManager.OnUnseenCustomizationOptionsChanged += () => options++;

        Player.UpdateCache("test", new() { AlertMods = new() { UnseenCardIDs = [] } });

        Assert.Equal((false, 1, true, 0), (Player.AnyCardUnseen(), cards, Player.IsAnyAvatarUnseen(), options));
    }

    [Fact]
    public void The_seen_marks_of_one_account_never_reach_the_next()
    {
        var isLoaded = false;
        SaveDataManager.Instance.OnPostLoadAll += () => isLoaded = true;
        Player.MarkOfferSeen("no such offer", queueUpdate: false);

        Platform.Persistence.PersistManager.Instance.ForceOverwriteLocalData = true;
        LoginClient.Instance.Login(resetCID: true);
        m_game.RunUntil(() => isLoaded);

        Assert.False(Player.IsOfferSeen("no such offer") || Player.IsItemUnseen("knife"));
    }

    [Fact]
    public void Only_an_existing_offer_can_be_marked_as_seen()
    {
        Player.MarkOfferSeen("no such offer", queueUpdate: false);
        LetPollsPass();

        Assert.True(Player.AnyOfferUnseen());
    }

    private void LetPollsPass()
    {
        m_game.App.Run(2.5f, step: 0.1f);
        m_game.Settle();
    }
}
