namespace MORV.Tests;

public sealed class HeroRequestsTests
{
    private const string LOCKET = "ZL-MORV2-LOCKET-LIT-WINDOW", RIBBON = "ZL-MORV2-RIBBON-RED-RIBBON";

    [Fact]
    public void Every_request_reaches_its_call_and_its_answer_reaches_the_session()
    {
        using var game = new GameRig();
        var session = game.Session;
        var manager = PlayerDataManager.Instance;
        game.Arrange(call =>
        {
            foreach (var plenty in new[] { Roster.GOLD, Roster.GEMS, session.GameSettings.CombatantXPCurrencyID })
                call.Changes.Give(plenty, 50_000);
            call.Changes.Give("ZL-MORV2-SHARD-IVO", 100);
            call.Changes.Give(RIBBON);
            call.Changes.Give(LOCKET);
        });
        var ivo = session.Hero("ivo-blackcurtain");
        var locket = session.ItemSaveDatas[^1].InventoryID;
        var id = ivo.InventoryID;
        var errors = new AlwaysReloadNetworkErrorHandler(null);
        var answers = 0;
        void Count(InventoryModifyingResponseMessage _) => answers++;

        manager.UnlockCombatant(id, Count, errors);
        manager.BulkProgressCombatantLevel(id, 3, Count, errors);
        manager.ProgressCombatantHeroRank(id, 2, 1, Count, errors);
        manager.ProgressCombatantUnlockPassives(id, Count, errors);
        manager.ProgressSkill(id, ivo.Skills[1].SkillTID, ProgressionType.Level, 2, Count, errors);
        manager.UnequipAllDice(id, Count, errors);
        manager.AutoEquipGear(id, [locket], Count, errors);
        manager.UnequipAllGear(id, Count, errors);
        manager.UnequipItem(locket, Count, errors);
        manager.EquipItem(id, locket, 7, 0, false, Count, errors);
        manager.ApplyEnchantmentToAmulet(locket, RIBBON, Count, errors);
        manager.BuyTalentPoints(id, session.GameSettings.TalentPointTier1DescriptorTID, Count, errors);
        manager.BuyTalent(id, session.GameSettings.TalentTreeTIDs[0], 0, Count, errors);
        manager.ResetTalents(id, Count, errors);
        manager.PerformSummoning(new(TestContent.Id("summoning/letters"), 0, 0, 1, 0), (answer, _) => Count(answer), errors);
        manager.ApplyCustomizationOption([], ivo.CombatantTID, default, () => answers++, errors);
        game.Settle();

        ivo = session.Hero("ivo-blackcurtain");
        Assert.Equal((16, 3, 2), (answers, ivo.Progress.m_level, ivo.Skills[1].Progress.m_level));
        Assert.Equal([locket], ivo.GetWornItemIDs());
        game.AssertInStep();
    }
}
