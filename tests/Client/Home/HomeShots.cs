namespace MORV.Tests;

internal sealed class TitleShot : IShot
{
    public void Show(GameRig game)
    {
        game.CloseHub();
        game.Enter(new LobbyPhase());
        game.App.Run(1);
    }
}

/// <summary>The title before the table behind it has been loaded.</summary>
internal sealed class TitleAtOnceShot : IShot
{
    public void Show(GameRig game)
    {
        game.CloseHub();
        game.Enter(new LobbyPhase());
    }
}

internal sealed class HomeShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        game.App.Run(1);
    }
}

/// <summary>The hub after the first summoning.</summary>
internal sealed class NewHomeShot : IShot
{
    public void Show(GameRig game)
    {
        LessonTheHubShot.ForgetTheHub(game, alsoItsLesson: false);
        _ = new Traveller(game, boardsDone: 1);
        game.App.Run(1);
    }
}

/// <summary>The hub with five heroes, all of whom must be visible between the notes.</summary>
internal sealed class FiveHeroesShot : IShot
{
    public void Show(GameRig game)
    {
        _ = new Traveller(game, boardsDone: 4);
        game.App.Run(1);
    }
}

/// <summary>The hub after the end of the campaign, with all places open.</summary>
internal sealed class OpenHomeShot : IShot
{
    public void Show(GameRig game)
    {
        _ = new Traveller(game, boardsDone: 10).OnFriday();
        game.App.Run(1);
    }
}

/// <summary>The hub when the day's tries are used up.</summary>
internal sealed class SpentHomeShot : IShot
{
    public void Show(GameRig game)
    {
        _ = new Traveller(game, boardsDone: 9);
        game.Session.DungeonSaveData.m_heroArenaAttemptsRemaining = game.Session.DungeonSaveData.m_bossBattleAttemptsRemaining = 0;
        game.Session.DungeonsUpdated();
        game.App.Run(1);
    }
}

/// <summary>The hub with its drawer open, which also holds the developer's buttons.</summary>
internal sealed class HomeDrawerShot : IShot
{
    public void Show(GameRig game)
    {
        MORVUIPatching.IsDeveloperMode = true;
        _ = new Traveller(game, boardsDone: 10);
        game.Click("HomeUI/m_slideInButton");
        game.App.Run(1);
    }
}

internal sealed class CurrencyTesterShot : IShot
{
    public bool IsMetInPlay => false;

    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        UIManager.Instance.GetUI<HomeUI>()!.CSRCurrencyTesterEnabled(true);
        game.App.Run(1);
    }
}

/// <summary>The hub with five heroes, a lot of gold, and no throws left.</summary>
internal sealed class FullHomeShot : IShot
{
    public void Show(GameRig game)
    {
        const string THROWS = AccountingHelpers.DICEROLLS_CURRENCY;
        game.Arrange(call =>
        {
            call.Changes.CompleteTeam();
            call.Changes.Grant([new(AccountingHelpers.GOLD_CURRENCY, 26_530_000)], Roster.SOURCE);
            call.Changes.Grant([new(AccountingHelpers.PLAYER_XP_SKU, 4000)], Roster.SOURCE);
            call.Session.UserSaveData.DisplayedPlayerProgression.SetLevel(call.Session.UserSaveData.PlayerProgression.Level);
            call.Changes.Charge([new CurrencyAmount(THROWS, call.Session.GetBalance(THROWS))], Roster.SOURCE);
        });
        game.Enter(new HomePhase());
        game.App.Run(1);
    }
}

internal sealed class OptionsShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        UiDriver.Click("ResourcesUI/player");
        game.App.Run(0.5f);
    }
}

internal sealed class OptionsCommunityShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        game.Session.GameSettings.With("m_communityLinkRewards", [.. Enum.GetValues<CommunityLinkType>().Select(kind =>
            new CommunityLinkReward().With("m_link", kind).With("m_url", "https://example.org/").With("m_reward", new CurrencyAmount(Roster.GEMS, 10)))]);
        OptionsUI.OpenUI(tabName: "Social");
        game.App.Run(0.5f);
    }
}

internal sealed class OptionsDetailsShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        OptionsUI.OpenUI(tabName: "Details");
        game.App.Run(0.5f);
    }
}

internal sealed class MessageShot : IShot
{
    public void Show(GameRig game)
    {
        game.Enter(new HomePhase());
        UiDriver.Press(Key.Back);
        game.App.Run(0.5f);
    }
}

internal sealed class LoadingShot : IShot
{
    public void Show(GameRig game)
    {
        LoadingScreen.Show();
        game.App.Run(2); // the text appears only after a moment
    }
}
