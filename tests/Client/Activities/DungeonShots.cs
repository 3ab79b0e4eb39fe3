namespace MORV.Tests;

internal class CellarsShot : IShot
{
    public virtual void Show(GameRig game) => Open(game);

    /// <summary>Opens the Coal Cellar on a Tuesday, with some levels already won.</summary>
    protected static void Open(GameRig game, int boardsDone = 4)
    {
        _ = new Traveller(game, boardsDone, session =>
        {
            var coal = session.DungeonSaveData.GetDungeonGroupSaveDataByGroupID(12)!;
            coal.SetHighestUnlockedDifficultyLevel(5);
            coal.UpdateAutoWinnableDifficulty([0, 1, 2, 3]);
        });
        HomePhase.GoToDestination(HomePhase.Destination.RotatingDungeon);
        game.Rest();
    }
}

internal sealed class CellarLevelsShot : CellarsShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.Click("coal/enter");
    }
}

internal sealed class CellarsLockedArmouryShot : CellarsShot
{
    public override void Show(GameRig game) => Open(game, boardsDone: 2);
}

internal sealed class ArmouryLevelsShot : CellarsShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.Click("locket-case/enter");
    }
}

internal sealed class CellarInfoShot : CellarsShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.Click("wine/info");
    }
}

internal sealed class ArmouryInfoShot : CellarsShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.Click("locket-case/info");
    }
}

internal sealed class CellarRunesShot : CellarsShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.Click("RotatingDungeonsUI/m_infoButton");
    }
}

internal sealed class CellarFightShot : CellarsShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.Click("coal/enter", "level6/m_goButton", "CharacterSelectionUI/m_fight");
        game.RunUntil(() => game.Session is not null && Scene.All<CombatHUDUI>().Count > 0);
        game.App.Run(2);
    }
}
