using Platform.DailyNews;

namespace MORV.Client;

/// <summary>Shows a complete article. Opening it marks it as read.</summary>
public sealed class NewsArticleUI : NewsViewUI
{
    [FromLayout] private readonly Button? m_closeButton;

    private string? m_linkURL;

    /// <summary>Whether to keep the articles and their pictures loaded, because the list behind this screen still needs them.</summary>
    public bool KeepCache { get; set; }

    /// <returns>Null if the screen can't be opened.</returns>
    public static NewsArticleUI? OpenUI(NewsArticle article, bool keepCache)
    {
        var screen = NewsSettings.Instance is { } settings ? UIManager.OpenTracked<NewsArticleUI>(settings.NewsTID) : null;
        screen?.KeepCache = keepCache;
        screen?.OpenArticle(article);
        return screen;
    }

    public override void OpenArticle(NewsArticle? article)
    {
        if (article?.Full is not { } full)
            return;
        m_linkURL = full.Link;
        ConfigureView(full, article.PublishTime, full.LinkCaption);
        NewsListing.SaveViewed(article.ID);
    }

    public override void OnClickMoreInfo() => HyperlinkController.OpenURL(m_linkURL);

    public void OnClickClose() => UIManager.CloseUI(this);

    protected override void OnCreated() => m_closeButton?.Clicked += OnClickClose;

    protected override void OnDestroyed()
    {
        if (!KeepCache && !NewsListing.HasBreakingNews)
            NewsListing.ClearDownloadedContent();
        KeepCache = false;
    }
}
