using static MORV.Shared.PlayerDataResponseStatus;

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
    public void A_developer_can_open_and_close_the_tower_until_its_schedule_does()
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
    public void A_developer_can_go_to_any_floor_and_restart_the_tower()
    {
        Flip();
        var last = Session.TowerSettings.NumFloors - 5;
        Ask(new GenericTowerRequestMessage { TowerFloor = last }, DifficultyLevelLocked, "EnterTowerSection");
        Ask<GenericTowerResponseMessage>(new GenericTowerRequestMessage { TowerFloor = last }, call: "CSREnterTowerSection");
        Assert.Equal(last, Tower.CurrentSessionFloorIndex);

        Ask(new CSRUnlockTowerFloorsRequest { CompleteAllFloors = true }, call: "CSRUnlockAllTowerFloors");
        Assert.Equal((last + 4, last), (Session.BoardSaveData.FarthestTowerFloorUnlocked, Tower.CurrentSessionFloorIndex));
        Ask<GenericTowerResponseMessage>(new GenericTowerRequestMessage { TowerFloor = 4 }, call: "ClaimFirstClearReward");

        var seed = Tower.GetSectionSaveData(0)!.GetFloorData(0)!.Seed;
        Ask(null, call: "CSRResetTowerMode");
        Assert.NotEqual(seed, Tower.GetSectionSaveData(0)!.GetFloorData(0)!.Seed);
        Assert.Equal((false, true), (Tower.SessionActive, Tower.HasFirstClearReward(4, Session.TowerSettings)));

        // Rewards that were still waiting on the top floors come by mail, and don't block the next ones.
        Assert.Equal((-1, true), (Tower.GetFirstClearUnclaimedFloorIndex(), Tower.HasAutoWinUnlocked(9, Session.TowerSettings)));
        Assert.Equal(1, UnclaimedRewardLetters);
    }

    [Theory]
    [InlineData("CSRFlipTowerModeActiveState")]
    [InlineData("ClearActiveTowerSessionData")]
    public void A_full_stash_is_mailed_once_when_the_run_ends(string end)
    {
        Flip();
        Ask<GenericTowerResponseMessage>(new GenericTowerRequestMessage(), call: "EnterTowerSection");
        Rig.Arrange(Player, call => new BoardConsoleCalls(call).CSRAddStashXP(new() { BoardTID = call.Session.CurrentTowerBoardTID, Amount = 100 }));
        Ask(null, call: end);
        Ask(null, call: "ClearActiveTowerSessionData");
        Assert.Equal(1, UnclaimedRewardLetters);
    }

    [Fact]
    public void A_section_can_be_entered_only_by_players_who_have_reached_it_and_while_the_tower_is_open()
    {
        Ask(new GenericTowerRequestMessage(), DungeonBlockedBySchedule, "EnterTowerSection");
        Ask<RestoreActiveTowerSessionResponseMessage>(null, DungeonBlockedBySchedule, "RestoreActiveTowerSession");
        Flip();
        Ask(new GenericTowerRequestMessage { TowerFloor = 1 }, InvalidTowerFloor, "EnterTowerSection");
        Ask(new GenericTowerRequestMessage { TowerFloor = 1 }, InvalidTowerFloor, "CSREnterTowerSection");

        Rig.Arrange(Player, call => call.Session.GetBoardState(TestContent.Id("boards/the-stopped-clock"))!.m_storyStepIndex = 0);
        Ask(new GenericTowerRequestMessage(), DungeonLocked, "EnterTowerSection");
    }

    [Fact]
    public void A_section_pays_its_first_reward_once_and_can_then_be_swept_by_a_strong_patron()
    {
        const int floor = 20, lastFloor = 24; // the first section in which heroes learn something
        Rig.Arrange(Player, call => call.Session.Combatants.ToList().ForEach(hero => hero.m_unlocked = true));
        var team = Player.Team;
        Give(AccountingHelpers.DICEROLLS_CURRENCY, 100);
        Flip();
        Ask(new CSRUnlockTowerFloorsRequest(), call: "CSRUnlockAllTowerFloors");
        Claim(InvalidTowerFloor);
        AutoWin(AutoWinForbidden);
        Ask(new CSRUnlockTowerFloorsRequest { CompleteAllFloors = true }, call: "CSRUnlockAllTowerFloors");
        Claim();
        Claim(TowerFloorFirstRewardsAlreadyClaimed);

        AutoWin(FailedVIPLevelRequirement);
        Rig.Arrange(Player, call => call.Session.UserSaveData.VipProgression.SetLevel(9));
        AutoWin(PowerReqNotMet);
        Rig.Arrange(Player, call => team.ForEach(id =>
        {
            call.Session.GetCombatantSaveData(id)!.Progress.m_level = 59;
            call.Session.GetCombatantSaveData(id)!.Progress.SetHeroRank(9);
        }));
        var climbs = new MORVGoalInstance(TestContent.Library.Get<MORVGoalTemplate>("goals/monthly/candle"), GoalSettings.GoalType.Monthly);
        Rig.Arrange(Player, call => call.Changes.Apply(
            new GoalModification_Register { GoalID = climbs.ID, SaveData = new GoalSaveDataV2(climbs.ID, climbs.Type, 0) }));
        AutoWin();
        Assert.Equal(1, Session.GoalSystem.FindFirstGoalForID(climbs.ID)!.Progress);
        Ask<GenericTowerResponseMessage>(new GenericTowerRequestMessage { TowerFloor = floor }, call: "EnterTowerSection");
        AutoWin(AutoWinForbidden);

        void Claim(PlayerDataResponseStatus expected = None) =>
            Ask<GenericTowerResponseMessage>(new GenericTowerRequestMessage { TowerFloor = lastFloor }, expected, "ClaimFirstClearReward");

        void AutoWin(PlayerDataResponseStatus expected = None) =>
            Ask(new TowerAutoWinReqestMessage { TowerFloor = floor, CombatTeam = team }, expected, "ProcessTowerAutoWinResults");
    }

    private void Flip() => Ask(null, call: "CSRFlipTowerModeActiveState");

    private void Poll() => Player.Poll<UpdateTowerResponseMessage>("PollForTowerModeUpdate");
}
