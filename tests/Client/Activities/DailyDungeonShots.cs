namespace MORV.Tests;

/// <summary>One of the dungeons in the hub's drawer on a Tuesday. The player has won some of its levels.</summary>
internal abstract class DrawerShot(HomePhase.Destination destination, int group, params string[] clicks) : IShot
{
    public void Show(GameRig game)
    {
        _ = new Traveller(game, boardsDone: 8, session =>
        {
            var won = session.DungeonSaveData.GetDungeonGroupSaveDataByGroupID(group)!;
            won.SetHighestUnlockedDifficultyLevel(5);
            won.UpdateAutoWinnableDifficulty([0, 1, 2, 3]);
        });
        HomePhase.GoToDestination(destination);
        game.Rest();
        game.Click(clicks);
        game.App.Run(0.5f);
    }
}

internal sealed class RingShot() : DrawerShot(HomePhase.Destination.HeroArena, 31);

internal sealed class RingLevelsShot() : DrawerShot(HomePhase.Destination.HeroArena, 31, "lume/enter");

internal sealed class RingInfoShot() : DrawerShot(HomePhase.Destination.HeroArena, 31, "lume/info");

internal sealed class BigTableShot() : DrawerShot(HomePhase.Destination.BossBattle, 41);

internal sealed class BigTableLevelsShot() : DrawerShot(HomePhase.Destination.BossBattle, 41, "grey-ironer/enter");

internal sealed class HallsShot() : DrawerShot(HomePhase.Destination.FactionStrongholds, 52);

internal sealed class HallsKeyShot() : DrawerShot(HomePhase.Destination.FactionStrongholds, 52, "lampward/unlock");

internal sealed class HallsLevelsShot() : DrawerShot(HomePhase.Destination.FactionStrongholds, 52, "reedborn/enter");

internal sealed class HallsInfoShot() : DrawerShot(HomePhase.Destination.FactionStrongholds, 52, "FactionStrongholdsHomeUI/info");

/// <summary>The hero arena announces a hero who isn't there yet.</summary>
internal sealed class RingAnnouncedShot : IShot
{
    public void Show(GameRig game)
    {
        _ = new Traveller(game, boardsDone: 8);
        var lume = game.Session.Loader.Require<DungeonTemplate>(TestContent.Id("dungeons/ring/lume"));
        var before = lume.m_scheduleStartTime;
        lume.m_scheduleStartTime = game.Session.UtcNow.AddHours(30).ToUnixSeconds();
        HeroArenaActivityLockedUI.OpenUI(lume);
        lume.m_scheduleStartTime = before;
        game.App.Run(0.5f);
    }
}
