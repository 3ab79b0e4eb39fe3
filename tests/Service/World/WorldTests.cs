namespace MORV.Tests;

public sealed class WorldTests : Wire
{
    [Fact]
    public void Simulating_a_week_in_one_step_gives_the_same_result_as_in_a_thousand_steps()
    {
        var atOnce = LiveAWeek(steps: 1);
        var bitByBit = LiveAWeek(steps: 1000);

        Assert.Equal(atOnce, bitByBit);
        Assert.Contains(atOnce, row => row.Contains(nameof(Relation.Invited)));
        Assert.InRange(atOnce.Count(row => row.Contains("Throw")), 15, 48);
    }

    [Fact]
    public void Invitations_are_answered_within_one_to_ten_minutes_and_mostly_accepted_and_otherwise_declined_by_message()
    {
        var friends = new FriendWire(Player);
        friends.InviteStrangers(12);
        friends.InviteStrangers(12);

        Rig.Clock.Advance(TimeSpan.FromSeconds(59));
        Assert.Equal(24, friends.Listed("outgoingInvitations").Count);
        Rig.Clock.Advance(TimeSpan.FromSeconds(541));
        Assert.Empty(friends.Listed("outgoingInvitations"));
        var accepted = friends.Listed("friends.zlfriends").Count;
        Assert.InRange(accepted, 15, 23);
        Rig.Arrange(Player.ContactID, call => Assert.Equal(24 - accepted, new Mailbox(call.Transaction, call.PlayerID).Open()
            .Count(letter => letter.LetterTID == TestContent.Id("mail/a-friend-declines"))));
    }

    [Fact]
    public void After_a_year_only_the_last_part_is_simulated_and_no_time_slot_is_simulated_twice()
    {
        var diary = new Diary();
        foreach (var hours in new[] { 0, 365 * 24, -2, 1, 2 })
        {
            Rig.Clock.Advance(TimeSpan.FromHours(hours));
            Rig.Arrange(Player.ContactID, call => call.Transaction.World.BringUpToDate(diary));
        }

        Assert.Equal((365 - World.MAX_DAYS_PLAYED) * TimeSlot.PER_DAY, diary.Skipped);
        Assert.Equal(World.MAX_DAYS_PLAYED * TimeSlot.PER_DAY + TimeSlot.PER_HOUR, diary.Played.Count);
        Assert.Distinct(diary.Played);
    }

    /// <summary>The expected power is that of players who have this level in the campaign.</summary>
    [Theory]
    [InlineData(6, 2800)]
    [InlineData(12, 5700)]
    [InlineData(18, 8500)]
    public void The_heroes_of_an_inhabitant_are_about_as_strong_as_those_of_a_player_of_that_level(int level, int power) =>
        Rig.Arrange(Player.ContactID, call =>
        {
            var population = call.Transaction.World.Population;
            var profiles = population.All.Select(population.PublicDataOf).Where(profile => profile.PlayerLevel == level);
            Assert.InRange(profiles.Average(profile => profile.CombatantLibraryPower), power * 0.75, power * 1.25);
        });

    [Fact]
    public void Each_inhabitant_has_a_team_that_a_player_could_own_and_keeps_it() => Rig.Arrange(Player.ContactID, call =>
    {
        var session = call.Session;
        var population = call.Transaction.World.Population;
        foreach (var inhabitant in population.All)
        {
            var team = population.TeamOf(inhabitant);
            var heroes = team.Combatants.Select(hero => hero!.GetTemplate(session.Loader)!).ToList();
            Assert.Equal(5, heroes.Distinct().Count());
            Assert.True(heroes[0].GetCombatClass(session)!.m_standsInFront);
            Assert.Contains(heroes[4].TID, population.TeamMaker.Settings.m_healerTIDs);
            Assert.Equal(team.Inventory.Select(item => item.InventoryID).Order(), team.Combatants.SelectMany(hero => hero!.GetWornItemIDs()).Order());
        }

        // Strong inhabitants defend with three teams in a tournament.
        Assert.All(population.All.Where(inhabitant => inhabitant.Strength > 50), inhabitant =>
            Assert.True(population.PublicDataOf(inhabitant).CombatantLibraryPower >= population.PowerOf(inhabitant, teamCount: 3)));

        var powers = population.All.OrderBy(inhabitant => inhabitant.Strength).Select(inhabitant => population.PowerOf(inhabitant)).Chunk(20).Select(tenth => tenth.Average());
        Assert.Equal(powers.Order(), powers);
        Assert.InRange(population.All.Min(inhabitant => population.PowerOf(inhabitant)), 1, 4 * MORVPublicPlayerData.Of(session).CombatantLibraryPower);
        Assert.Equal(SerializerBridge.ToJson(population.TeamOf(population.All[7])), SerializerBridge.ToJson(population.TeamOf(population.All[7])));
    });

