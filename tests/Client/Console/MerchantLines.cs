namespace MORV.Tests;

/// <summary>Commands for a merchant, on a floor of the tower, where heroes can be hired.</summary>
internal sealed class MerchantLines : ConsoleLines
{
    private static readonly int sm_floor = TestContent.Id("boards/tall-candle/the-hollow");

    private static PlayCardState? Stall => Session.GetBoardState(sm_floor)?.CurrentTurn?.State as PlayCardState;

    public override void Arrange(GameRig game) => new Traveller(game, boardsDone: 6).OnFriday();

    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        var sku = MercenaryLootEntry.MercenaryCreators(Session).Last().ProductID;
        yield return new($"ReplaceMercenaryInMerchantSlot {sku} 1", Says: "Mercenaries can only be purchased in specific game modes");

        // Without an active session the player would be sent away from the floor.
        game.Arrange(call => call.Session.BoardSaveData.TowerState.m_sessionActive = true);
        yield return new($"LoadBoard {sm_floor}", () => Session.BoardGame is { IsActive: true });
        new BoardPlayer(game, sm_floor).Continue();
        yield return new($"ReplaceMercenaryInMerchantSlot {sku} 1", Says: "Cannot set merchant slot without an active turn");
        yield return new("MovePlayerToken 3", () => Stall?.PreRolledItems is not null && UIManager.Instance.IsOpen<MerchantCardUI>());
        yield return new($"ReplaceMercenaryInMerchantSlot {sku} 9", Says: "invalid index. : SlotIndex=9 SlotCount=");
        yield return new($"ReplaceMercenaryInMerchantSlot {sku} 1", () => Stall?.PreRolledItems?[1]?.SKU?.ID == sku);
    }
}
