namespace MORV.Tests;

public sealed class RandomBattleTests
{
    [Fact]
    public void A_thousand_battles_come_out_the_same_when_they_are_replayed_unseen()
    {
        for (var seed = 1; seed <= 1000; seed++)
        {
            var skirmish = Skirmish.Random(seed);
            var player = new RandomPlayer(seed);
            var whim = new Random(seed);

            var watched = skirmish.Fight(player, beforeUpdate: battle =>
            {
                player.NextFrame();
                if (whim.Next(300) == 0)
                    battle.SetAutoPlay(!battle.AutoPlay);
            });
            var replayed = skirmish.Fight(records: watched.Records);

            Assert.True(watched == replayed, $"Seed {seed}:\n{watched}\n{replayed}");
        }
    }
}
