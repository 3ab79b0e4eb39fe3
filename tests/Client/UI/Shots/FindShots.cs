namespace MORV.Tests;

internal sealed class FindAnyItemShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        game.Session.GetCurrencyTemplate(Roster.GOLD)!.ShowNotEnough();
        game.Click("m_openFindUIBtnAnchor", "Tower/m_lockedGoButton");
        game.App.Run(0.5f);
    }
}

internal sealed class CreditsShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        OptionsUI.OpenUI();
        game.Click("detailsTab", "credits");
        game.App.Run(1);
    }
}
