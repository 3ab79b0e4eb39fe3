using Desktop;

namespace MORV.Tests;

/// <summary>Board, battle, board, again and again, in a real window and with the service in the same process: does memory grow?</summary>
internal sealed class MemoryBenchmark : IBenchmark
{
    private const int SETTLING_ROUNDS = 10, ROUNDS = 20;

    public void Run()
    {
        using var game = new GameRig(data => new(new Window("MORV") { DrawsOnlyShots = true }, Repository.Content, data));
        var board = new BoardPlayer(game);
        board.Continue();

        var (heapBefore, processBefore) = Play(SETTLING_ROUNDS);
        var (heap, process) = Play(ROUNDS);
        Figures.Print("memory-heap", heap / 1e6, "MB");
        Figures.Print("memory-heap-growth", (heap - heapBefore) / 1e3 / ROUNDS, "KB a round");
        Figures.Print("memory-process", process / 1e6, "MB");
        Figures.Print("memory-process-growth", (process - processBefore) / 1e3 / ROUNDS, "KB a round");

        (long Heap, long Process) Play(int rounds)
        {
            for (var round = 0; round < rounds; round++)
            {
                var battle = new SampleBattle(game, 10, SampleBattle.FIVE_HEROES, 5, "creaseman clip pinlet lint").Enter();
                battle.PlayByItself();
                battle.AwaitSummary();
                Draw();
                board.Enter();
                Draw();
            }
            return (GC.GetTotalMemory(forceFullCollection: true), Environment.WorkingSet);
        }

        void Draw() => Hand.Shot(Path.Combine(game.Service.Folder, "shot.png"));
    }
}
