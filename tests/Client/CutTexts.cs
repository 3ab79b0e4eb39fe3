using Desktop;

namespace MORV.Tests;

/// <summary>
/// <c>./test shots cut [--size WxH] [--language de-DE] [SCREEN]...</c> lists the texts that don't fit their place, without a window.
/// </summary>
internal static class CutTexts
{
    /// <summary>How far a line may extend beyond its box, as a share of the text's size. Letters don't fill the whole line.</summary>
    private const float TOLERANCE = 0.6f;

    /// <summary>Shorter texts are badges, which are placed on an edge.</summary>
    private const int LEAST_WORD = 3;

    public static int Report(IEnumerable<IShot> shots, int[] size, string language)
    {
        foreach (var shot in shots)
        {
            using var game = new GameRig(data => new(
                new ScreenshotDesktop(size[0], size[1]) { Device = { Language = language } }, Repository.Content, data));
            shot.Show(game);
            foreach (var label in Scene.All<Label>().Where(label => label.IsLive && label.Text.Length > 0 && !(Fits(label) && IsWithinItsButton(label))))
                Console.WriteLine($"{Shots.NameOf(shot)}: {label.Owner.Parent?.Name}/{label.Owner.Name}: {label.Text}");
            game.App.Errors.Clear();
        }
        return 0;
    }

    private static bool Fits(Label label)
    {
        // A text field scrolls a long line.
        if (label.Owner.GetAbove<TextField>() is not null)
            return true;
        var layout = label.Layout;
        var room = label.Owner.Box!.Area;
        return !layout.IsCut && layout.Size.X <= room.Width + 2 && layout.Size.Y <= room.Height + TOLERANCE * label.FontSize;
    }

    /// <summary>Measures the letters themselves, because the box of a text that doesn't wrap may be wider than its button.</summary>
    private static bool IsWithinItsButton(Label label)
    {
        if (label.Text.Length < LEAST_WORD || label.Owner.GetAbove<Button>()?.Owner is not { Box: { } room } button)
            return true;
        var letters = label.Layout.Characters.Where(letter => letter.IsVisible).Select(letter => letter.Area).ToList();
        return letters is [] || InButton(letters.Min(area => area.X)) >= room.Area.X
            && InButton(letters.Max(area => area.X + area.Width)) <= room.Area.X + room.Area.Width;

        float InButton(float x) => button.ToLocal(label.Owner.ToWorld(new(x, 0, 0))).X;
    }
}
