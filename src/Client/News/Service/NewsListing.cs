using Newtonsoft.Json.Linq;

namespace Platform.DailyNews;

/// <summary>Downloads the news when it is needed, and stores for each account which articles were read.</summary>
public static class NewsListing
{
    /// <summary>The prefix of the files that store what was read.</summary>
    public const string PREFIX = "DailyNewsArticles_";

    private const string RUNNER_NAME = "NewsListing";

    private static readonly List<NewsArticle> sm_articles = [];

    /// <summary>The language of the loaded articles.</summary>
    private static string? sm_language;

    static NewsListing() => AppStatics.OnReset(() =>
    {
        sm_articles.Clear();
        IsDownloading = false;
        OnDownloadComplete = null;
        OnNewsUpdated = null;
    });

    /// <param name="articles">The articles, the newest first. May be empty.</param>
    public delegate void ArticleCallback(IReadOnlyList<NewsArticle> articles);

    /// <summary>Raised when the unread or the breaking news has changed.</summary>
    public static event Action? OnNewsUpdated;

    private static event ArticleCallback? OnDownloadComplete;

    public static bool IsDownloading { get; private set; }

    public static bool HasBreakingNews => State is { m_breakingNewsArticles.Count: > 0 };

    public static int UnreadCount => State?.m_unreadCount ?? 0;

    private static string SERVICE_URL => MORV.Client.ClientConfig.Instance.GetQuorvaneURL(DAILY_NEWS_SERVICE);

    private static NewsSettings.BreakingNewsSettings Criteria => NewsSettings.Instance?.BreakingNewsCriteria ?? new();

    private static InternalData? State => JsonCache<InternalData>.LoadFromStorage(PREFIX, LoginIDs.CID);

    /// <summary>Downloads the articles, unless they are loaded. Callers during a download share its result.</summary>
    /// <param name="onArticlesReady">Called exactly once, even if the download fails.</param>
    public static void GetArticles(ArticleCallback? onArticlesReady = null) => Runnable.Run(WaitForDownload(onArticlesReady), RUNNER_NAME);

    /// <param name="onArticleRetrieved">Receives the newest of the breaking news, or null if there is none.</param>
    public static void GetBreakingNews(Action<NewsArticle?>? onArticleRetrieved)
    {
        if (onArticleRetrieved is null)
            return;
        GetArticles(articles =>
        {
            var breaking = State?.m_breakingNewsArticles;
            var article = articles.FirstOrDefault(article => breaking?.Contains(article.ID) == true);
            onArticleRetrieved(article);
            if (article is null)
                ClearDownloadedContent();
        });
    }

    /// <summary>Whether an article is unread, or was updated after it was read. A new year also makes it fresh again.</summary>
    /// <param name="showIfStale">Whether each new day makes it fresh again as well.</param>
    public static bool IsNewsFresh(string? articleID, bool showIfStale) => IsNewsFresh(articleID, State, showIfStale);

    public static bool IsNewsFresh(string? articleID, InternalData? state, bool showIfStale)
    {
        if (string.IsNullOrEmpty(articleID) || sm_articles.Find(article => article.ID == articleID) is not { } known)
            return false;
        if (state is null || !state.m_lastViewedTime.TryGetValue(articleID, out var seconds))
            return true;
        var viewed = TimeHelpers.DateTimeForUnixSeconds(seconds);
        var localViewed = viewed.ToLocalTime();
        var localNow = Clock.UtcNow.ToLocalTime();
        return viewed < known.PublishTime || localViewed.Year < localNow.Year || (showIfStale && localViewed.DayOfYear < localNow.DayOfYear);
    }

    public static void SaveViewed(string articleID) => SaveViewed([articleID]);

