using static MORV.Shared.PlayerDataResponseStatus;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

/// <summary>If a response contains an area, every screen that shows it is notified. Areas that it leaves out stay as they were.</summary>
public sealed class AnswerAreasTests : Wire
{
    private const string LOCKET = "ZL-MORV2-LOCKET-LIT-WINDOW", RIBBON = "ZL-MORV2-RIBBON-RED-RIBBON";
    private const int LOCKET_SLOT = 7;

    private readonly List<string> m_wrong = [];

    [Fact]
    public void Requests_about_currencies_and_items_return_only_their_own_areas()
    {
        Rig.Arrange(Player, call => call.Changes.Grant([new(AMBER, 500), new(GOLD, 9000), new(PLAIN_MACE, 3)], "test"));
        Rig.Arrange(Player, call => call.Changes.ChangeStorage(PLAIN_KNIFE, 1, "test"));
        Rig.Arrange(Player, call => call.Changes.ChangeStorage(RARE_MACE, 1, "test"));
        var maces = Session.ItemSaveDatas.TakeLast(3).Select(item => item.InventoryID).ToList();

        Expect("Currency", new BuyCurrencyRequestMessage(TestContent.Id("currencies/throws"), 1));
        Expect("Alert Currency Items", new BuyCardRequestMessage { CardTID = TestContent.Id("cards/hand/good-step") });
        Expect("", null, "DoCurrencyConversion");
        Expect("Currency Items", new UpgradeItemRequestMessage(maces[0], 1));
        Expect("Items", new ChangeItemLockStatusRequestMessage(maces[0], true));
        Expect("Alert Items", new DestroyItemRequestMessage(maces[1]));
        Expect("Alert Currency Items", new SellItemsRequestMessage([maces[2]]));
        Expect("Alert Items Storage", new ClaimStorageItemsRequestMessage([PLAIN_KNIFE]));
        Expect("Currency Storage", new SellStorageItemsRequestMessage([RARE_MACE]));
        Expect("UserData", new SetPlayerDisplayLevelRequestMessage(0, 0));
        Expect("UserData", new SetDisplayedVipProgressRequestMessage(0, 0));

        Assert.True(m_wrong is [], string.Join('\n', m_wrong));
    }

    [Fact]
    public void Requests_about_heroes_return_only_their_own_areas()
    {
        var settings = Session.GameSettings;
        Rig.Arrange(Player, call => call.Changes.Grant(
            [
                new(GOLD, 50_000), new(AMBER, 50_000), new(settings.CombatantXPCurrencyID, 50_000), new("ZL-MORV2-SHARD-IVO", 100),
                new(RIBBON, 1), new(LOCKET, 1),
            ], "test"));
        var ivo = Session.Hero("ivo-blackcurtain");
        var locket = Session.ItemSaveDatas[^1].InventoryID;
        var id = ivo.InventoryID;

        Expect("Combatant Currency Items", new UnlockCombatantRequestMessage { InventoryID = id });
        Expect("Combatant Currency", new BulkProgressCombatantLevelRequestMessage { InventoryID = id, NumberOfProgressions = 3 });
        Expect("Combatant Currency Items", new ProgressCombatantHeroRankRequestMessage { InventoryID = id, SkillIndex = 2, SlotIndex = 1 });
        Expect("Combatant Currency", new ProgressCombatantUnlockPassivesRequestMessage { InventoryID = id });
        Expect("Combatant Currency", new ProgressSkillRequestMessage
        {
            InventoryID = id, SkillTID = ivo.Skills[1].SkillTID, ForProgression = ProgressionType.Level, ProgressionDelta = 2,
        });
        Expect("Combatant Items", new UnequipAllRequestMessage { CombatantInvID = id }, "UnequipAllDice");
        Expect("Combatant Items",
            new AutoEquipGearRequestMessage { CombatantInventoryID = id, EquippedGear = [.. Enumerable.Repeat("", LOCKET_SLOT), locket] });
        Expect("Combatant Items", new UnequipAllRequestMessage { CombatantInvID = id }, "UnequipAllGear");
        Expect("Combatant Items", new EquipItemRequestMessage { CombatantInventoryID = id, ItemInventoryID = locket, SlotIndex = LOCKET_SLOT });
        Expect("Combatant Items", new UnequipItemRequestMessage { ItemInventoryID = locket });
        Expect("Items Storage", new ApplyEnchantmentToAmuletRequestMessage { AmuletInventoryID = locket, EnchantmentSKU = RIBBON });
        Expect("Currency",
            new BuyTalentPointsRequestMessage { CombatantInvID = id, TalentPointTierTID = settings.TalentPointTier1DescriptorTID });
        Expect("Combatant Currency", new BuyTalentRequestMessage { CombatantInvID = id, TalentTreeTID = settings.TalentTreeTIDs[0] });
        Expect("Combatant Currency", new ResetTalentsRequestMessage { CombatantInvID = id });
        Expect("UserData", new ApplyCustomizationOptionRequestMessage { CombatantTID = ivo.CombatantTID });

        Assert.True(m_wrong is [], string.Join('\n', m_wrong));
    }

    [Fact]
    public void Buying_an_unknown_or_unaffordable_card_and_locking_a_missing_item_are_rejected()
    {
        Rig.Arrange(Player, call => call.Changes.Charge([new(AMBER, call.Session.GetBalance(AMBER))], "test"));

        Ask(new BuyCardRequestMessage { CardTID = TestContent.Id("currencies/gold") }, InvalidInventoryCard);
        Ask(new BuyCardRequestMessage { CardTID = TestContent.Id("cards/hand/good-step") }, CantAfford);
        Ask(new ChangeItemLockStatusRequestMessage("nothing", true), InvalidInventoryID);
    }

    [Fact]
    public void A_community_link_rewards_its_first_visit_only()
    {
        var gold = Session.GetBalance(GOLD);
        var link = new CommunityLinkReward().With("m_link", CommunityLinkType.Forums).With("m_reward", new CurrencyAmount(GOLD, 5));
        var settings = new GameSettings().With("m_communityLinkRewards", [link]);

        Rig.Arrange(Player, Visit);
        Assert.Throws<Refusal>(() => Rig.Arrange(Player, Visit));

        Assert.Equal(gold + 5, Session.GetBalance(GOLD));

        void Visit(Call call)
        {
            call.Session.UseSettings(settings);
            new CurrencyCalls(call).CollectCommunityLinkReward(new(CommunityLinkType.Forums));
        }
    }

    /// <param name="areas">
    /// The members that the response contains, in alphabetical order and without their "Mods". Any call may also advance goals.
    /// </param>
    private void Expect(string areas, object? request, string? call = null)
    {
        var answer = Ask(request, call: call);
        var told = string.Join(' ', typeof(InventoryModifyingResponseMessage).GetProperties()
            .Where(member => member.PropertyType.IsClass && member.Name != nameof(answer.GoalMods) && member.GetValue(answer) is not null)
            .Select(member => member.Name.Replace("Mods", ""))
            .Order(StringComparer.Ordinal));
        if (told != areas)
            m_wrong.Add($"{call ?? request!.GetType().Name} told \"{told}\", not \"{areas}\"");
    }
}
