using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>
/// No text shows something that is only for the program, and each control has at least one text inside the window. Controls on a board are
/// exceptions, because players can move the view there.
/// </summary>
internal sealed partial class TextsAreFinished : Law
{
    public override IEnumerable<string> Watch(GameRig game)
    {
        var seen = UiDriver.Look();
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

    /// <summary>Whether at least a part of it is in the window.</summary>
    private static bool IsInWindow(SceneObject it)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        it.Box!.WorldCorners(corners);
        if (Canvas.Above(it, root: true) is not { } canvas)
            return true;
        var one = canvas.Camera.ToScreen(corners[0]);
        var other = canvas.Camera.ToScreen(corners[2]);
        return Math.Max(one.X, other.X) > 0 && Math.Max(one.Y, other.Y) > 0
            && Math.Min(one.X, other.X) < Device.ScreenSize.X && Math.Min(one.Y, other.Y) < Device.ScreenSize.Y;
    }

    private static bool IsUnfinished(string text) => Unfinished().IsMatch(text) || text.Split(' ').Any(word => word.Contains('/') && TestContent.Library.Index.Has(word));

    /// <summary>Matches a text key, a placeholder that wasn't filled, a missing value, an id of the shop, or a time in the past.</summary>
    [GeneratedRegex(@"[A-Z]+_[A-Z]+|\$(?!TYPED)[A-Z]+\$|\?\?|^\*|^null$|\(null\)|\bNaN\b|Infinity|∞|\bZL-|-\d+ ?(d|h|min|s)\b|-\d+:\d\d|\d:-\d")]
    private static partial Regex Unfinished();
}
