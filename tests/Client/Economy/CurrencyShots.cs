namespace MORV.Tests;

internal sealed class CurrencyInspectorShot : IShot
{
    public void Show(GameRig game)
    {
        game.Arrange(call => call.Changes.Charge([new CurrencyAmount(AccountingHelpers.DICEROLLS_CURRENCY, 48)], Roster.SOURCE));
        game.Enter(new HomePhase());
        OnScreen.Of<IInspectable>(game.Session.GetCurrencyTemplate(AccountingHelpers.DICEROLLS_CURRENCY))!.ShowGenericInspector();
        game.App.Run(1);
    }
}

/// <summary>A currency that is full, so no more of it regenerates.</summary>
internal sealed class FullCurrencyShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        OnScreen.Of<IInspectable>(game.Session.GetCurrencyTemplate(AccountingHelpers.DICEROLLS_CURRENCY))!.ShowGenericInspector();
        game.App.Run(1);
    }
}

/// <summary>The currency bar with everything that it can show above a full screen.</summary>
internal sealed class FullScreenBarShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        ResourcesUI.PushResourcesState(this, new(
            ResourcesState.Style.FullScreen, ResourcesState.LeftCornerAppearance.Title, "SHEET_HEROES", ResourcesState.Navigation.Close,
            [AccountingHelpers.DICEROLLS_CURRENCY, AccountingHelpers.GOLD_CURRENCY], currenciesInteractable: true, showVipPanel: false,
            showTalentPoints: true));
        UIManager.Instance.GetUI<ResourcesUI>()!.SetTalentPointDisplayCombatant(game.Session.Combatants.First());
        game.App.Run(1);
    }
}

internal sealed class NotEnoughThrowsShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        game.Session.GetCurrencyTemplate(AccountingHelpers.DICEROLLS_CURRENCY)!.ShowNotEnough();
        game.App.Run(1);
    }
}

internal sealed class NotEnoughAmberShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        game.Session.GetCurrencyTemplate(AccountingHelpers.GEMS_CURRENCY)!.ShowNotEnough();
        game.App.Run(1);
    }
}

internal sealed class NotEnoughPatronageShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        NotEnoughVipUI.OpenUI(3, game.Session.LocSettings.IncreaseVipToUnlockAutoWin, showGoToVipButton: true);
        game.App.Run(1);
    }
}
