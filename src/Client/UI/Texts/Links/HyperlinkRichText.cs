namespace MORV.Client;

/// <summary>A text with tags and links that isn't in a string table, such as news: <c>&lt;link=ADDRESS&gt;words&lt;/link&gt;</c>.</summary>
public sealed class HyperlinkRichText : Label, IHyperlinkText, IPointerClick, IPointerDown, IPointerUp
{
    protected override void OnCreated() => HasTags = true;

    public void OnPointerClick(PointerEvent e) => HyperlinkController.OpenLinkAt(this, e);

    // Handling the press makes the click go to this label, and not to a button around it.
    public void OnPointerDown(PointerEvent e)
    {
    }

    public void OnPointerUp(PointerEvent e)
    {
    }
}
