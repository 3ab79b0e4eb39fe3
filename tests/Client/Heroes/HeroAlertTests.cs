namespace MORV.Tests;

public sealed class HeroAlertTests : IDisposable
{
    private const string MAUD = "maud-lanternhand", IVO = "ivo-blackcurtain";
    private const string TALES = "ZL-MORV2-BASIC-4", MAUD_CLIPPINGS = "ZL-MORV2-SHARD-MAUD";

    private readonly GameRig m_game = new();

    private CombatantSaveData Maud => m_game.Session.Hero(MAUD);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_alert_for_an_affordable_level_ends_once_the_sheet_has_shown_it()
    {
        m_game.Enter(new HomePhase());
        Assert.False(IsOn("CombatantCanLevel", Maud.InventoryID));
        Give(TALES, 20);
        Assert.True(IsOn("CombatantHasUnseenLevel", Maud.InventoryID) && IsOn("AnyCombatantHasUnseenLevel"));

        CharacterLibraryUI.OpenUI(Maud.InventoryID);
        m_game.Click("openSheet");

        Assert.False(IsOn("CombatantHasUnseenLevel", Maud.InventoryID));
        Assert.True(IsOn("CombatantCanLevel", Maud.InventoryID));
    }

    [Fact]
    public void A_level_seen_before_it_was_affordable_marks_only_its_hero()
    {
        m_game.Enter(new HomePhase());
        Give(TALES, 20);
        m_game.Arrange(call => call.Changes.Charge([new(Roster.GOLD, call.Session.BalanceOf(Roster.GOLD))], Roster.SOURCE));
        CharacterLibraryUI.OpenUI(Maud.InventoryID);
        m_game.Click("openSheet", "CharacterLibraryUI/m_back", "CharacterLibraryUI/m_back");

        Give(Roster.GOLD, 50);

        Assert.False(IsOn("CombatantHasUnseenLevel", Maud.InventoryID));
        Assert.True(IsOn("CombatantCanLevel", Maud.InventoryID) && Maud.CanBeUpgraded());
        m_game.AssertInStep();
    }

    [Fact]
    public void Rewards_from_the_tower_raise_an_alert_only_once_the_player_is_back_in_the_hub()
    {
        m_game.Session.SetCurrentGameMode(m_game.Session.TowerMode);
        Give(TALES, 20);
        Assert.False(IsOn("CombatantCanLevel", Maud.InventoryID) || IsOn("AnyCombatantHasUnseenLevel"));

        m_game.Enter(new HomePhase());

        Assert.True(IsOn("CombatantCanLevel", Maud.InventoryID) && IsOn("AnyCombatantHasUnseenLevel"));
    }

    [Fact]
    public void A_hero_one_level_below_the_alert_level_raises_no_alert()
    {
        m_game.Enter(new HomePhase());
        Give(TALES, 20);
        var settings = m_game.Session.GameSettings;

        settings.With("m_combatantAlertsEnabledLevel", Maud.Progress.m_level + 1);
        Assert.False(AlertHelpers.CombatantCanLevelUp(Maud));
        settings.With("m_combatantAlertsEnabledLevel", Maud.Progress.m_level);
        Assert.True(AlertHelpers.CombatantCanLevelUp(Maud));
    }

    [Fact]
    public void Shards_raise_the_alert_for_the_rank_or_unlocking_of_their_own_hero_and_for_the_slot_that_they_buy()
    {
        m_game.Enter(new HomePhase());
        var ivo = m_game.Session.Hero(IVO);
        Assert.False(IsOn("AnyCombatantCanRankUp") || IsOn("AnyCombatantCanUnlock"));

        Give(Roster.GOLD, 100_000);
        Give(MAUD_CLIPPINGS, 500);
        Give(ivo.GetTemplate(m_game.Session.Loader)!.m_associatedCurrency, 500);
        Assert.True(IsOn("CombatantCanRankUp", Maud.InventoryID) && IsOn("CombatantCanUnlock", ivo.InventoryID));
        Assert.False(IsOn("CombatantCanUnlock", Maud.InventoryID) || IsOn("CombatantCanRankUp", ivo.InventoryID));

        CharacterLibraryUI.OpenUI(Maud.InventoryID);
        m_game.Click("openSheet", "skillsTab");
        var hero = UIManager.Instance.GetUI<CharacterLibraryUI>()!.Combatant!;
        var swing = hero.ActivatableSkills[0].SlotInfo!.SkillTID;
        Assert.Equal(PlayerDataResponseStatus.None, hero.CheckRankIncrease(skill: 0, slot: 1));
        Assert.Equal([false, true], Enumerable.Range(0, 2).Select(slot => IsOn("DiceSlotCanBeUnlocked", SkillSaveData.GetSlotAlertID(swing, slot))));
    }

