namespace MORV.Client;

/// <summary>Words that are in no string table, such as news, with tags and links: <c>&lt;link=ADDRESS&gt;words&lt;/link&gt;</c>.</summary>
public sealed class HyperlinkRichText : Label, IHyperlinkText, IPointerClick, IPointerDown, IPointerUp
{
    protected override void OnCreated() => HasTags = true;

    public void OnPointerClick(PointerEvent e) => HyperlinkController.OpenLinkAt(this, e);

    // It takes the press, so that the click is its own and not that of a button around it.
    public void OnPointerDown(PointerEvent e)
    {
    }

    public void OnPointerUp(PointerEvent e)
    {
    }
}
