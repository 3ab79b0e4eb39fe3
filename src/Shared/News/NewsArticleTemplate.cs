namespace MORV.Shared;

/// <summary>A news article, as defined in <c>content/news</c>.</summary>
[CreateETLObjectType("newsarticle")]
public sealed class NewsArticleTemplate : TemplateObject
{
    [DateTime] public double m_publishTime;

    /// <summary>Whether the game opens the article automatically, once.</summary>
    public bool m_isMajor;

    /// <summary>0 for none.</summary>
    [TemplateIDField] public int m_pictureTID;

    /// <summary>The texts for each language. Players whose language is missing see the first one.</summary>
    [ReorderableListField] public List<NewsText> m_texts = [];

    public NewsText? TextFor(string? locale) => m_texts.Find(text => text.m_locale == locale) ?? m_texts.FirstOrDefault();

    public override void Check(ContentReport report)
    {
        base.Check(report);
        if (m_texts.Count == 0 || m_texts.Exists(text => text.m_title.Length == 0 || text.m_body.Length == 0))
            report.Error(this, nameof(m_texts), "needs a title and a body in each language");
    }
}

/// <summary>The texts of an article in one language. Bodies can contain tags and links.</summary>
public sealed class NewsText : AutoPropertyBase
{
    /// <summary>Such as "en_US".</summary>
    public string m_locale = "";

    public string m_title = "";
    public string m_summary = "";
    public string m_body = "";

    /// <summary>The caption of the button in the article's list entry; empty for no button.</summary>
    public string m_readMore = "";

    /// <summary>The caption of the button in the article itself, and the address that it opens.</summary>
    public string m_linkCaption = "";

    public string m_link = "";
}
