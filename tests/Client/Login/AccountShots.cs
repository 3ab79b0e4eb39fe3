using Platform.Login;

namespace MORV.Tests;

internal sealed class DeviceCodeShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        game.Click("ResourcesUI/player", "OptionsUI/m_linkDeviceButton/m_interactableAnchor", "LinkDevice_TransferUI/showCode");
        game.App.Run(0.5f);
    }
}

internal sealed class AccountDeleteShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        game.Click("ResourcesUI/player", "OptionsUI/detailsTab", "OptionsUI/account", "AccountUI/delete");
    }
}

/// <summary>The options as a developer has them, signed in with one provider.</summary>
internal sealed class AccountProvidersShot : IShot
{
    public void Show(GameRig game)
    {
        game.Restart(logIn: false);
        TestAccounts.InstallStandIns();
        game.Launch();
        game.LeaveTitle();
        game.Click("ResourcesUI/player", "OptionsUI/detailsTab");
        LoginTests.SignIn(game, "games", "test-red");
    }
}

internal sealed class AccountChoiceShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        new TestAccounts(AuthenProvider.AP_FACEBOOK).SignIn(_ => { });
        game.App.Run(1);
    }
}

internal sealed class DeviceLinkShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        game.Click("ResourcesUI/player", "OptionsUI/m_linkDeviceButton/m_interactableAnchor");
    }
}
