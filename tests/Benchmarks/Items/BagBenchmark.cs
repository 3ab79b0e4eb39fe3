using Desktop;

namespace MORV.Tests;

/// <summary>The bag with as much gear as it holds: opening it, scrolling through it, and changing one piece.</summary>
internal sealed class BagBenchmark : IBenchmark
{
    private const int STEPS = 60;

    public void Run()
    {
        using var game = new GameRig(data => new(new ScreenshotDesktop(), Repository.Content, data));
        var gear = TestContent.Library.All<InventoryItemTemplate>("gear")
            .Where(item => item.ProductID != "" && item.GetInventoryLimit() > 0).ToList();
        game.MakeFinished();
        game.Arrange(call =>
        {
            var room = call.Session.ItemsSaveData.GetRoomFor(gear[0]);
            for (var i = 0; i < room; i++)
                call.Changes.Give(gear[i * 37 % gear.Count].ProductID);
        });
        game.Enter(new HomePhase());
        var library = CharacterLibraryUI.OpenUI()!;
        BagPlayer.ShowSheet(library, CharacterSheetPanel.GEAR_TAB_NAME);
        game.Rest();

        Figures.Print("bag-open-first", Figures.Milliseconds(Open), "ms");
        var list = library.Owner.All<ScrollView>().First(view => view.Owner.GetAbove<InventoryPanel>() is not null);
        Figures.Print("bag-scroll-slowest-first", Enumerable.Range(1, STEPS).Max(step => Figures.Milliseconds(() => Scroll(step))), "ms");
        Figures.Print("bag-scroll-slowest", Enumerable.Range(1, STEPS).Max(step => Figures.Milliseconds(() => Scroll(step))), "ms");

        var piece = game.Session.ItemSaveDatas.First();
        Figures.Print("bag-item-changed", Figures.Median(Change, rounds: 60, before: Frame), "ms");
        Figures.Print("bag-open-again", Figures.Median(Open, rounds: 30, before: Close), "ms");

        void Open()
        {
            library.GearSlotEntryClicked();
            Frame();
        }

        void Close()
        {
            library.SetCharacterInventoryMode();
            Frame();
        }

        void Scroll(int step)
        {
            list.Position = list.Position with { Y = 1 - (float)step / STEPS };
            Frame();
        }

        // Does the same as the response to a lock request.
        void Change()
        {
            piece.Locked = !piece.Locked;
            game.Session.UpdateItems(new() { ItemMods = [new(ModificationType.Update, piece)] });
            Frame();
        }
    }

    private static void Frame() => App.Current.Frame(1 / 60f);
}
