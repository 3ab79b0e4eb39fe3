using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class AnswerTests
{
    private readonly TestPlayer m_player = TestPlayer.New();

    private GameSession Session => m_player.Session;

    [Fact]
    public void An_answer_with_every_area_is_applied_in_the_fixed_order_and_announces_each_once()
    {
        var game = m_player.LoadCopy();
        List<string> heard = [];
        var answer = AnswerWithEverything(heard);
        game.OnCurrencyUpdated += id => heard.Add($"currency {id}");
        game.OnCurrencyCacheUpdated += () => heard.Add("currencies");
        game.OnUserDataUpdated += () => heard.Add("user");
        game.OnVipProgressUpdated += () => heard.Add("vip");
        game.OnAlertsUpdated += _ => heard.Add($"alerts, seed {game.GetCombatSeed() == 77}");
        game.OnCombatantCacheUpdated += () => heard.Add($"heroes, seed {game.GetCombatSeed() == 77}");
        game.OnCardCacheUpdated += () => heard.Add("cards");
        game.OnItemCacheUpdated += () => heard.Add($"items, cached {game.PowerCache.Items.Count == game.ItemSaveDatas.Count}");
        game.OnStorageCacheUpdated += () => heard.Add("storage");
        game.OnDungeonsUpdated += () => heard.Add("dungeons");
        game.OnPvPUpdated += () => heard.Add("leagues");
        game.OnStoreDataUpdated += () => heard.Add($"store, ads {game.AdsSaveData == answer.AdsSaveData}");
        game.Identity.PrivateGuildData = new();
        game.OnAnswerApplied += _ => heard.Add(
            $"rewards, ads {game.AdsSaveData == answer.AdsSaveData}, summoning {game.SummoningSaveData == answer.SummoningSaveData}");

        game.Apply(answer, "Test");

        Assert.Equal(
        [
            $"currency {GOLD}", $"currency {AMBER}", "currencies", "user", "vip", "alerts, seed False", "heroes, seed True",
                "cards", "items, cached True",
            "storage", "dungeon change", "dungeons", "league change", "leagues", "store, ads False",
                "rewards, ads True, summoning True", "goal change", "activity change", "guild change",
        ], heard);
        Assert.Equal(Session.GetBalance(GOLD), game.GetBalance(GOLD));
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void Empty_sets_announce_nothing_but_the_currencies_and_what_is_forced(bool forced, int userNotices)
    {
        int currencies = 0, users = 0, others = 0;
        Session.OnCurrencyCacheUpdated += () => currencies++;
        Session.OnUserDataUpdated += () => users++;
        Session.OnItemCacheUpdated += () => others++;
        Session.OnStorageCacheUpdated += () => others++;
        Session.OnDungeonsUpdated += () => others++;
        Session.OnCombatantCacheUpdated += () => others++;

        Session.Apply(new() { CurrencyMods = new() { Mods = [] }, UserDataMods = new(), ItemsMods = new(), StorageMods = new(),
            DungeonMods = new(), CombatantMods = new() },
            "Test", csrForceUserDataUpdate: forced);

        Assert.Equal((1, userNotices, 0), (currencies, users, others));
    }

    [Fact]
    public void A_failing_listener_stops_neither_the_others_nor_the_answer()
    {
        var game = m_player.LoadCopy();
        var heard = false;
        game.Exchange.OnBalanceChanged += (_, _, _) => throw new InvalidOperationException("a broken ledger");
        game.Exchange.GetCurrency(GOLD)!.OnCurrencyBalanceChanged += (_, _) => throw new InvalidOperationException("a broken counter");
        game.OnCurrencyCacheUpdated += () => throw new InvalidOperationException("a broken screen");
        game.OnCurrencyCacheUpdated += () => heard = true;

        game.Apply(m_player.Give(GOLD).Give(PLAIN_MACE).Changes.Answer, "Test");

        Assert.True(heard);
        Assert.Equal(Session.GetBalance(GOLD), game.GetBalance(GOLD));
        Assert.Equal(Session.ItemSaveDatas.Count, game.ItemSaveDatas.Count);
    }

    [Fact]
    public void A_full_load_replaces_everything_unless_it_is_empty_and_the_later_of_two_containers_wins()
    {
        var gold = Session.GetBalance(GOLD);
        Session.LoadSaveDatas([]);
        Assert.Equal(gold, Session.GetBalance(GOLD));

        var later = new StoreSaveData();
        Session.LoadSaveDatas([new StoreSaveData(), "no container", later]);
        Assert.Same(later, Session.StoreSaveData);
        Assert.Equal(0, Session.Exchange.GetCurrency(GOLD)!.Balance);
    }

    [Fact]
    public void A_gain_after_a_load_adds_to_the_stored_balance_even_when_the_exchange_was_cleared_late()
    {
        var game = m_player.Give(GOLD, 500).LoadCopy();
        game.Exchange.Clear();

        m_player.NextCall();
        game.Apply(m_player.Give(GOLD, 5).Changes.Answer, "Test");

        Assert.Equal(Session.GetBalance(GOLD), game.GetBalance(GOLD));
    }

    [Fact]
    public void Rewards_are_listed_items_first_and_can_be_picked_by_their_source()
    {
        m_player.Changes.Grant([new(GOLD, 7), new(AccountingHelpers.PLAYER_XP_SKU, 100), new(PLAIN_MACE, 1)], "found");

        List<DisplayInfo> found = [], levelUp = [];
        m_player.Changes.Answer.GetDisplayInfos(Session, found, null, "found");
        m_player.Changes.Answer.GetDisplayInfos(Session, levelUp, null, AccountingHelpers.PLAYER_LEVEL_PROGRESSION);

        Assert.Equal([1, 7, 100], found.Cast<MORVDisplayInfo>().Select(info => info.MinAmount));
        Assert.NotNull(((AppearanceDisplayInfo)found[0]).SaveData);
        Assert.NotEmpty(levelUp);
    }

    [Fact]
    public void Initialising_a_player_twice_grants_nothing_twice()
    {
        var before = SerializerBridge.ToJson(
            Session.AllSaveDatas.OrderBy(data => data.PersistObjectName, StringComparer.Ordinal).ToList<object>());

        var answer = PlayerSetUp.Prepare(m_player.Changes);

        Assert.All(answer.DefaultCurrencies, mod => Assert.IsType<CurrencyModification_LoadFromStorage>(mod));
        Assert.Equal(before, SerializerBridge.ToJson(answer.SaveDatas));
        Assert.Equal(60, Session.GetBalance(THROWS));
        Assert.Superset(
            ("User Currencies Items Combatants Summoning ForcedDieRolls Teams Storage Alerts GameBoard Dungeons Activity Goals "
                + "DailyRewards Ads PvPData Tournaments Store Tutorial").Split(' ').ToHashSet(),
            Session.AllSaveDatas.Select(data => data.PersistObjectName).ToHashSet());
    }

    [Fact]
    public void A_retired_item_is_replaced_by_its_successor_and_taken_off_its_hero()
    {
        var templates = new TestTemplates(TestContent.Library);
        templates.Read<DataMigrationSettings>(
            """{ "m_itemRemaps": [{ "m_fromItem": "gear/common/candlemakers-mace", "m_toItem": "gear/rare/tollgate-helm" }] }""",
            DataMigrationSettings.PATH);
        var player = TestPlayer.New(templates).Give(PLAIN_MACE).Give(PLAIN_KNIFE);
        var mace = player.Session.ItemSaveDatas[^2];
        var knife = player.Session.ItemSaveDatas[^1];
        var hero = player.Session.GetCombatantSaveData(player.Session.BoardTeam[0])!;
        player.Changes.Equip(hero, hero, 5, mace, "test");
        var knifeTID = knife.ItemTID;

        PlayerSetUp.Prepare(player.NextCall());

        Assert.Equal((TestContent.Id("gear/rare/tollgate-helm"), knifeTID), (mace.ItemTID, knife.ItemTID));
        Assert.Equal(TestContent.Id("stats/defence"), mace.StatBonuses.Single(bonus => bonus.Primary).StatTID);
        Assert.False(mace.IsEquipped);
        Assert.DoesNotContain(mace.InventoryID, hero.EquippedItems);
    }

    private InventoryModifyingResponseMessage AnswerWithEverything(List<string> heard)
    {
        var changes = m_player.Give(GOLD, 5).Give(AMBER, 5).Give(PLAIN_MACE).Give(AccountingHelpers.PLAYER_XP_SKU)
            .Give(AccountingHelpers.VIP_XP_SKU).Changes;
        changes.ChangeStorage(PLAIN_KNIFE, 2, "test");
        changes.Update(Session.Combatants[0], "test");
        changes.Apply(new TeamsModifications { Seed = 77 });

        var answer = SerializerBridge.Copy(changes.Answer);
        answer.ItemsMods!.CardMods = new();
        answer.StoreData = new();
        answer.AdsSaveData = new();
        answer.SummoningSaveData = new();
        answer.DailyRewardData = new();
        answer.DungeonMods = new() { Mods = [new DungeonChange(heard)] };
        answer.PvPMods = new() { Mods = [new LeagueChange(heard)] };
        answer.ActivityMods = new(new ActivityChange(heard));
        answer.GuildMods = new() { GuildMods = [new GuildChange(heard)] };
        answer.GoalMods = new() { GoalMods = new() };
        answer.GoalMods.GoalMods.Add(new GoalChange(heard));
        answer.Subscriptions = new();
        answer.BoardMods = new();

        Assert.DoesNotContain(answer.GetType().GetProperties(), area => area.GetValue(answer) is null);
        return answer;
    }

    private sealed record DungeonChange(List<string> Heard) : DungeonModification
    {
        public override void ApplyModification(DungeonSaveDataContainer dungeons) => Heard.Add("dungeon change");
    }

    private sealed class LeagueChange(List<string> heard) : PvPModification
    {
        public override void ApplyModification(PvPSaveData pvp) => heard.Add("league change");
    }

    private sealed record ActivityChange(List<string> Heard) : ActivityModification(1)
    {
        public override void ApplyModification(ClientActivityState state) => Heard.Add("activity change");
    }

    private sealed record GuildChange(List<string> Heard) : GuildModification
    {
        public override void Apply(MORVPrivateGuildData guild) => Heard.Add("guild change");
    }

    private sealed class GoalChange(List<string> heard) : GoalModification
    {
        public override void ApplyModification(Platform.GoalsService.ClientServiceGoalSystemState goalState) => heard.Add("goal change");
    }
}
