namespace MORV.Tests;

/// <summary>A <see cref="Traveller"/> on one of the days on which the lagoon is open.</summary>
internal class LagoonShot : IShot
{
    public virtual void Show(GameRig game) => Open(game);

    protected static Traveller Open(GameRig game, params string[] clicks)
    {
        var player = new Traveller(game, boardsDone: 4).AtTheLagoon();
        game.Click(clicks);
        return player;
    }
}

internal sealed class LagoonPartyShot : LagoonShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        Traveller.FillLagoonParty(game);
    }
}

internal sealed class LagoonRefusedShot : LagoonShot
{
    public override void Show(GameRig game) => Open(game, "LootLagoonStartUI/m_startButtonDisabled");
}

internal sealed class LagoonInfoShot : LagoonShot
{
    public override void Show(GameRig game) => Open(game, "LootLagoonStartUI/info");
}

internal sealed class LagoonBoxShot : LagoonShot
{
    public override void Show(GameRig game) => Open(game, "LootLagoonStartUI/goblin1");
}

internal class LagoonBoardShot : LagoonShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        Traveller.FillLagoonParty(game);
        game.Click("LootLagoonStartUI/m_startButtonEnabled");
        game.RunUntil(() => BoardHUDUI.Current is { CanRoll: true }, 30);
    }
}

/// <summary>The player has won two boxes, but not the third.</summary>
internal sealed class LagoonLostShot : LagoonBoardShot
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        var lagoon = TestContent.Id("activities/pincher-lagoon");
        game.Arrange(call =>
        {
            call.Changes.Apply(new ActivityModification_LootLagoonGoblinDefeated(lagoon, 2));
            call.Changes.Apply(new ActivityModification_LootLagoonGoblinDefeated(lagoon, 0));
            call.Changes.Apply(new ActivityModification_UpdateProgress(lagoon, false, 2));
            call.Changes.Apply(new ActivityModification_EndLootLagoonSession(lagoon));
        });
        game.Enter(new HomePhase());
        game.RunUntil(() => UIManager.Instance.IsOpen<LootLagoonCompleteUI>());
        game.App.Run(4);
    }
}

/// <summary>The screen before the first Pincher. It shows heroes of any level with the strength that they have in this fight.</summary>
internal sealed class LagoonFightShot : LagoonBoardShot
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        new ScreenBot(game).PlayUntil<CharacterSelectionUI>();
        game.App.Run(1);
    }
}

/// <summary>A Pincher has robbed the stash, and explains it.</summary>
internal sealed class LagoonThiefShot : LagoonBoardShot
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        game.Session.BoardGame!.QueueAction(new PresentGreedyGoblinAction(TestContent.Id("dialogues/pincher-lagoon/thief-1")));
        game.RunUntil(() => DialogueManager.Instance is { CurrentStep: DialogueStepSpeakEntry, SpeechWindow.m_window: not null } stage && stage.IsFinalTextShown());
        game.App.Run(1);
    }
}
