namespace MORV.Tests;

public sealed class InvalidHeroCallsTests : HeroWire
{
    [Fact]
    public void An_invalid_value_in_any_field_of_an_otherwise_valid_call_is_rejected_and_changes_nothing()
    {
        Rig.Arrange(Player, call =>
        {
            string[] means =
            [
                Roster.GOLD, Roster.GEMS, Session.GameSettings.CombatantXPCurrencyID, "ZL-MORV2-SHARD-YSK", "ZL-MORV2-SHARD-MAUD",
            ];
            call.Changes.Grant(means.Select(sku => new SKUAmount(sku, 100_000)), Roster.SOURCE);
            call.Changes.Give("ZL-MORV2-RIBBON-RED-RIBBON");
            call.Changes.Give("ZL-MORV2-LOCKET-LIT-WINDOW");
        });
        var maud = Maud.InventoryID;
        var skill = Maud.Skills[0].SkillTID;
        var locket = Session.ItemSaveDatas[^1].InventoryID;
        var looks = Session.PlayerCustomizationSettings;
        object[] requests =
        [
            new UnlockCombatantRequestMessage { InventoryID = Ysk.InventoryID },
            new BulkProgressCombatantLevelRequestMessage { InventoryID = maud, NumberOfProgressions = 1 },
            new ProgressCombatantHeroRankRequestMessage { InventoryID = maud, SlotIndex = 1 },
            new ProgressCombatantUnlockPassivesRequestMessage { InventoryID = maud },
            new ProgressSkillRequestMessage
            {
                InventoryID = maud, SkillTID = skill, ForProgression = ProgressionType.Level, ProgressionDelta = 1,
            },
            new EquipItemRequestMessage
            {
                CombatantInventoryID = maud, ItemInventoryID = Maud.Skills[0].GetEquippedItem(0), SkillTID = skill, SlotIndex = 1,
            },
            new EquipItemRequestMessage { CombatantInventoryID = maud, ItemInventoryID = locket, SlotIndex = 7 },
            new ApplyEnchantmentToAmuletRequestMessage { AmuletInventoryID = locket, EnchantmentSKU = "ZL-MORV2-RIBBON-RED-RIBBON" },
            new UnequipItemRequestMessage { ItemInventoryID = locket },
            new AutoEquipGearRequestMessage { CombatantInventoryID = maud, EquippedGear = [locket] },
            new BuyTalentPointsRequestMessage { CombatantInvID = maud, TalentPointTierTID = TestContent.Id("talents/tiers/cotton") },
            new BuyTalentRequestMessage { CombatantInvID = maud, TalentTreeTID = Session.GameSettings.TalentTreeTIDs[0] },
            new ResetTalentsRequestMessage { CombatantInvID = maud },
            new PerformSummoningRequestMessage { SummoningTID = TestContent.Id("summoning/letters"), CostTypeIndex = 1 },
            new ApplyCustomizationOptionRequestMessage
            {
                SlotOptionDict = { [looks.m_avatarSlotTID] = Maud.CombatantTID }, CombatantTID = Maud.CombatantTID,
            },
        ];

        foreach (var honest in requests)
        {
            var call = honest.GetType().Name.Replace("RequestMessage", "");
            foreach (var spoiled in InvalidRequests.Variants(honest))
            {
                var answer = Player.Ask<PlayerDataResponseMessage>(PLAYER_DATA_SERVICE, call, spoiled);
                Assert.True(answer.Status.IsRefusal(), $"{call} {spoiled}");
            }

            Ask(honest);
        }
    }
}
