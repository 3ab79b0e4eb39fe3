namespace MORV.Tests;

/// <summary>Does memory grow? Switches between board and battle again and again, in a real window and with the service in the same process.</summary>
internal sealed class MemoryBenchmark : IBenchmark
{
    /// <summary>A round changes the phase twice, so there are a hundred changes in all.</summary>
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

        // What remains without the renderer is an upper bound for the game, because it includes the service, and pictures and shaders that
        // a graphics card would hold.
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
            // Free memory as each change of phase does: first unused objects, then their textures, and finally return the gaps to the system.
            var heapBytes = GC.GetTotalMemory(forceFullCollection: true);
            GC.WaitForPendingFinalizers();
            Draw();
            var sweeping = Content.UnloadUnused();
            game.RunUntil(() => sweeping.IsDone);
            return (heapBytes, Environment.WorkingSet);
        }

        void Draw() => UiDriver.SaveScreenshot(Path.Combine(game.Service.Folder, "shot.png"));
    }
}
