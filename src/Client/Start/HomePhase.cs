namespace MORV.Client;

/// <summary>The hub, from which all else is reached.</summary>
public sealed class HomePhase : GamePhase
{
    public override string Name => nameof(HomePhase);

    public override bool Initialize()
    {
        GameManager.Session.SetCurrentGameMode(null);
        HomeUI.OpenUI();
        CurrencyHelpers.CheckForCurrencyConversion();
        return true;
    }
}
