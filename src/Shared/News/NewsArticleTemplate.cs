namespace MORV.Shared;

/// <summary>An article of the news, as the service keeps it.</summary>
[CreateETLObjectType("newsarticle")]
public sealed class NewsArticleTemplate : TemplateObject
{
    [DateTime] public double m_publishTime;

    /// <summary>The game tells of it by itself, once.</summary>
    public bool m_isMajor;

    /// <summary>0: none.</summary>
    [TemplateIDField] public int m_pictureTID;

    /// <summary>One for each language. Who speaks none of them reads the first.</summary>
    [ReorderableListField] public List<NewsText> m_texts = [];

    public NewsText? TextFor(string? locale) => m_texts.Find(text => text.m_locale == locale) ?? m_texts.FirstOrDefault();

    public override void Check(ContentReport report)
    {
        base.Check(report);
        if (m_texts.Count == 0 || m_texts.Exists(text => text.m_title.Length == 0 || text.m_body.Length == 0))
            report.Error(this, nameof(m_texts), "needs a title and a body in each language");
    }
}

/// <summary>An article in one language. The bodies may hold tags and links.</summary>
public sealed class NewsText : AutoPropertyBase
{
    /// <summary>As "en_US".</summary>
    public string m_locale = "";

    public string m_title = "";
    public string m_summary = "";
    public string m_body = "";

    /// <summary>On the button of its row; empty: the row has none.</summary>
    public string m_readMore = "";

    /// <summary>The article's own button, and the address that it opens.</summary>
    public string m_linkCaption = "";

    public string m_link = "";
}
