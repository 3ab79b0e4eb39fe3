using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>Returns the news in the caller's language. This needs no login.</summary>
[Rest(DAILY_NEWS_SERVICE)]
internal sealed class NewsCalls(RestCall call)
{
    [Needs(Proof.Nothing)]
    public JObject GetArticles()
    {
        var published = call.Transaction.Catalogue.News.Articles
            .Where(article => TimeHelpers.DateTimeForUnixSeconds((long)article.m_publishTime) <= call.UtcNow).ToLookup(article => article.m_isMajor);
        return new() { ["major"] = Write(published[true]), ["minor"] = Write(published[false]) };
    }

    private JArray Write(IEnumerable<NewsArticleTemplate> articles) => new(articles.Select(article =>
    {
        var text = article.TextFor(call.Optional("locale"))!;
        var picture = article.m_pictureTID == tid.NULL ? "" : NewsCatalogue.UrlOf(call, article);
        var full = new JObject { ["title"] = text.m_title, ["body"] = text.m_body, ["image"] = picture };
        if (text.m_link.Length > 0)
            full["button"] = new JObject { ["title"] = text.m_linkCaption, ["body"] = text.m_link };
        return new JObject
        {
            ["id"] = article.name,
            ["publishTime"] = (long)(article.m_publishTime * 1000),
            ["preview"] = new JObject
            {
                ["title"] = text.m_title, ["body"] = text.m_summary, ["image"] = picture, ["readMoreButtonText"] = text.m_readMore,
            },
            ["full"] = full,
        };
    }));
}

/// <summary>The articles that ship with the game, and their pictures.</summary>
internal sealed class NewsCatalogue(ContentLibrary content)
{
    /// <summary>The path below the service's address where the pictures are served.</summary>
    public const string ROUTE = "news";

    private const string EXTENSION = ".png";

    public IReadOnlyList<NewsArticleTemplate> Articles { get; } = content.All<NewsArticleTemplate>("news");

    public static string UrlOf(RestCall call, NewsArticleTemplate article) => $"{call.Endpoint.Address}/{ROUTE}/{article.name}{EXTENSION}";

    /// <returns>Null if no article has a picture with this name.</returns>
    public byte[]? ReadPicture(string fileName) =>
        Articles.FirstOrDefault(article => article.name + EXTENSION == fileName) is { } article && content.Index.PathOf(article.m_pictureTID) is { } path
            ? content.Index.ReadBytes(path + EXTENSION)
            : null;
}
