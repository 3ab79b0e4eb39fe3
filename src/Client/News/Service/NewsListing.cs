using Newtonsoft.Json.Linq;

namespace Platform.DailyNews;

/// <summary>Fetches the news once a run and language, and remembers for each account what was read.</summary>
public static class NewsListing
{
    /// <summary>Of the files that keep what was read.</summary>
    public const string PREFIX = "DailyNewsArticles_";

    private const string RUNNER_NAME = "NewsListing";

    private static readonly List<NewsArticle> sm_articles = [];

    /// <summary>In which the articles are written.</summary>
    private static string? sm_language;

    static NewsListing() => AppStatics.OnReset(() =>
    {
        sm_articles.Clear();
        IsDownloading = false;
        OnDownloadComplete = null;
        OnNewsUpdated = null;
    });

    /// <param name="articles">The newest first. It may be empty.</param>
    public delegate void ArticleCallback(IReadOnlyList<NewsArticle> articles);

    /// <summary>What was read has changed.</summary>
    public static event Action? OnNewsUpdated;

    private static event ArticleCallback? OnDownloadComplete;

    public static bool IsDownloading { get; private set; }

    public static bool HasBreakingNews => State is { m_breakingNewsArticles.Count: > 0 };

    public static int UnreadCount => State?.m_unreadCount ?? 0;

    /// <summary>Something unread has been published since the player last saw the list.</summary>
    public static bool HasNewTitles => State is { m_hasNewTitles: true };

    private static string SERVICE_URL => MORV.Client.ClientConfig.Instance.GetQuorvaneURL(DAILY_NEWS_SERVICE);

    private static NewsSettings.BreakingNewsSettings Criteria => NewsSettings.Instance?.BreakingNewsCriteria ?? new();

    private static InternalData? State => JsonCache<InternalData>.LoadFromStorage(PREFIX, LoginIDs.CID);

    /// <summary>Who asks during a download shares it; afterwards the articles are there.</summary>
    /// <param name="onArticlesReady">Called once, whatever happens.</param>
    public static void GetArticles(ArticleCallback? onArticlesReady = null) => Runnable.Run(WaitForDownload(onArticlesReady), RUNNER_NAME);

    /// <param name="onArticleRetrieved">Gets the newest of the breaking news, or null.</param>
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

    /// <summary>Unread, or published anew since. A new year makes it fresh once more.</summary>
    /// <param name="showIfStale">It is also fresh again on each new day.</param>
    public static bool IsNewsFresh(string? articleID, bool showIfStale) => IsNewsFresh(articleID, State, showIfStale);

    public static bool IsNewsFresh(string? articleID, InternalData? state, bool showIfStale)
    {
        if (string.IsNullOrEmpty(articleID) || sm_articles.Find(article => article.ID == articleID) is not { } known)
            return false;
        if (state is null || !state.m_lastViewedTime.TryGetValue(articleID, out var seconds))
            return true;
        var viewed = TimeHelpers.DateTimeForUnixSeconds(seconds);
        var (localViewed, localNow) = (viewed.ToLocalTime(), Clock.UtcNow.ToLocalTime());
        return viewed < known.PublishTime || localViewed.Year < localNow.Year || (showIfStale && localViewed.DayOfYear < localNow.DayOfYear);
    }

    public static void SaveViewed(string articleID) => SaveViewed([articleID]);

    /// <summary>The player sees the list. What it names is no longer new, though it may stay unread.</summary>
    public static void SaveListSeen()
    {
        var state = State ?? new();
        (state.m_listSeenTime, state.m_hasNewTitles) = (Clock.UtcNow.ToUnixSeconds(), false);
        Save(state);
    }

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
            state.m_hasNewTitles &= state.m_unreadCount > 0;
            state.m_lastViewedTime[id] = now;
            if (criteria.UnreadOnly)
                state.m_breakingNewsArticles.Remove(id);
        }
        Save(state);
    }

    /// <summary>Counts what is unread, and picks the breaking news.</summary>
    public static void ScanNewsArticles()
    {
        var state = State ?? new();
        var criteria = Criteria;
        var isSearching = true;
        state.m_breakingNewsArticles.Clear();
        state.m_unreadCount = 0;
        state.m_hasNewTitles = false;
        foreach (var article in sm_articles)
        {
            var isFresh = IsNewsFresh(article.ID, state, showIfStale: false);
            state.m_unreadCount += isFresh ? 1 : 0;
            state.m_hasNewTitles |= isFresh && article.PublishTime.ToUnixSeconds() > state.m_listSeenTime;
            if (!isSearching || (criteria.Ranking is { } wanted && article.Ranking != wanted))
                continue;
            var isRecent = criteria.MostDays is not { } days || article.PublishTime.AddDays(days) > Clock.UtcNow;
            if (isRecent && (isFresh || !criteria.UnreadOnly))
                state.m_breakingNewsArticles.Add(article.ID);
            isSearching = !criteria.NewestOnly;
        }
        Save(state);
    }

    /// <summary>The next question downloads them again.</summary>
    public static void ClearDownloadedContent()
    {
        sm_articles.Clear();
        NewsContent.FlushImageCache();
    }

    /// <summary>From now on nothing was ever read.</summary>
    /// <returns>False: nothing was.</returns>
    public static bool Delete() => JsonCache<InternalData>.Delete(PREFIX, LoginIDs.CID);

    private static IEnumerator WaitForDownload(ArticleCallback? onArticlesReady)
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

    /// <summary>What an account has read. The fields' names are the file's.</summary>
    public sealed class InternalData
    {
        /// <summary>By article, in Unix seconds.</summary>
        public Dictionary<string, long> m_lastViewedTime = [];

        public HashSet<string> m_breakingNewsArticles = [];
        public int m_unreadCount;

        /// <summary>In Unix seconds.</summary>
        public long m_listSeenTime;

        public bool m_hasNewTitles;
    }
}
