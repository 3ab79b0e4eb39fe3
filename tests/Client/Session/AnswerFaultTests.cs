using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class AnswerFaultTests
{
    [Fact]
    public void A_truncated_answer_is_replaced_by_the_copy_of_the_player_at_the_service()
    {
        using var game = new GameRig();
        var answer = new InventoryModifyingResponseMessage
        {
            CurrencyMods = new() { Mods = [new CurrencyModification_Add { ID = AMBER, Balance = 5 }] },
            DungeonMods = new() { Mods = [new BrokenChange()] },
        };

        PlayerDataManager.Instance.UpdateCache("Test", answer);

        Assert.Contains("can't be applied", Assert.Single(game.App.Errors).Text);
        game.App.Errors.Clear();
        Assert.Equal(5, game.Session.GetBalance(AMBER));
        game.RunUntil(() => game.Session.GetBalance(AMBER) == 0);
        game.AssertInStep();
    }

    private sealed record BrokenChange : DungeonModification
    {
        public override void ApplyModification(DungeonSaveDataContainer dungeons) => throw new InvalidOperationException();
    }
}
