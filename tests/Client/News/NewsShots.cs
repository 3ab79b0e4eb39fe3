using Newtonsoft.Json.Linq;
using Platform.DailyNews;

namespace MORV.Tests;

internal class NewsShot : IShot
{
    public virtual void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        game.Click("HomeUI/news");
        game.App.Run(1);
    }
}

internal sealed class NewsArticleShot : NewsShot
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        game.Click("NewsListUI/m_moreInfoButton");
        game.App.Run(1);
    }
}

/// <summary>An article with a link in its text and a button, but without a picture.</summary>
internal sealed class NewsLinkShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        var article = NewsArticle.FromJson(JToken.Parse("""
            {
              "id": "shore", "publishTime": 1796126400000, "preview": {},
              "full": {
                "title": "The ferry is late", "body": "It says so <link=table:ferry>on the ferry</link>.",
                "button": { "title": "To the shore", "body": "table:shore" }
              }
            }
            """), NewsArticle.Rank.Major)!;
        NewsArticleUI.OpenUI(article, keepCache: true);
        game.App.Run(1);
    }
}
