using static MORV.Shared.BountyBoardSaveData;

namespace MORV.Tests;

internal sealed class MapShot : IShot
{
    public void Show(GameRig game)
    {
        _ = new Traveller(game, boardsDone: 4, session =>
        session.AddBoardState(new() { m_boardTID = session.CurrentCampaignBoard, m_storyStepIndex = 5, m_lastAcceptedStoryGoalIndex = 5 }));
        game.Click("HomeUI/m_map", "place5/m_tag");
        game.App.Run(2);
    }
}

internal class JourneysShot : IShot
{
    public virtual void Show(GameRig game) => Open(game);

    protected static Traveller Open(GameRig game)
    {
        var player = new Traveller(game, boardsDone: 10, session =>
        {
            var journey = TestContent.Id("boards/journeys/the-post-road-normal");
            var walked = new GameBoardStateSaveData { m_boardTID = journey, m_storyStepIndex = 1 };
            walked.MarkComplete(true);
            session.AddBoardState(walked);
        });
        game.Click("HomeUI/journeys", "place2/m_tag");
        return player;
    }
}

internal sealed class JourneyMenuShot : JourneysShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.Click("AdventureMapUI/m_difficultyRoot");
    }
}

internal sealed class JourneyLockedShot : JourneysShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.Click("AdventureMapUI/m_difficultyRoot", "AdventureMapUI/veteran", "place3/m_tag");
        game.App.Run(1);
    }
}

internal sealed class SweepShot : JourneysShot
{
    public override void Show(GameRig game)
    {
        Open(game);
        game.Click("JourneyMapNodeInspectorUI/m_instantWinButton");
    }
}

/// <summary>The hub's activities, with a hint that says why one of them is locked.</summary>
internal sealed class ActivityNotesShot : IShot
{
    public void Show(GameRig game)
    {
        _ = new Traveller(game, boardsDone: 4);
        game.Click("HomeUI/m_tower/m_button");
        game.App.Run(0.5f);
    }
}

internal sealed class BountiesShot : IShot
{
    public void Show(GameRig game)
    {
        _ = new Traveller(game, boardsDone: 4);
        game.Click("HomeUI/m_bounties/m_button", "ResourcesUI/m_fullScreenPanel/m_closeAnchor");
        game.Arrange(call =>
        {
            var bounties = call.Session.BoardSaveData.BountyBoardData.Bounties;
            bounties[0].m_state = BountyState.Completed;
            bounties[2].m_state = BountyState.Started;
        });
        Traveller.ReachTheHub(game);
        game.Click("HomeUI/m_bounties/m_button");
    }
}

internal sealed class BountyCaughtShot : IShot
{
    public void Show(GameRig game)
    {
        var player = new Traveller(game, boardsDone: 4);
        game.Click("HomeUI/m_bounties/m_button", "notice1/m_buttonGroup");
        player.PlayUntil<BountyBoardCompleteUI>();
    }
}

internal sealed class TowerShot : IShot
{
    public void Show(GameRig game)
    {
        new Traveller(game, boardsDone: 6).OnFriday();
        game.Arrange(call =>
        {
            call.Session.BoardSaveData.m_farthestTowerFloorUnlocked = 14;
            foreach (var floor in new[] { 4, 9, 14 })
                call.Session.BoardSaveData.TowerState.SetFirstClearRewardClaimed(floor, call.Session.TowerSettings);
        });
        game.Click("HomeUI/m_tower/m_button");
    }
}

internal class TowerPartyShot : IShot
{
    public virtual void Show(GameRig game)
    {
        new Traveller(game, boardsDone: 6).OnFriday().AsPatron();
        game.Arrange(call =>
        {
            call.Session.BoardSaveData.m_farthestTowerFloorUnlocked = 24;
            call.Session.BoardSaveData.TowerState.SetFirstClearRewardClaimed(24, call.Session.TowerSettings);
            foreach (var hero in new[] { "lady-hareway", "button" })
                call.Session.Hero(hero).m_unlocked = true;
            BoardBot.Train(call.Session, 60);
        });
        game.Click("HomeUI/m_tower/m_button", "section5/m_autoWinButton");
        Traveller.FillParty(game);
    }
}

