using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

public sealed class TalentCallsTests : HeroWire
{
    private const string COTTON = "ZL-MORV2-THREAD-1";

    [Fact]
    public void A_hero_can_buy_two_complete_talent_trees_and_gets_every_point_back()
    {
        var gems = Session.BalanceOf(Roster.GEMS);
        Reset(InvalidRequest);
        Buy("river", [0], CantAfford);
        Points("cotton", CantAfford);
        Give(Roster.GEMS, 300 + 600 + 1200 + 49 - gems);
        Points("cotton");
        Points("cotton", InvalidRequest);
        Ask(new BuyTalentPointsRequestMessage { CombatantInvID = Maud.InventoryID, TalentPointTierTID = 5 }, InvalidTalentPointTier);

        Buy("river", [1, 13, -1], InvalidTalentIndex);
        Buy("nowhere", [0], InvalidTalentTreeTemplate);
        Buy("river", [0, 1, 2, 3]);
        Buy("river", [3], TalentAlreadyOwned);
        Buy("river", [4], TalentFailedCombatantRankRequirement);
        SetProgress(Maud, ProgressionType.HeroRank, 8);
        Buy("river", [4, 5, 6, 7, 8]);
        Buy("river", [9], CantAfford);
        Assert.Equal(60, Points("silk").CombatantMods!.TalentModifications.Single().Delta);
        Points("gold");
        Buy("river", [9, 10, 11, 12]);
        Buy("hedge", [.. Enumerable.Range(0, 12)]);
        Buy("hedge", [12], FailedTierTalentLimitRequirement);
        Buy("hearth", [0], FailedNumTalentTreeLimitRequirement);
        Assert.Equal((0, 0, 0), (Session.BalanceOf(COTTON), Maud.GetTalentPoints(1), Maud.GetTalentPoints(2)));

        Reset(CantAfford);
        Give(Roster.GEMS, 1);
        Reset();

        Assert.Empty(Maud.Talents);
        Assert.Equal((170, 60, 40, 0),
            (Session.BalanceOf(COTTON), Maud.GetTalentPoints(1), Maud.GetTalentPoints(2), Session.BalanceOf(Roster.GEMS)));
    }

    private void Buy(string tree, int[] nodes, PlayerDataResponseStatus expected = None)
    {
        foreach (var node in nodes)
            Ask(new BuyTalentRequestMessage { CombatantInvID = Maud.InventoryID, TalentTreeTID = tid.Of($"talents/trees/{tree}"),
                NodeIndex = node }, expected);
    }

    private InventoryModifyingResponseMessage Points(string thread, PlayerDataResponseStatus expected = None) =>
        Ask(new BuyTalentPointsRequestMessage { CombatantInvID = Maud.InventoryID,
            TalentPointTierTID = TestContent.Id($"talents/tiers/{thread}") }, expected);

    private void Reset(PlayerDataResponseStatus expected = None) =>
        Ask(new ResetTalentsRequestMessage { CombatantInvID = Maud.InventoryID }, expected);
}
