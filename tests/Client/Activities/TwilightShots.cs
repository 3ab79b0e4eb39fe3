namespace MORV.Tests;

/// <summary>A <see cref="Traveller"/> on one of the days on which the Twilight Halls are open.</summary>
internal class TwilightShot : IShot
{
    public virtual void Show(GameRig game) => Open(game);

    protected static Traveller Open(GameRig game, params string[] clicks)
    {
        var player = new Traveller(game, boardsDone: 7).AtTheHalls();
        game.Click(clicks);
        return player;
    }
}

internal class TwilightPartyShot : TwilightShot
{
    public override void Show(GameRig game)
    {
        Open(game, "TwilightHallsUI/depth1/m_goButton");
        Traveller.FillHallsParty(game);
    }
}

internal sealed class TwilightInfoShot : TwilightShot
{
    public override void Show(GameRig game) => Open(game, "TwilightHallsUI/info");
}

internal class TwilightBoardShot : TwilightPartyShot
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        game.Click("TwilightHallsCharacterSelectionUI/m_interactableAnchor");
        game.RunUntil(() => BoardHUDUI.Current is { CanRoll: true }, 30);
    }
}

/// <summary>The player ran out of candles before the boss was beaten.</summary>
internal sealed class TwilightLostShot : TwilightBoardShot
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        game.Arrange(call => TestContent.Library.Get<TwilightHallsActivityTemplate>("activities/twilight-halls").EndSession(call.Changes, success: false));
        game.Enter(new HomePhase());
        game.RunUntil(() => UIManager.Instance.IsOpen<TwilightHallsDefeatUI>());
        game.App.Run(3);
    }
}

/// <summary>The boss of the first difficulty is beaten, and the player has the reward behind the last door.</summary>
internal sealed class TwilightWonShot : TwilightBoardShot
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        game.Arrange(call => TestContent.Library.Get<TwilightHallsActivityTemplate>("activities/twilight-halls").EndSession(call.Changes, success: true));
        game.Session.BoardGame!.NotifyEndTurn();
        game.RunUntil(() => UIManager.Instance.IsOpen<RewardsUI>());
        game.App.Run(3);
    }
}

/// <summary>A skill check that one of the party's heroes can pass.</summary>
internal sealed class TwilightTrialShot : TwilightBoardShot, IShot
{
    public bool IsMetInPlay => false;

    public override void Show(GameRig game)
    {
        base.Show(game);
        game.Session.BoardGame!.QueueAction(new PresentTwilightHallsSkillCheckAction(
            TestContent.Library.Get<TwilightHallsSkillCheckCardTemplate>("cards/trials/halls/holding-the-door")));
        game.RunUntil(() => UIManager.Instance.IsOpen<SkillCheckUI>());
        game.App.Run(1);
    }
}
