using Platform.DailyNews;

namespace MORV.Client;

/// <summary>Loads the news, and knows whether there is breaking news.</summary>
public interface IDailyNewsManager : ICoreManager
{
    /// <summary>Whether the articles of the last download still include breaking news.</summary>
    bool IsReady { get; }

    /// <summary>Marks all news as unread.</summary>
    void Clear();

    void Init();

    void MarkViewed();

    /// <summary>Downloads the news, unless it is already loaded.</summary>
    void Recheck();
}

/// <summary>Opens the news.</summary>
public interface IDailyNewsUIManager : ICoreManager
{
    [PublicAPI] int UnreadArticleCount { get; }

    /// <summary>Opens the breaking news.</summary>
    /// <param name="onOpened">Receives the screen, or null if none has opened, for example because there is no breaking news.</param>
    void OpenDailyNews(Action<Component?>? onOpened);

    /// <summary>Opens the list of all news.</summary>
    /// <param name="onOpened">Receives the screen, or null if it can't be opened.</param>
    void OpenDailyNewsDigest(Action<Component?>? onOpened);
}

/// <summary>Gives the rest of the game access to the news.</summary>
public sealed class DailyNewsUIManager : MonoSingleton<DailyNewsUIManager>, IDailyNewsManager, IDailyNewsUIManager
{
    [PublicAPI] public event Action<NewsListUI?>? OnDigestOpened;

    [PublicAPI] public event Action<NewsArticleUI?>? OnNewsOpened;

    public bool IsReady => NewsListing.HasBreakingNews;

    public int UnreadArticleCount => NewsListing.UnreadCount;

    public void Clear()
    {
        NewsListing.Delete();
        Recheck();
    }

    public void Init() => Recheck();

    /// <summary>Does nothing, because an article is marked as read when it opens.</summary>
    public void MarkViewed()
    {
    }

    public void Recheck() => NewsListing.GetArticles();

    /// <summary>Compared before and after a download: if the player has moved on to another phase meanwhile, no screen opens.</summary>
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
