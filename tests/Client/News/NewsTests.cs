using Newtonsoft.Json.Linq;
using Platform.DailyNews;
using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

public sealed class NewsTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Simultaneous_requests_share_one_download_and_get_the_newest_articles_first()
    {
        List<IReadOnlyList<NewsArticle>> answers = [];
        NewsListing.GetArticles(answers.Add);
        NewsListing.GetArticles(answers.Add);
        m_game.RunUntil(() => answers.Count > 0);
        NewsListing.GetArticles(answers.Add);
        m_game.App.Run(0.2f);

        Assert.Equal((3, 1), (answers.Count, m_game.Web.Count("getArticles")));
        Assert.All(answers, articles => Assert.Equal(articles.OrderByDescending(article => article.PublishTime), articles));
        Assert.Equal(answers[0].Count, NewsListing.UnreadCount);
    }

    [Fact]
    public void The_news_follow_a_change_of_language()
    {
        List<NewsArticle> told = [];
        void Ask() => NewsListing.GetArticles(articles => told.Add(articles[0]));
        Ask();
        m_game.RunUntil(() => told.Count == 1);
        AssetFactory.Instance.SetLocalePreference("de-DE");
        Ask();
        m_game.RunUntil(() => told.Count == 2);

        Assert.Equal(told[0].ID, told[1].ID);
        Assert.NotEqual(told[0].Preview!.Title, told[1].Preview!.Title);
    }

    [Fact]
    public void Breaking_news_are_shown_once_and_become_unread_again_after_a_year()
    {
        _ = new Traveller(m_game, boardsDone: 4);
        var news = DailyNewsUIManager.Instance;
        NewsListing.ClearDownloadedContent();
        news.Clear();
        m_game.RunUntil(() => news.UnreadArticleCount > 0);
        NewsSettings.Instance!.BreakingNewsCriteria.Ranking = NewsArticle.Rank.Major;
        NewsListing.ScanNewsArticles();
        var unread = news.UnreadArticleCount;

        m_game.Enter(new HomePhase());
        Assert.True(UIManager.Instance.IsOpen<NewsArticleUI>());
        m_game.Click("NewsArticleUI/m_closeButton");

        Assert.Equal((false, unread - 1), (news.IsReady, news.UnreadArticleCount));
        m_game.Enter(new HomePhase());
        Assert.False(UIManager.Instance.IsOpen<NewsArticleUI>());

        m_game.Advance(TimeSpan.FromDays(366));
        NewsListing.ScanNewsArticles();
        NewsListing.GetArticles();
        m_game.RunUntil(() => news.IsReady);
    }

    [Fact]
    public void The_list_marks_unread_articles_and_keeps_its_state_while_an_article_is_open()
    {
        m_game.Enter(new HomePhase());
        m_game.Click("HomeUI/news");
        UiDriver.Click(UiDriver.Look().FindAll(sight => sight.IsControl && sight.Is("NewsListUI/m_moreInfoButton"))[1]);
        m_game.Rest();
        m_game.Click("NewsArticleUI/m_closeButton");
        var rows = Scene.All<NewsPreviewEntry>();
        Assert.Equal(rows.Count - 1, NewsListing.UnreadCount);

        m_game.Click("NewsListUI/m_markAllReadButton");
        Assert.Equal(0, NewsListing.UnreadCount);
        Assert.DoesNotContain(rows, row => row.Owner.Find("m_unreadIndicator")!.IsActive);
        Assert.False(UiDriver.Find<CoreButton>("NewsListUI/m_markAllReadButton").IsInteractable);

        NewsListing.Delete();
        Assert.Equal((0, false), (NewsListing.UnreadCount, NewsListing.HasBreakingNews));
        Assert.All(rows, row => Assert.True(NewsListing.IsNewsFresh(row.ArticleID, showIfStale: false)));
    }

    [Fact]
    public void The_open_list_follows_a_change_of_language()
    {
        m_game.Enter(new HomePhase());
        m_game.Click("HomeUI/news");
        var before = Titles();
        AssetFactory.Instance.SetLocalePreference("de-DE");
        m_game.Rest();

        Assert.Equal((before.Count, 0), (Titles().Count, before.Intersect(Titles()).Count()));

        static List<string> Titles() => Scene.All<NewsPreviewEntry>().ConvertAll(row => UnitTestHelpers.GetVariable<Label>(row, "m_articleTitle").Text);
    }

    [Fact]
    public void An_article_may_have_a_button_with_a_link()
    {
        List<string> opened = [];
        HyperlinkController.RegisterURLSchemeHandler("table", opened.Add);
        new NewsLinkShot().Show(m_game);

        m_game.Click("NewsArticleUI/m_moreInfoButton");

        Assert.Equal(["table:shore"], opened);
    }

    [Fact]
    public void Without_an_answer_the_list_opens_empty()
    {
        m_game.Enter(new HomePhase());
        NewsListing.ClearDownloadedContent();
        m_game.Web.LoseAnswers("getArticles", 99);

        m_game.Click("HomeUI/news");

        Assert.Empty(Scene.All<NewsPreviewEntry>());
        Assert.True(UiDriver.Find<SceneObject>("NewsListUI/m_emptyAnchor").IsActive);
    }

    [Fact]
    public void A_republished_article_counts_as_new()
    {
        IReadOnlyList<NewsArticle> articles = [];
        NewsListing.GetArticles(answer => articles = answer);
        m_game.RunUntil(() => articles.Count > 0);
        var id = articles[0].ID;
        var published = articles[0].PublishTime;

        Assert.True(IsFresh(null));
        Assert.True(IsFresh(published.AddHours(-1)));
        Assert.False(IsFresh(Clock.UtcNow));
        Assert.False(NewsListing.IsNewsFresh("gone", null, showIfStale: true));

        bool IsFresh(DateTime? viewed) => NewsListing.IsNewsFresh(id, new()
        {
            m_lastViewedTime = viewed is { } time ? new() { [id] = time.ToUnixSeconds() } : [],
        }, showIfStale: false);
    }

    [Fact]
    public void A_picture_is_cached_once_whatever_the_address_of_the_service()
    {
        var address = m_game.Service.Address;
        Download(address);
        Download(address.Replace("127.0.0.1", "localhost", StringComparison.Ordinal));

        Assert.Single(Directory.GetFiles(NewsContent.Library.CacheDirectory));

        void Download(string address)
        {
            ClientConfig.Instance.Load(address);
            NewsContent.FlushImageCache();
            var content = $$"""{ "image": "{{address}}/news/low-tide.png" }""";
            var article = NewsArticle.FromJson(JToken.Parse($$"""{ "preview": {{content}}, "full": {{content}} }"""), NewsArticle.Rank.Major)!;
            m_game.RunUntil(() => article.Preview!.Image is not null);
        }
    }
}
