namespace MORV.Tests;

/// <summary>The tower is open from Friday to Monday; the player comes on a Tuesday.</summary>
public sealed class TowerCallsTests : Wire
{
    public TowerCallsTests()
    {
        Rig.Arrange(Player, call => call.Session.AddBoardState(new()
        {
            m_boardTID = TestContent.Id("boards/the-stopped-clock"),
            m_storyStepIndex = call.Session.Loader.Require<BoardTemplate>(TestContent.Id("boards/the-stopped-clock")).StoryStepCount,
        }));
        Player.Load();
        Poll();
    }

    private TowerStateSaveData Tower => Session.BoardSaveData.TowerState;

    [Fact]
    public void A_developer_opens_and_closes_the_tower_until_its_schedule_does()
    {
        Assert.False(Tower.TowerOpen);
        Flip();
        Ask<GenericTowerResponseMessage>(new GenericTowerRequestMessage(), call: "EnterTowerSection");
        Assert.True(Tower.SessionActive);

        Flip();
        Assert.Equal((false, false), (Tower.TowerOpen, Tower.SessionActive));
        Rig.Clock.Advance(TimeSpan.FromDays(3));
        Poll();
        Assert.True(Tower.TowerOpen);

        Flip();
        Rig.Clock.Advance(TimeSpan.FromHours(1));
        Poll();
        Assert.False(Tower.TowerOpen);
        Rig.Clock.Advance(TimeSpan.FromDays(7));
        Poll();
        Assert.True(Tower.TowerOpen);
    }

    [Fact]
    public void A_developer_stands_on_any_floor_and_begins_anew()
    {
        Flip();
        var last = Session.TowerSettings.NumFloors - 5;
        Ask(new GenericTowerRequestMessage { TowerFloor = last }, PlayerDataResponseStatus.DifficultyLevelLocked, "EnterTowerSection");
        Ask<GenericTowerResponseMessage>(new GenericTowerRequestMessage { TowerFloor = last }, call: "CSREnterTowerSection");
        Assert.Equal(last, Tower.CurrentSessionFloorIndex);

        Ask(new CSRUnlockTowerFloorsRequest { CompleteAllFloors = true }, call: "CSRUnlockAllTowerFloors");
        Assert.Equal((last + 4, last), (Session.BoardSaveData.FarthestTowerFloorUnlocked, Tower.CurrentSessionFloorIndex));
        Ask<GenericTowerResponseMessage>(new GenericTowerRequestMessage { TowerFloor = 4 }, call: "ClaimFirstClearReward");

        var seed = Tower.GetSectionSaveData(0)!.GetFloorData(0)!.Seed;
        Ask(null, call: "CSRResetTowerMode");
        Assert.NotEqual(seed, Tower.GetSectionSaveData(0)!.GetFloorData(0)!.Seed);
        Assert.Equal((false, true), (Tower.SessionActive, Tower.HasFirstClearReward(4, Session.TowerSettings)));
    }

    private void Flip() => Ask(null, call: "CSRFlipTowerModeActiveState");

    private void Poll() => Player.Poll<UpdateTowerResponseMessage>("PollForTowerModeUpdate");
}