    [Theory]
    [InlineData(CombatEndState.Victory)]
    [InlineData(CombatEndState.Defeat)]
    public void Teams_of_inhabitants_fight_real_battles_that_the_stronger_team_wins_and_a_replay_confirms(CombatEndState expected) =>
        Rig.Arrange(Player.ContactID, call =>
        {
            var population = call.Transaction.World.Population;
            var byStrength = population.All.OrderBy(inhabitant => inhabitant.Strength).ToList();
            var pairs = byStrength.Zip(byStrength.Skip(50)).Where((_, index) => index % 5 == 0).ToList();
            var asExpected = 0;
            foreach (var (weaker, stronger) in pairs)
            {
                var (attacker, defender) = expected == CombatEndState.Victory ? (stronger, weaker) : (weaker, stronger);
                var fought = Fight(population.TeamOf(attacker), population.TeamOf(defender), records: null);
                var replayed = Fight(population.TeamOf(attacker), population.TeamOf(defender), fought.Summary!.ActionRecords);

                Assert.Equal(CombatSimulationResults.SimStatus.None, fought.Status);
                Assert.Equal((fought.EndState, fought.Summary.ActionRecords), (replayed.EndState, replayed.Summary!.ActionRecords));
                asExpected += fought.EndState == expected ? 1 : 0;
            }
            Assert.InRange(asExpected, pairs.Count * 9 / 10, pairs.Count);
        });

    /// <summary>Runs without a player's session, so each team must bring all the data that it needs.</summary>
    private static CombatSimulationResults Fight(CombatTeam attack, CombatTeam defence, string? records)
    {
        var table = new BattleBuilder();
        var setUp = new CombatPhaseInitInfo
        {
            Owner = new TestOwner { SuddenDeath = true },
            EncounterCard = table.Card,
            PlayerTeam = attack,
            EnemyTeam = new SimpleCombatTeamSequence(defence),
        };
        return CombatSimulator.StartSimulation(setUp, records, table.Session);
    }

    private static List<string> LiveAWeek(int steps)
    {
        using var rig = new ServiceRig();
        var friends = new FriendWire(rig.NewPlayer());
        friends.InviteStrangers(12);
        List<string> rows = [];
        for (var step = 0; step < steps; step++)
        {
            rig.Clock.Advance(TimeSpan.FromDays(7) / steps);
            rig.Arrange(friends.Player.ContactID, call => FriendSimulation.BringUpToDate(call.Transaction, call.PlayerID));
        }
        rig.Arrange(friends.Player.ContactID, call =>
        {
            rows.AddRange(call.Database.Table<RelationRow>().ToList().Select(row => $"{row.PlayerID} {row.Kind} {row.OtherID} {row.Since}"));
            rows.AddRange(call.Database.Table<GiftRow>().ToList().Select(row => $"{row.SenderID} {row.Name} {row.SentDay}"));
        });
        return rows;
    }

    private sealed class Diary : ISimulation
    {
        public List<TimeSlot> Played { get; } = [];
        public long Skipped { get; private set; }

        public string Key => "diary";

        public void Play(TimeSlot slot, StableRandom random) => Played.Add(slot);

        public void Skip(TimeSlot first, TimeSlot last) => Skipped += last.Number - first.Number + 1;
    }
}
