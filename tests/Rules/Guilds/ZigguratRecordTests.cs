namespace MORV.Tests;

public sealed class ZigguratRecordTests
{
    private static readonly DateTime sm_start = DateTime.UnixEpoch.AddDays(20_000);

    private readonly CollectedZigguratActivityData m_data = new()
    {
        m_activityData = new()
        {
            m_stage1Encounters = [new() { m_encounterGUID = "stool", m_positionToHealthPerc = { [2] = 0.6f } }],
            m_startTime = sm_start.ToUnixSeconds(),
            m_scheduledEndTime = sm_start.AddHours(2).ToUnixSeconds(),
        },
        m_playerActivityData = [new("ann"), new("bo"), new("cy")],
    };

    [Fact]
    public void The_damage_of_all_members_adds_up_and_the_health_never_falls_below_zero()
    {
        Hit(0, 0.3f, 3_000_000_000);
        Assert.Equal(0.3f, m_data.GetCurrentHealthPercentage("stool", 2, []), 5);
        Hit(1, 0.4f, 5);
        Assert.Equal(0, m_data.GetCurrentHealthPercentage("stool", 2, []));
        Assert.Equal(3_000_000_005, m_data.GetTotalDamageTaken("stool", 2, []));
        Assert.Equal((0, 0), (m_data.GetCurrentHealthPercentage("stool", 1, []), m_data.GetCurrentHealthPercentage("gone", 2, [])));
    }

    [Fact]
    public void A_defeated_enemy_does_not_revive_for_the_next_member()
    {
        m_data.m_activityData!.m_stage1Encounters![0].m_positionToHealthPerc[2] = 1;
        Hit(1, 0.4f, 4);
        Hit(2, 0.2f, 2);

        Hit(0, m_data.GetCurrentHealthPercentage("stool", 2, []), 4);

        Assert.Equal(0, m_data.GetCurrentHealthPercentage("stool", 2, []));
    }

    [Fact]
    public void The_first_winner_counts_as_the_victor_and_the_highest_damage_is_listed_first()
    {
        Hit(2, 0.1f, 3_000_000_000, won: true, minute: 5);
        Hit(0, 0.1f, 800, won: true, minute: 3);
        Hit(1, 0.1f, 1200, won: true, minute: 3);
        Assert.Equal("ann", m_data.GetPlayerWhoKilledEncounter("stool")!.PlayerID);

        List<ZigguratActivityPlayerSaveData> order = [];
        ZigguratHelper.GetGuildMembersInHighestDamageOrder(m_data, m_data.Stage1Encounters![0], 2, [], order);
        Assert.Equal(["cy", "bo", "ann"], order.Select(player => player.PlayerID));
    }

    [Theory]
    [InlineData(-1, false, false, true)]
    [InlineData(60, false, false, false)]
    [InlineData(60, true, false, true)]
    [InlineData(120, false, false, true)]
    [InlineData(500, false, true, false)]
    public void A_ziggurat_run_ends_with_its_time_or_its_last_stage_and_only_once(int minutes, bool isDone, bool hasEnded, bool expected)
    {
        m_data.m_activityData!.m_stage3CompletedTime = isDone ? 1 : 0;
        m_data.m_activityData.m_endedTime = hasEnded ? 1 : 0;
        Assert.Equal(expected, m_data.ShouldEnd(sm_start.AddMinutes(minutes)));
    }

    [Fact]
    public void Collected_tickets_of_a_later_stage_imply_those_of_the_earlier_ones()
    {
        var player = new ZigguratActivityPlayerSaveData("ann") { CollectedStage3TicketRefill = true };
        player.CollectedStage3TicketRefill = false;
        Assert.Equal((true, true, false), (player.CollectedStage1TicketRefill, player.CollectedStage2TicketRefill, player.CollectedStage3TicketRefill));

        player.CollectedStage1TicketRefill = false;
        player.CollectedStage2TicketRefill = true;
        Assert.False(player.CollectedStage1TicketRefill);
    }

    private void Hit(int player, float perc, long points, bool won = false, int minute = 0)
    {
        var record = m_data.PlayerActivityData[player].GetEncounterData("stool")!;
        record.SetAttacking(sm_start, new());
        record.ClearAttacking(sm_start.AddMinutes(minute), won, new Dictionary<int, float> { [2] = perc }, new Dictionary<int, long> { [2] = points }, points);
    }
}
