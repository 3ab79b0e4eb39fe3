using System.Diagnostics;
using Desktop;
using SortType = MORV.Client.CharacterInventoryPanel.SortType;

namespace MORV.Tests;

/// <summary>The library with all heroes owned: opening it, filtering and sorting its list.</summary>
internal sealed class LibraryBenchmark : IBenchmark
{
    public void Run()
    {
        using var game = new GameRig(data => new(new ScreenshotDesktop(), Repository.Content, data));
        game.Arrange(call =>
        {
            foreach (var hero in call.Session.Combatants.Where(hero => !hero.m_unlocked).ToList())
                call.Changes.Unlock(hero, Roster.SOURCE);
        });
        game.Enter(new HomePhase());
        game.Rest();

        var start = Stopwatch.GetTimestamp();
        var library = CharacterLibraryUI.OpenUI()!;
        Frame();
        Figures.Print("library-open-first", Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");
        Figures.Print("library-open-again", Figures.Median(Open, rounds: 30, before: Close), "ms");

        var list = library.CharInventoryPanel;
        var filter = new HeroFilterUI.HeroFilterInfo(false, [TestContent.Id("descriptors/classes/rogue")]);
        var isFiltered = false;
        Figures.Print("library-filter", Figures.Median(Filter, rounds: 60, before: Frame), "ms");
        var sort = 0;
        Figures.Print("library-sort", Figures.Median(Sort, rounds: 60, before: Frame), "ms");

        void Open()
        {
            CharacterLibraryUI.OpenUI();
            Frame();
        }

        void Close()
        {
            UIManager.CloseUI(library);
            game.RunUntil(() => !UIManager.Instance.IsOpen<CharacterLibraryUI>());
        }

        void Filter() => list.SetFilterInDescriptors((isFiltered = !isFiltered) ? filter : null);

        void Sort() => list.SortCombatants(SortType.Power + sort++ % 5);
    }

    private static void Frame() => App.Current.Frame(1 / 60f);
}
