namespace MORV.Tests;

/// <summary>Board, battle, board, again and again, in a real window and with the service in the same process: does memory grow?</summary>
internal sealed class MemoryBenchmark : IBenchmark
{
    /// <summary>A round is two changes of phase: a hundred in all.</summary>
    private const int SETTLING_ROUNDS = 10, ROUNDS = 40;

    public void Run()
    {
        var windowBytes = 0L;
        using var game = new GameRig(data => EmptyWindow.Open(data, 1280, 720, out windowBytes));
        var board = new BoardPlayer(game);
        board.Continue();

        var (heapBefore, processBefore) = Play(SETTLING_ROUNDS);
        var (heap, process) = Play(ROUNDS);
        Figures.Print("memory-heap", heap / 1e6, "MB");
        Figures.Print("memory-heap-growth", (heap - heapBefore) / 1e3 / ROUNDS, "KB a round");
        Figures.Print("memory-process", process / 1e6, "MB");
        Figures.Print("memory-process-growth", (process - processBefore) / 1e3 / ROUNDS, "KB a round");

        // The rest is an upper bound for the game: it still holds the service, and the pictures and shaders that a card would keep.
        Figures.Print("memory-renderer-empty-window", windowBytes / 1e6, "MB");
        Figures.Print("memory-without-renderer", (process - windowBytes) / 1e6, "MB");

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
            // As at each change of phase: what nobody holds goes, first here, then on the card, and the holes go back to the system.
            var heapBytes = GC.GetTotalMemory(forceFullCollection: true);
            GC.WaitForPendingFinalizers();
            Draw();
            var sweeping = Content.Sweep();
            game.RunUntil(() => sweeping.IsDone);
            return (heapBytes, Environment.WorkingSet);
        }

        void Draw() => Hand.Shot(Path.Combine(game.Service.Folder, "shot.png"));
    }
}