    [Fact]
    public void An_empty_slot_raises_an_alert_only_if_an_item_fits_and_until_it_is_seen()
    {
        m_game.Arrange(call => call.Session.Hero(MAUD).m_emptyGearSlotAlerts = [.. Enumerable.Range(-1, 20)]);
        m_game.Enter(new HomePhase());
        Assert.False(IsOn("AnyCombatantHasEmptySlot"));

        // If the player looks at a slot while nothing fits, its alert must still come later.
        var player = new BagPlayer(m_game).OpenSheet(CharacterSheetPanel.GEAR_TAB_NAME, MAUD);
        foreach (var slot in HeroSlot.GearOf(Maud))
            player.Click($"gearPage/slot{slot.SlotIndex}");

        _ = new BagPlayer(m_game, "gear/epic/odd-ring");
        List<int> slots = [];
        AlertHelpers.GatherCombatantEmptySlotWithAvailableGearAlerts(Maud, slots);
        Assert.True(IsOn("CombatantHasUnseenEmptyGearSlot", Maud.InventoryID));

        slots.ForEach(slot => PlayerDataManager.Instance.MarkCombatantEmptyGearSlotAlertSeen(Maud.InventoryID, slot));
        Assert.False(IsOn("CombatantHasUnseenEmptyGearSlot", Maud.InventoryID));
    }

    [Fact]
    public void A_mercenary_is_marked_for_gear_only_where_it_can_be_put_on_and_never_for_progress_that_cannot_be_bought()
    {
        var session = m_game.Session;
        var tower = session.TowerSettings.TowerModeDescriptor;
        var knight = session.Hero("the-toll-knight").GetTemplate(session.Loader)!;
        _ = new BagPlayer(m_game, "gear/epic/odd-ring");
        m_game.Arrange(call => call.Changes.AddMercenary(session.MercenarySettings.CreateMercenary(knight, 0, tower, session), Roster.SOURCE));
        Give(Roster.GOLD, 100_000);
        Give(TALES, 10_000);
        Give(knight.m_associatedCurrency, 500);
        var hired = session.Combatants.Single(hero => hero.IsMercenary);
        Assert.True(IsOn("CombatantHasUnseenEmptyGearSlot", hired.InventoryID));
        Assert.False(IsOn("CombatantCanLevel", hired.InventoryID) || IsOn("CombatantCanRankUp", hired.InventoryID));

        session.SetCurrentGameMode(session.TowerMode);
        Assert.False(IsOn("CombatantHasUnseenEmptyGearSlot", hired.InventoryID));
        CharacterLibraryUI.OpenUI(hired.InventoryID, teamTypeTID: tower);
        m_game.Click("openSheet", "skillsTab");
        Assert.DoesNotContain(AlertHelpers.SkillsOf(hired), skill => Enumerable.Range(0, skill.SlotInfos.Count)
            .Any(slot => IsOn("DiceSlotCanBeUnlocked", SkillSaveData.GetSlotAlertID(skill.SkillTID, slot))));
    }

    private static bool IsOn(string alert, object? key = null) => AlertDispatcher.IsAlertActive(alert, key);

    private void Give(string sku, int amount) => m_game.Arrange(call => call.Changes.Grant([new SKUAmount(sku, amount)], Roster.SOURCE));
}
