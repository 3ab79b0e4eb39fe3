using MORV.Service;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

/// <summary>
/// Measures how long the game takes to load a long-standing player, and to apply a single response, from the JSON text to the last event.
/// </summary>
public sealed class SessionBenchmark : IBenchmark
{
    public void Run()
    {
        var player = Veteran();
        var game = player.LoadCopy();
        var load = SerializerBridge.ToJson(PlayerSetUp.Prepare(player.Changes));
        Figures.Print("player-load-size", load.Length / 1024.0, "KB");
        Figures.Print("player-load", Figures.Median(() =>
        {
            var answer = SerializerBridge.FromJson<InitPlayerDataResponseMessage>(load)!;
            game.ApplyInitPlayerDataResponse(answer, "InitPlayerData");
            game.LoadSaveDatas(answer.SaveDatas);
        }, rounds: 50), "ms");

        // Like the response to a won fight.
        player.NextCall().Update(player.Session.Combatants[0], "test");
        player.Give(GOLD, 80).Give(TALES, 60).Give(AccountingHelpers.PLAYER_XP_SKU, 25).Give(RARE_MACE).Changes.NewCombatSeed();
        var won = SerializerBridge.ToJson(player.Changes.Answer);
        Figures.Print("answer-applied",
            Figures.Median(() => game.Apply(SerializerBridge.FromJson<InventoryModifyingResponseMessage>(won), "Benchmark")), "ms");
    }

    /// <summary>Creates a player with 500 items, 60 heroes and 10 boards.</summary>
    private static TestPlayer Veteran()
    {
        var player = TestPlayer.New();
        var session = player.Session;
        while (session.Combatants.Count < 60)
            player.Changes.AddHero(SerializerBridge.Copy(session.Combatants[^1]), "test");
        player.Give("ZL-MORV2-BOX-DICE", 200).Give("ZL-MORV2-BOX-HAT", 500 - session.ItemSaveDatas.Count);
        foreach (var board in session.BoardSettings.CampaignBoardTIDs)
            BoardSetUp.LayOut(player.Changes, board);
        return player;
    }
}
