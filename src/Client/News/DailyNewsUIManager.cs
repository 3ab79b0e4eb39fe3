using Platform.DailyNews;

namespace MORV.Client;

/// <summary>Knows whether there are breaking news.</summary>
public interface IDailyNewsManager : ICoreManager
{
    /// <summary>As of the last time that the news were looked through.</summary>
    bool IsReady { get; }

    /// <summary>Nothing counts as read any more.</summary>
    void Clear();

    void Init();

    void MarkViewed();

    /// <summary>Fetches the news, unless they are there.</summary>
    void Recheck();
}

/// <summary>Opens the news.</summary>
public interface IDailyNewsUIManager : ICoreManager
{
    int UnreadArticleCount { get; }

    /// <summary>The breaking news.</summary>
    /// <param name="onOpened">Gets the screen, or null: there are none.</param>
    void OpenDailyNews(Action<Component?>? onOpened);

    /// <summary>The list of all.</summary>
    /// <param name="onOpened">Gets the screen, or null: it can't be opened.</param>
    void OpenDailyNewsDigest(Action<Component?>? onOpened);
}

/// <summary>The way to the news for the rest of the game.</summary>
public sealed class DailyNewsUIManager : MonoSingleton<DailyNewsUIManager>, IDailyNewsManager, IDailyNewsUIManager
{
    public event Action<NewsListUI?>? OnDigestOpened;

    public event Action<NewsArticleUI?>? OnNewsOpened;

    public bool IsReady => NewsListing.HasBreakingNews;

    public int UnreadArticleCount => NewsListing.UnreadCount;

    public void Clear()
    {
        NewsListing.Delete();
        Recheck();
    }

    public void Init() => Recheck();

    /// <summary>An article is marked when it opens.</summary>
    public void MarkViewed()
    {
    }

    public void Recheck() => NewsListing.GetArticles();

    private static GamePhase? Phase => GameManager.HasInstance ? GameManager.Instance.CurrentGamePhase : null;

    public void OpenDailyNews(Action<Component?>? onOpened)
    {
        var phase = Phase;
        NewsListing.GetBreakingNews(article =>
        {
            var screen = article is null || phase != Phase ? null : NewsArticleUI.OpenUI(article, keepCache: false);
            onOpened?.Invoke(screen);
            OnNewsOpened?.Invoke(screen);
        });
    }

    public void OpenDailyNewsDigest(Action<Component?>? onOpened)
    {
        // A player who has gone on meanwhile wants no news on the board.
        var phase = Phase;
        NewsListing.GetArticles(articles =>
        {
            var screen = phase != Phase ? null : UIManager.OpenTracked<NewsListUI>(NewsSettings.Instance?.NewsListTID ?? tid.NULL);
            screen?.InitList(articles);
            onOpened?.Invoke(screen);
            OnDigestOpened?.Invoke(screen);
        });
    }
}