    public static void SaveViewed(IEnumerable<string?>? articleIDs)
    {
        List<string> viewed = [.. articleIDs?.OfType<string>() ?? []];
        if (viewed.Count == 0)
            return;
        var state = State ?? new();
        var criteria = Criteria;
        var now = Clock.UtcNow.ToUnixSeconds();
        foreach (var id in viewed)
        {
            if (IsNewsFresh(id, state, showIfStale: false))
                state.m_unreadCount = Math.Max(state.m_unreadCount - 1, 0);
            state.m_lastViewedTime[id] = now;
            if (criteria.UnreadOnly)
                state.m_breakingNewsArticles.Remove(id);
        }
        Save(state);
    }

    /// <summary>Counts the unread articles, and selects the breaking news.</summary>
    public static void ScanNewsArticles()
    {
        var state = State ?? new();
        var criteria = Criteria;
        var isSearching = true;
        state.m_breakingNewsArticles.Clear();
        state.m_unreadCount = 0;
        foreach (var article in sm_articles)
        {
            var isFresh = IsNewsFresh(article.ID, state, showIfStale: false);
            state.m_unreadCount += isFresh ? 1 : 0;
            if (!isSearching || (criteria.Ranking is { } wanted && article.Ranking != wanted))
                continue;
            if (isFresh || !criteria.UnreadOnly)
                state.m_breakingNewsArticles.Add(article.ID);
            isSearching = !criteria.NewestOnly;
        }
        Save(state);
    }

    /// <summary>Removes the loaded articles, so that they are downloaded again when they are next needed.</summary>
    public static void ClearDownloadedContent()
    {
        sm_articles.Clear();
        NewsContent.FlushImageCache();
    }

    /// <summary>Deletes the record of what was read.</summary>
    /// <returns>False if there was no record.</returns>
    public static bool Delete() => JsonCache<InternalData>.Delete(PREFIX, LoginIDs.CID);

    public static IEnumerator WaitForDownload(ArticleCallback? onArticlesReady)
    {
        OnDownloadComplete += onArticlesReady;
        if (IsDownloading)
            yield break;
        IsDownloading = true;
        var language = Locale.Instance.IsoCode;
        if (sm_articles.Count == 0 || sm_language != language)
        {
            using var request = WWWManager.RequestContents(SERVICE_URL + "getArticles", WebForms.Of(
                ("appId", MORV.Client.ClientConfig.Instance.Get(MORV.Client.ClientConfig.APP_ID)), ("locale", language)));
            yield return request;
            if (request.Status == WWWManager.Status.Success)
                ReadAnswer(request.Json, language);
        }
        var waiting = OnDownloadComplete;
        IsDownloading = false;
        OnDownloadComplete = null;
        waiting?.Invoke([.. sm_articles]);
    }

    private static void ReadAnswer(JObject? answer, string language)
    {
        if (answer?.Number("status") == RestStatus.OK)
        {
            ClearDownloadedContent();
            sm_language = language;
            Read("news", NewsArticle.Rank.Major);
            Read("major", NewsArticle.Rank.Major);
            Read("minor", NewsArticle.Rank.Minor);
        }
        sm_articles.Sort((one, other) => other.PublishTime.CompareTo(one.PublishTime));
        ScanNewsArticles();

        void Read(string list, NewsArticle.Rank rank)
        {
            foreach (var json in answer[list] as JArray ?? [])
            {
                if (NewsArticle.FromJson(json, rank) is { } article)
                    sm_articles.Add(article);
            }
        }
    }

    private static void Save(InternalData state)
    {
        JsonCache<InternalData>.SaveToStorage(state, PREFIX, LoginIDs.CID);
        OnNewsUpdated?.Invoke();
    }

    /// <summary>What an account has read. The field names are those in the file.</summary>
    public sealed class InternalData
    {
        /// <summary>When each article was last read, in Unix seconds.</summary>
        public Dictionary<string, long> m_lastViewedTime = [];

        public HashSet<string> m_breakingNewsArticles = [];
        public int m_unreadCount;
    }
}
