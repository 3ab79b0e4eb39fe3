using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>
/// No text shows what only the program should see, and no control can be pressed whose texts all lie outside of the window. What hangs on
/// a thing of the board may, for the player can move the view there.
/// </summary>
internal sealed partial class TextsAreFinished : Law
{
    public override IEnumerable<string> Watch(GameRig game)
    {
        var seen = Hand.Look();
        foreach (var sight in seen.Where(sight => !sight.IsControl && IsUnfinished(sight.Text)))
            yield return $"{sight.Path} reads \"{sight.Text}\"";
        foreach (var control in seen.Where(sight => sight.IsControl))
        {
            var button = ButtonAt(control)?.Owner;
            if (button?.GetAbove<AttachedToWorldObjectUI>() is not null)
                continue;
            var labels = button?.All<Label>().FindAll(label => label is { IsLive: true, Text: not "" } && label.Owner.GetAbove<ScrollView>() is null);
            if (labels is { Count: > 0 } && !labels.Exists(label => IsInWindow(label.Owner)))
                yield return $"{NameOf(control)} can be pressed, but its text lies outside of the window";
        }
    }

    /// <summary>At least a part of it.</summary>
    private static bool IsInWindow(SceneObject it)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        it.Box!.WorldCorners(corners);
        if (Canvas.Above(it, root: true) is not { } canvas)
            return true;
        var (one, other) = (canvas.Camera.ToScreen(corners[0]), canvas.Camera.ToScreen(corners[2]));
        return Math.Max(one.X, other.X) > 0 && Math.Max(one.Y, other.Y) > 0
            && Math.Min(one.X, other.X) < Device.ScreenSize.X && Math.Min(one.Y, other.Y) < Device.ScreenSize.Y;
    }

    private static bool IsUnfinished(string text) => Unfinished().IsMatch(text) || text.Split(' ').Any(word => word.Contains('/') && TestContent.Library.Index.Has(word));

    /// <summary>A key, a gap that wasn't filled, a value that isn't there, an id of the shop, a time before now.</summary>
    [GeneratedRegex(@"[A-Z]+_[A-Z]+|\$(?!TYPED)[A-Z]+\$|\?\?|^\*|^null$|\(null\)|\bNaN\b|Infinity|∞|\bZL-|-\d+ ?(d|h|min|s)\b|-\d+:\d\d|\d:-\d")]
    private static partial Regex Unfinished();
}
