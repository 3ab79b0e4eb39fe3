namespace MORV.Client;

/// <summary>An invisible button that covers a whole label, but reacts only where the links to its address are.</summary>
public sealed class HyperlinkTextButton : Button, IHitFilter
{
    public string UrlString { get; set; } = "";

    public HyperlinkTextAdapter? TargetText { get; set; }

    public bool IsHit(Vector2 screenPoint, Camera camera)
    {
        if (TargetText is null || !TargetText.AreaForClass.TryGetValue(UrlString, out var links))
            return false;

        var point = TargetText.TextComponent.Owner.Box!.FromScreen(screenPoint);
        return links.Exists(lines => lines.Exists(area => area.Contains(point)));
    }

    public override void OnPointerClick(PointerEvent e) => HyperlinkTextAdapter.OpenUrl(e);
}
