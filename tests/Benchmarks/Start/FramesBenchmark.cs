using Desktop;

namespace MORV.Tests;

/// <summary>Measures the game's own work in a frame, without drawing, and how long screens take to open, with real fonts and pictures.</summary>
internal sealed class FramesBenchmark : IBenchmark
{
    public void Run()
    {
        using var game = new GameRig(data => new(new ScreenshotDesktop(), Repository.Content, data));

        game.Enter(new HomePhase());
        Frames("home");
        Opening("options", () => OptionsUI.OpenUI());
        Opening("heroes", () => CharacterLibraryUI.OpenUI());
        Opening("letters", () => SummoningUI.OpenUI());
        Opening("map", () => AdventureMapUI.OpenUI(tid.NULL));
        Opening("tower", () => TowerUI.OpenUI());

        _ = new BagPlayer(game, BagPlayer.Assorted("gear", MORVConsts.MAX_GEAR_LIMIT));
        BagPlayer.ShowSheet(CharacterLibraryUI.OpenUI()!, CharacterSheetPanel.GEAR_TAB_NAME);
        App.Current.Run(1);
        Opening("full-bag", () => UIManager.Instance.GetUI<CharacterLibraryUI>()!.GearSlotEntryClicked());
        ScrollingBag();
        var library = UIManager.Instance.GetUI<CharacterLibraryUI>()!;
        Opening("full-bag-for-a-slot", () =>
            library.Owner.All<CharacterSheetGearTab>().Single().ItemEntrySelected(HeroSlot.GearOf(library.Combatant!.SaveData!)[4]));
        UiDriver.Press(Key.Back);
        App.Current.Run(0.5f);

        new BoardPlayer(game).Continue();
        Frames("board");

        var battle = new SampleBattle(game, 10, SampleBattle.FIVE_HEROES, 10, "creaseman clip pinlet lint the-paperweight");
        Opening("team", () => battle.SetUp.TryOpenCharacterSelectUI());
        battle.Enter().AwaitChoice();
        Frames("battle");
        battle.Combat.SetAutoPlay(true);
        var playing = Enumerable.Range(0, 2000).Select(_ => Figures.Milliseconds(Frame)).Order().ToList();
        Figures.Print("frame-battle-playing", playing[playing.Count / 2], "ms");
        Figures.Print("frame-battle-playing-99th-of-100", playing[playing.Count * 99 / 100], "ms");
    }

    private static void Frames(string where)
    {
        Figures.Print($"frame-{where}", Figures.Median(Frame), "ms");
        // The median, because now and then a frame polls the service.
        Figures.Print($"frame-{where}-allocated",
            Enumerable.Range(0, 101).Select(_ => Figures.Allocated(Frame, 1)).Order().ElementAt(50), "bytes");
    }

    /// <summary>Scrolls from the top to the bottom in two seconds, and measures what a change of any item costs meanwhile.</summary>
    private static void ScrollingBag()
    {
        UIManager.Instance.GetUI<CharacterLibraryUI>()!.GearSlotEntryClicked();
        App.Current.Run(1);
        var list = UiDriver.Find<ScrollView>("m_gearInventory/m_sectionsScrollRect");
        foreach (var time in (string[])["first", "second"])
        {
            list.Position = Vector2.UnitY;
            Frame();
            var frames = Enumerable.Range(0, 120).Select(step => Figures.Milliseconds(() =>
            {
                list.Position = new(0, 1 - step / 120f);
                Frame();
            })).Order().ToList();
            Figures.Print($"frame-full-bag-scrolling-{time}", frames[frames.Count / 2], "ms");
            Figures.Print($"frame-full-bag-scrolling-{time}-slowest", frames[^1], "ms");
        }
        Figures.Print("frame-full-bag-changed", Figures.Median(() =>
        {
            GameManager.Session.ItemCacheUpdated();
            Frame();
        }), "ms");
        UiDriver.Press(Key.Back);
        App.Current.Run(0.5f);
    }

    /// <summary>Measures the first time that a screen opens, which includes reading its layout and pictures.</summary>
    private static void Opening(string screen, Action open)
    {
        // Otherwise any of the screens might have to clear away what the earlier ones have left.
        GC.Collect();
        Figures.Print($"open-{screen}", Figures.Milliseconds(open + Frame), "ms");
        App.Current.Run(0.5f);
        UiDriver.Press(Key.Back);
        App.Current.Run(0.5f);
    }

    private static void Frame() => App.Current.Frame(1 / 60f);
}
