using System.Globalization;
using Platform.DailyNews;

namespace MORV.Client;

/// <summary>The list of all news, the newest first.</summary>
public sealed class NewsListUI : Component
{
    [FromLayout] private readonly Button? m_closeButton, m_markAllReadButton;
    [FromLayout] private readonly SceneObject m_articleParent = null!;
    [FromLayout] private readonly SceneObject? m_loadingIndicator, m_emptyAnchor;

    private readonly List<NewsPreviewEntry> m_articleList = [];

    public void InitList(IReadOnlyList<NewsArticle> articles)
    {
        DestroyAllEntries();
        m_emptyAnchor?.IsActive = articles.Count == 0;
        if (AssetFactory.Instance.LoadAsset<SceneObject>(NewsSettings.Instance?.NewsPreviewEntryTID ?? tid.NULL) is not { } row)
            return;
        m_loadingIndicator?.IsActive = true;
        foreach (var article in articles)
        {
            if (row.Copy(m_articleParent).Get<NewsPreviewEntry>() is not { } entry)
                continue;
            entry.Owner.IsActive = true;
            entry.OpenArticle(article);
            m_articleList.Add(entry);
        }
        Refresh();
        StartRoutine(WaitForArticlesToLoad());
    }

    public void OnClickMarkAllRead() => NewsListing.SaveViewed(m_articleList.Select(entry => entry.ArticleID));

    public void OnClickClose() => UIManager.CloseUI(this);

    protected override void OnCreated()
    {
        m_closeButton?.Clicked += OnClickClose;
        m_markAllReadButton?.Clicked += OnClickMarkAllRead;
    }

    protected override void OnActivated()
    {
        Listen(Locale.Instance, nameof(Locale.Instance.OnLocaleChanged), OnLocaleChanged);
        Listen(typeof(NewsListing), nameof(NewsListing.OnNewsUpdated), Refresh);
    }

    protected override void OnDeactivated() => DestroyAllEntries();

    protected override void OnDestroyed() => NewsListing.ClearDownloadedContent();

    /// <summary>Refreshes the unread marks. The button that marks everything as read is disabled if there is nothing left to mark.</summary>
    private void Refresh()
    {
        m_articleList.ForEach(entry => entry.Refresh());
        m_markAllReadButton?.IsInteractable = m_articleList.Exists(entry => entry.IsUnread);
    }

    private void OnLocaleChanged(CultureInfo culture, string isoCode) => NewsListing.GetArticles(articles =>
    {
        if (IsLive)
            InitList(articles);
    });

    private IEnumerator WaitForArticlesToLoad()
    {
        while (m_articleList.Exists(entry => entry.IsImageLoading))
            yield return null;
        m_loadingIndicator?.IsActive = false;
    }

    private void DestroyAllEntries()
    {
        m_articleList.ForEach(entry => entry.Owner.Destroy());
        m_articleList.Clear();
    }
}
