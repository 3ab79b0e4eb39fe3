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
