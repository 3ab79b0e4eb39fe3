using Platform.Persistence;

namespace MORV.Tests;

public sealed class AuthenticationConflictShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        var screen = AssetFactory.Instance.FindID("screens/Login/AuthenticationConflictUI");
        AuthenticationConflictUI.OpenUI(screen, Profile(level: 23, gems: 12_450), null, Profile(level: 2, gems: 150), null);
        game.App.Run(1);
    }

    private static ConflictData Profile(int level, int gems)
    {
        var data = new ConflictData("1");
        var user = new UserSaveData();
        var currencies = new CurrenciesSaveDataContainer();
        user.DisplayedPlayerProgression.SetLevel(level);
        currencies.AddCurrency(new(AccountingHelpers.GEMS_CURRENCY, gems));
        data.SetSaveDataObject(user, user.PersistObjectName, user.ContextID);
        data.SetSaveDataObject(currencies, currencies.PersistObjectName, currencies.ContextID);
        return data;
    }
}