internal sealed class TowerLearnedShot : TowerPartyShot
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        game.Click("TowerCharacterSelectionUI/m_autoWinButton");
    }
}

internal sealed class TowerInfoShot : IShot
{
    public void Show(GameRig game)
    {
        new Traveller(game, boardsDone: 6).OnFriday();
        game.Click("HomeUI/m_tower/m_button", "TowerUI/info");
    }
}

internal sealed class TowerWarningShot : IShot
{
    public void Show(GameRig game)
    {
        new Traveller(game, boardsDone: 6).OnFriday();
        game.Click("HomeUI/m_tower/m_button", "section1/m_goButton");
    }
}

internal sealed class TowerFootShot : IShot
{
    public void Show(GameRig game) => new BoardPlayer(game, TowerRun.Begin(game)).Continue();
}

internal class TowerTopShot : IShot
{
    protected virtual int TopFloor => 4;

    public void Show(GameRig game)
    {
        var player = new Traveller(game, boardsDone: 6).OnFriday();
        game.Arrange(call =>
        {
            call.Session.BoardSaveData.m_farthestTowerFloorUnlocked = TopFloor;
            BoardBot.Train(call.Session, 80);
        });
        PlayerDataManager.Instance.EnterTowerSection(TopFloor - 4, null, new FailingErrorHandler());
        game.Arrange(call => call.Session.BoardSaveData.TowerState.m_currentSessionFloorIndex = TopFloor);
        game.Enter(new BoardGamePhase(new(game.Session.CurrentTowerBoardTID)));
        player.PlayUntil<TowerSectionBoardCompleteUI>();
    }
}

/// <summary>The tower's highest floor.</summary>
internal sealed class TowerFlameShot : TowerTopShot
{
    protected override int TopFloor => GameManager.Session.TowerSettings.NumFloors - 1;
}

/// <summary>Candle Row has its star, and the road to the next board is unfolding.</summary>
internal sealed class MapUnfoldingShot : IShot
{
    public void Show(GameRig game)
    {
        new Traveller(game, boardsDone: 0).PlayUntil<AdventureMapUI>();
        game.RunUntil(() => AdventureMapUI.Current?.MapDisplay?.MapAppearance?.Tokens[1].IsUnfolded == true);
        game.App.Run(0.4f);
    }
}

/// <summary>The player has just completed the last journey of a mode.</summary>
internal abstract class LastJourneyShot(MapMode mode) : IShot
{
    public void Show(GameRig game)
    {
        _ = new Traveller(game, boardsDone: 10, session =>
        {
            foreach (var node in session.AdventureMapSettings.MapNodes)
            {
                for (var walked = MapMode.Normal; walked <= mode; walked++)
                {
                    var board = new GameBoardStateSaveData { m_boardTID = node.GetLevelInfo((int)walked)!.BoardTID };
                    board.MarkComplete(true);
                    session.AddBoardState(board);
                }
            }
        });
        AdventureMapUI.AdventureMapCompletedBoardTID = game.Session.AdventureMapSettings.GetLastBoardForMode(mode);
        HomePhase.GoToDestination(new HomePhaseDestinationInfo(HomePhase.Destination.AdventureMap, mapMode: mode));
        game.RunUntil(IsToBeSeen);
        game.App.Run(0.4f);
    }

    protected abstract bool IsToBeSeen();
}

internal sealed class MapStarFliesShot() : LastJourneyShot(MapMode.Normal)
{
    protected override bool IsToBeSeen() => Scene.All<TravelEffect>().Count > 0;
}

internal sealed class MapHardOpensShot() : LastJourneyShot(MapMode.Normal)
{
    protected override bool IsToBeSeen() => AdventureMapUI.Current?.MapDisplay?.IsAnimationRunning == false;
}

internal sealed class MapVeteranOpensShot() : LastJourneyShot(MapMode.Hard)
{
    protected override bool IsToBeSeen() => AdventureMapUI.Current?.MapDisplay?.IsAnimationRunning == false;
}
