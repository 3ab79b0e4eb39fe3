namespace MORV.Client;

/// <summary>
/// A text with links, <c>&lt;a href=ADDRESS&gt;words&lt;/a&gt;</c>. Each address gets a button over its words, so that clicks elsewhere reach
/// what is around the label.
/// </summary>
public sealed class LocalizedHyperlinkText : LocalizedText, IHyperlinkText
{
    private string? m_sourceText;

    public LocalizedHyperlinkText() => Adapter = new(this);

    public HyperlinkTextAdapter Adapter { get; }

    protected override void Show(string words)
    {
        if (words == m_sourceText)
            return;

        m_sourceText = words;
        base.Show(Adapter.OnBeforeValueChange(words));
    }

    protected override void OnCopied(Label source)
    {
        base.OnCopied(source);
        Show(((LocalizedHyperlinkText)source).m_sourceText ?? "");
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        Adapter.SetUpButtons();
    }
}
