using Platform.DailyNews;

namespace MORV.Client;

/// <summary>An article's row in the list, with a mark until it has been read.</summary>
public sealed class NewsPreviewEntry : NewsViewUI
{
    [FromLayout] private readonly SceneObject? m_unreadIndicator;

    private NewsArticle? m_article;

    public string? ArticleID => m_article?.ID;

    public bool IsUnread => NewsListing.IsNewsFresh(ArticleID, showIfStale: false);

    public override void OpenArticle(NewsArticle? article)
    {
        m_article = article;
        if (article?.Preview is not { } preview)
            return;
        ConfigureView(preview, article.PublishTime, preview.ButtonCaption);
        Refresh();
    }

    public void Refresh() => m_unreadIndicator?.IsActive = IsUnread;

    public override void OnClickMoreInfo()
    {
        if (m_article?.Full is null)
            return;
        NewsArticleUI.OpenUI(m_article, keepCache: true);
        Refresh();
    }
}
