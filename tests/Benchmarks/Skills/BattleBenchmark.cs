namespace MORV.Tests;

/// <summary>Simulates battles of five against five with dice, talents and runes, on one core.</summary>
public sealed class BattleBenchmark : IBenchmark
{
    public void Run()
    {
        var skirmishes = Enumerable.Range(1, 200).Select(Skirmish.Random).ToList();
        long turns = 0, bytesInTurns = 0;

        void FightAll()
        {
            turns = bytesInTurns = 0;
            foreach (var skirmish in skirmishes)
            {
                var battle = new CombatInstance(skirmish.Session, skirmish.SetUp());
                battle.Update();
                var before = GC.GetAllocatedBytesForCurrentThread();
                while (battle.EndState == CombatEndState.None)
                    battle.Update();
                bytesInTurns += GC.GetAllocatedBytesForCurrentThread() - before;
                turns += battle.CurrentTurn + 1;
                while (!battle.HasCompleted)
                    battle.Update();
            }
        }

        var seconds = Figures.Median(FightAll, rounds: 15) / 1000;
        Figures.Print("battles", skirmishes.Count / seconds, "/s");
        Figures.Print("battle-turns", turns / seconds, "/s");
        Figures.Print("battle-length", (double)turns / skirmishes.Count, "turns");
        Figures.Print("battle-turn-allocation", (double)bytesInTurns / turns, "bytes");
        Figures.Print("battle-allocation", Figures.Allocated(FightAll, rounds: 1) / skirmishes.Count / 1024, "KB");
    }
}
