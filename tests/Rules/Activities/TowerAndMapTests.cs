using static MORV.Shared.AdventureMapSettings;

namespace MORV.Tests;

public sealed class TowerAndMapTests
{
    private const int FIRST = 100, SECOND = 200, THIRD = 300;

    private readonly TowerSettings m_tower = new TowerSettings().With("m_firstClearRewards", [new SKUAmount("A", 1), new("B", 1), new("C", 1)]);

    [Theory]
    [InlineData(3, false)]
    [InlineData(14, true)]
    [InlineData(19, false)] // there is no fourth gift
    public void The_last_floor_of_a_section_gives_its_gift_once_and_unlocks_the_sweep_permanently(int floor, bool hasReward)
    {
        var state = new TowerStateSaveData();
        state.StartSession(floor);
        state.UpdateTowerBoardComplete(m_tower);
        state.UpdateTowerBoardComplete(m_tower);
        Assert.Equal(hasReward ? [floor] : [], state.m_firstClearUnclaimedFloors);

        state.SetFirstClearRewardClaimed(floor, m_tower);
        Assert.False(state.HasFirstClearReward(floor, m_tower));
        Assert.True(state.HasAutoWinUnlocked(floor / 5 * 5 + 2, m_tower));
    }

    [Theory]
    [InlineData(2, 0)]
    [InlineData(1, 1)] // a part of the tower brings no new gifts
    public void A_newly_generated_tower_offers_its_gifts_again(int sections, int giftsClaimed)
    {
        var state = new TowerStateSaveData { m_firstClearClaimedFloors = [4] };
        state.UpdateTowerData(new() { [0] = new(), [5] = new() });
        state.m_firstClearClaimedFloors.Add(4);

        state.UpdateTowerData(Enumerable.Range(0, sections).ToDictionary(section => section * 5, _ => new TowerSectionSaveData()));

        Assert.Equal((giftsClaimed, 2), (state.m_firstClearClaimedFloors.Count, state.TowerSectionsData.Count));
    }

    [Fact]
    public void Relic_boards_are_listed_mode_by_mode_and_gaps_are_passed_over()
    {
        var map = new AdventureMapSettings { m_mapNodes = [Node(FIRST, 4), Node(SECOND, 2), Node(THIRD, 4)] };

        Assert.Equal([101, 201, 301, 102, 302, 103, 303], map.GenerateOrderedListOfRelicBoards());
        Assert.Equal((true, false), (map.IsRelicBoard(302), map.IsRelicBoard(THIRD)));
        Assert.Equal((303, 0), (map.GetLastBoardForMode(MapMode.Veteran), new AdventureMapSettings().GetLastBoardForMode(MapMode.Hard)));
        Assert.Equal((MapMode.Hard, MapMode.Campaign), (map.GetMapModeForBoardTID(302), map.GetMapModeForBoardTID(999)));
        Assert.Empty(new AdventureMapSettings { m_mapNodes = [Node(FIRST, 1), Node(SECOND, 4)] }.GenerateOrderedListOfRelicBoards());
    }

    [Theory]
    [InlineData("candle-row-normal", false)]
    [InlineData("candle-row-normal the-last-drawer-normal", true)]
    [InlineData("candle-row-hard", true)] // entered when it asked for less
    public void A_hard_journey_requires_all_normal_ones_unless_the_player_has_already_played_it(string walked, bool isOpen)
    {
        var session = TestPlayer.New().Session;
        foreach (var journey in walked.Split(' '))
            session.FinishBoard($"journeys/{journey}");

        Assert.Equal(isOpen, session.AdventureMapSettings.IsBoardUnlocked(session, TestContent.Id("boards/journeys/candle-row-hard")));
    }

    [Fact]
    public void A_bounty_notice_shows_its_first_reward_and_its_first_XP()
    {
        var bounty = new BountyBoardSaveData.BountySaveData
        {
            m_rewards =
            [
                new(AccountingHelpers.PLAYER_XP_SKU, 10), new("GOLD", 5), new(AccountingHelpers.PLAYER_XP_SKU, 20), new("GEMS", 1),
            ],
        };

        var (main, xp) = bounty.GetRewards();
        Assert.Equal(("GOLD", 10), (main?.ID, xp?.Amount));
    }

    private static MapNode Node(int firstBoard, int levels) =>
        new() { m_levels = [.. Enumerable.Range(firstBoard, levels).Select(board => new LevelInfo { m_boardTID = board })] };
}
