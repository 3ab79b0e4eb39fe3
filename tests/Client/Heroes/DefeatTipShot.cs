namespace MORV.Tests;

/// <summary>A defeat on a board, which offers the way to the heroes.</summary>
internal sealed class DefeatTipShot : IShot
{
    public static BoardPlayer GiveUpTheFirstFight(GameRig game)
    {
        var player = new BoardPlayer(game);
        player.Throw(6);
        player.Continue();
        UiDriver.Click("BoardHUDUI/m_rollButton");
        player.Await<CharacterSelectionUI>();
        UiDriver.Click("CharacterSelectionUI/m_fight");
        game.RunUntil(() => UiDriver.Look().Control(Reflexes.SPEED) is not null, 30);
        UiDriver.Press(Key.Back);
        player.Await<CombatSettingsUI>();
        UiDriver.Click("CombatSettingsUI/leave");
        player.Await<MessageBox>();
        game.Rest();
        UiDriver.Click("MessageBox/cancel");
        player.Await<CombatSummaryUI>();
        return player;
    }

    public void Show(GameRig game)
    {
        game.Arrange(call => call.Changes.Give(call.Session.GameSettings.CombatantXPCurrencyID, 100));
        GiveUpTheFirstFight(game);
        game.App.Run(2);
    }
}
