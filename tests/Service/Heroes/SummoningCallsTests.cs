using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

public sealed class SummoningCallsTests : HeroWire
{
    private static readonly int sm_letters = TestContent.Id("summoning/letters");
    private static readonly int sm_sealed = TestContent.Id("summoning/sealed-letters");

    [Fact]
    public void The_first_sealed_letter_summons_only_Hroda()
    {
        Give(AccountingHelpers.PREMIUMSUMMONING_CURRENCY);

        var hroda = Assert.Single(Summon(sm_sealed).CombatantMods!.CombatantMods).Combatant!;

        Assert.Equal((TestContent.Id("heroes/hroda-stormbell"), true, 3),
            (hroda.CombatantTID, hroda.m_unlocked, hroda.GetWornItemIDs().Count()));
        Assert.Equal(0, Session.BalanceOf("ZL-MORV2-SHARD-HRODA"));
        Assert.Equal("ZL-MORV2-SHARD-HRODA",
            Session.SummoningSaveData.SummoningHistory.GetSummoningRecords().Single().CurrencyModsFromSummoning.Single().ID);
    }

    [Fact]
    public void Both_portals_fill_one_pity_meter_which_pays_once_and_keeps_the_rest()
    {
        Give(AccountingHelpers.PREMIUMSUMMONING_CURRENCY, 5);
        Give(AccountingHelpers.BASICSUMMONING_CURRENCY, 50);
        int PityRewards(InventoryModifyingResponseMessage answer) =>
            answer.CurrencyMods!.Mods!.Count(mod => mod.Source == AccountingHelpers.SUMMONING_PITY_REWARD);

        int[] paid = [.. Enumerable.Range(0, 10).Select(i => PityRewards(i < 5 ? Summon(sm_sealed) : Summon(sm_letters, offer: 1)))];

        Assert.Equal([0, 0, 0, 0, 0, 0, 0, 0, 0, 1], paid);
        Assert.Equal((5, 0), (Session.GetPityValue(sm_letters), Session.GetPityValue(sm_sealed)));
    }

    [Fact]
    public void The_reward_of_the_pity_meter_is_enough_to_unlock_a_Fabled_hero()
    {
        Give(AccountingHelpers.BASICSUMMONING_CURRENCY);
        Rig.Arrange(Player, call => call.Session.SummoningSaveData.RaisePity(call.Session.Loader.Require<SummoningTemplate>(sm_letters), 49));

        Summon(sm_letters);

        Assert.Contains(Session.Combatants, hero =>
            hero.GetTemplate(Session.Loader)!.DescriptorTIDs.Contains(TestContent.Id("descriptors/rarity/legendary"))
            && (hero.m_unlocked || ProgressionHelpers.CanUnlockCombatant(hero, Session) == None));
    }

    [Fact]
    public void Each_refusal_has_its_own_status()
    {
        Summon(5, expected: InvalidSummoning);
        Summon(sm_letters, offer: 2, expected: SummoningInvalidCostReward);
        Summon(sm_letters, costType: -1, expected: SummoningInvalidCost);
        Summon(sm_letters, offer: 1, costType: 1, CantAfford);

        var now = (Session.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        Assert.Equal(SummoningEnded, new SummoningTemplate { m_endTime = now }.CanSummon(Session, 0, 0));
        Assert.Equal(SummoningInvalidCostReward, new SummoningTemplate { m_startTime = now }.CanSummon(Session, 0, 0));
    }

    private InventoryModifyingResponseMessage Summon(
        int portal, int offer = 0, int costType = 0, PlayerDataResponseStatus expected = None) =>
        Ask(new PerformSummoningRequestMessage { SummoningTID = portal, CostRewardIndex = offer, CostTypeIndex = costType }, expected);
}
