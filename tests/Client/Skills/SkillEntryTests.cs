using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

public sealed class SkillEntryTests : IDisposable
{
    private const string MAUD = "maud-lanternhand";

    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(true, HeroRankFlags.Skill0_Slot0, true, false)]
    [InlineData(true, HeroRankFlags.None, false, true)]
    [InlineData(true, HeroRankFlags.Skill1_Slot0, false, true)] // the hero has the rank, but for another skill
    [InlineData(false, HeroRankFlags.None, false, false)] // the skill has no owner, so it can't be raised or learned
    [InlineData(true, HeroRankFlags.Skill0_Slot0, false, false, 4)] // the skill is learned, but needs a higher level
    public void A_skill_is_raised_or_learned_only_on_a_hero_that_the_player_owns(
        bool isOwned, HeroRankFlags slots, bool canRise, bool canBeLearned, int unlockLevel = 0)
    {
        m_game.Session.Hero(MAUD).GetTemplate(m_game.Session.Loader)!.m_baseSkills.GetActiveSlotInfo(0)!.SlotInfos[0].m_unlockLevel = unlockLevel;
        var row = Row(hero =>
        {
            hero.m_unlocked = isOwned;
            hero.Progress.m_heroRankFlags = slots;
        });

        Assert.Equal(canRise, row.Owner.Find("m_upgradeButton")!.IsActiveInScene);
        Assert.Equal(canBeLearned, row.Owner.Find("m_skillLockedAnchors")!.IsActiveInScene);
        Assert.Equal(!canRise, row.GetEquippedEntry(0)!.InitData!.GrayedOut);
    }

    [Fact]
    public void A_selected_dice_slot_stays_selected_after_its_row_has_disappeared()
    {
        SkillEntry.EntryInitData? clicked = null;
        var data = Data(_ => { }, (skill, _) => clicked = skill);
        var list = new SceneObject("list", UICanvas.GetUICanvas("Screens")!.Owner, withBox: true);
        var node = new SkillCullNodeData(data, MORVConsts.INVALID_INDEX, TestContent.Id("screens/Skills/SkillEntry"));
        node.SetCullNode(list.Box);
        node.SetCullState(show: true);
        node.SetDieSlotSelected(1);
        Assert.Equal(1, node.GetHighlightedDie()!.SlotIndex);

        node.SetCullState(show: false);
        node.SetCullState(show: true);
        Assert.Equal(1, node.GetHighlightedDie()!.SlotIndex);
        node.GetHighlightedDie()!.ItemClicked();
        Assert.Same(data, clicked);

        node.SetDieSlotSelected(3); // there are only three
        Assert.Null(node.GetHighlightedDie());
    }

    [Fact]
    public void A_die_may_name_a_tile_of_its_own_for_skills_and_for_the_storage()
    {
        var die = Row(_ => { }).GetEquippedEntry(0)!.InitData!.SaveData!.Template;
        var look = die.Appearance!;
        look.With("m_scaledEntryVisualTID", TestContent.Id("screens/Items/EnchantmentEntry"));
        try
        {
            Assert.IsType<EnchantmentEntry>(Row(_ => { }).GetEquippedEntry(0));

            var stored = Place<StorageEntry>("screens/Items/StorageEntry");
            stored.Initialize(new StorageItemSaveData(die.ProductID, 1), new ItemStoragePanel());
            Assert.Single(stored.Owner.All<EnchantmentEntry>());
        }
        finally
        {
            look.With("m_scaledEntryVisualTID", tid.NULL);
        }
    }

    [Fact]
    public void An_effect_counts_down_with_its_fighter_until_the_entry_is_released()
    {
        var battle = new SampleBattle(m_game, level: 9, MAUD, enemyLevel: 9, "pinlet").Enter();
        m_game.RunUntil(() => battle.Combat.InitCompleted, 60);
        var fighter = battle.Combat.AllCombatants[0];
        var template = TestContent.Library.Get<AugmentTemplate>("augments/bold");
        var bold = new AugmentInstance(battle.Combat, new EventParticipant(m_game.Session, new CombatTargetData(fighter)), template, 3);
        var entry = Place<AugmentEntry>("screens/Battle/AugmentSign");

        entry.Initialize(new AugmentEntry.EntryInitData(bold));
        bold.RemainingDuration = 2;
        Assert.Equal("2", Turns());

        entry.Initialize(new AugmentEntry.EntryInitData(template));
        bold.RemainingDuration = 1;
        Assert.Equal("0", Turns());

        string Turns() => entry.Owner.Find("m_turnText")!.Get<Label>()!.Text;
    }

    [Theory]
    [InlineData("ossa-deepbell/toll", "Always ready")]
    [InlineData("ossa-deepbell/undertow", "Rests 3 turns")]
    [InlineData("ossa-deepbell/the-sea-remembers", "Rests 6 turns before use")]
    public void A_skill_shows_its_cooldown_and_whether_the_fight_starts_with_it(string skill, string told)
    {
        var label = new SceneObject("rest", UICanvas.GetUICanvas("Screens")!.Owner, withBox: true).Add<Label>();
        label.ShowCooldown(TestContent.Library.Get<SkillTemplate>($"skills/{skill}"), progress: null);

        Assert.Equal(told, label.Text);
    }

    [Fact]
    public void A_skill_names_the_talent_that_has_given_it_a_die()
    {
        var battle = new SampleBattle(m_game, level: 9, "knuckle-moll", enemyLevel: 9, "pinlet").Enter();
        m_game.RunUntil(() => battle.Combat.InitCompleted, 60);
        var skills = battle.Combat.AllCombatants[0].ActivatableSkills;
        Assert.Equal([true, false, false], skills.Select(skill => skill.Describe(null).EndsWith("Loaded adds a die.")));
    }

    [Fact]
    public void A_skill_names_the_next_level_that_opens_a_slot_for_a_die()
    {
        var skill = SerializerBridge.FromJson<SkillReqInfo>("{ m_diceSlots: [{}, { m_unlockLevel: 3 }, { m_unlockLevel: 19 }] }")!;
        var entry = new SceneObject("unlocks", UICanvas.GetUICanvas("Screens")!.Owner, withBox: true).Add<LevelUpUnlockDieSlotEntry>();

        entry.Initialize(skill, new CombatantSaveData(0, "hero", new ProgressionSaveData(xp: 0, level: 5, itemRank: 0, heroRank: 0)));

        Assert.Equal((19, 3, 19, -1),
            (entry.ShowAtLevel, entry.GetNextUnlockLevel(2), entry.GetNextUnlockLevel(3), entry.GetNextUnlockLevel(19)));
    }

    [Fact]
    public void A_skill_that_waits_for_a_level_is_marked_until_it_has_come()
    {
        var skill = SerializerBridge.FromJson<SkillReqInfo>("{ m_diceSlots: [{ m_unlockLevel: 9 }] }")!;
        var entry = Marked<LevelUpUnlockSkillEntry>();
        entry.Initialize(skill);
        entry.SetLockState(OfLevel(8), level: 8);
        Assert.Equal((true, true), StateOf(entry));
        entry.SetLockState(OfLevel(9), level: 9);
        Assert.False(StateOf(entry).IsLocked);

        var announced = Marked<SkillLevelUnlockEntry>();
        announced.Initialize(hero: null, unlockLevel: 9);
        announced.SetLockState();
        Assert.Equal((true, true), StateOf(announced));
        announced.Unlock();
        Assert.False(StateOf(announced).IsLocked);
        Assert.Equal((9, -1), (announced.GetNextUnlockLevel(8), announced.GetNextUnlockLevel(9)));

        static CombatantSaveData OfLevel(int level) => new(0, "hero", new ProgressionSaveData(xp: 0, level, itemRank: 0, heroRank: 0));

        static (bool IsLocked, bool IsUnlockable) StateOf(LevelUpUnlockEntry entry) =>
            (entry.Animators[0].GetBool("bLocked"), entry.Animators[0].GetBool("bUnlockable"));

        static T Marked<T>() where T : LevelUpUnlockEntry, new()
        {
            var entry = new SceneObject("unlocks", UICanvas.GetUICanvas("Screens")!.Owner, withBox: true).Add<T>();
            UnitTestHelpers.GetVariable<List<Animator>>(entry, "m_lockAnimators").Add(Place<Animator>("screens/Heroes/LevelLock"));
            return entry;
        }
    }

    private static T Place<T>(string layout) where T : class =>
        AssetFactory.Instance.InstantiateAsset(TestContent.Id(layout), UICanvas.GetUICanvas("Screens")!.Owner)!.Get<T>()!;

    private SkillEntry Row(Action<CombatantSaveData> arrange)
    {
        var row = Place<SkillEntry>("screens/Skills/SkillEntry");
        row.Initialize(Data(arrange, onClicked: (_, _) => { }));
        return row;
    }

    private SkillEntry.EntryInitData Data(
        Action<CombatantSaveData> arrange, Action<SkillEntry.EntryInitData, InventoryItemEntry.EntryInitData>? onClicked)
    {
        m_game.Arrange(call => arrange(call.Session.Hero(MAUD)));
        var hero = CombatantInstance.CreateUICombatant(m_game.Session, m_game.Session.Hero(MAUD), inventory: m_game.Session.ItemSaveDatas)!;
        var skill = hero.ActivatableSkills[0];
        return new(hero, skill.SlotInfo, skill, skill.SaveData, onClicked);
    }
}
