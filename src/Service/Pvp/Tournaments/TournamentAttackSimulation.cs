using HostRun = MORV.Service.TournamentSeason.HostRun;

namespace MORV.Service;

/// <summary>The attacks of inhabitants on a player, while a host is open where the player takes part.</summary>
internal sealed class TournamentAttackSimulation(TournamentPlayer player) : ISimulation
{
    /// <summary>The maximum difference between the trophies of the player and an attacker.</summary>
    private const int MAX_TROPHY_DIFFERENCE = 150;

    private TournamentBoards Boards => player.Boards;
    private Population Population => player.Call.Transaction.World.Population;

    public string Key => $"tournaments/{player.Call.PlayerID}";

    public void Play(TimeSlot slot, StableRandom random)
    {
        // PERF: nearly all time slots end here.
        random = random.For(slot.Number);
        if (random.Below(TimeSlot.PER_DAY) >= Population.Settings.m_tournamentAttacksADay)
            return;
        var season = Boards.SeasonAt(slot.Start);
        if (season.OpenAt(slot.Start) is not { } host || Boards.FindPlace(player.Call.PlayerID, season, host.HostTID) is not { } place
            || slot.Start.ToUnixSeconds() < place.Joined)
            return;
        var rivals = Population.All.Where(rival => rival.IsOnline(slot)
            && Math.Abs(Boards.TrophiesAt(rival, host, slot.Start) - place.Trophies) <= MAX_TROPHY_DIFFERENCE).ToList();
        if (rivals.Count > 0)
            Attack(random.For("who").Pick(rivals), host, place, slot.Start, random.For("fight"));
    }

    /// <summary>Simulates an attack. The battle doesn't need a player's session, because both teams contain everything that they use.</summary>
    private void Attack(Inhabitant rival, HostRun host, TournamentPlaceRow place, DateTime time, StableRandom random)
    {
        var rules = player.Call.Transaction.Catalogue.NewSession(new(), [], time, random.Seed);
        rules.TeamsSaveData.UpdateSeed(random.Below(int.MaxValue - 1) + 1);
        var teamCount = rules.Loader.Require<TournamentDivisionTemplate>(place.DivisionTID).MaxTeamCount;
        if (player.DefenseAt(host.HostTID, teamCount) is not { } defense)
            return;

        var attack = Population.TeamOf(rival, teamCount);
        var setUp = CombatPhaseInitInfo.CreateTournamentInitInfo(
            rules, rules.Loader.Require<TournamentHostTemplate>(host.HostTID), defense, opponentIndex: -1, inventoryIDs: null, teamCount);
        setUp.PlayerTeam = attack;
        var fought = CombatSimulator.StartSimulation(setUp, null, rules);

        // If the player holds out, they get what the attacker loses.
        var theirs = Boards.TrophiesAt(rival, host, time);
        var change = fought.Result.IsVictory()
            ? TournamentHelpers.ComputeTrophyCountChange(player.Settings, theirs, place.Trophies).Loser
            : Math.Max(-TournamentHelpers.ComputeTrophyCountChange(player.Settings, place.Trophies, theirs).Loser, 1);
        player.Remember(new()
        {
            m_opponentID = rival.PlayerID,
            m_opponentTrophyCount = theirs,
            m_trophyCountChange = player.AddTrophies(place, change),
            m_isDefense = true,
            m_playerTeam = fought.Summary?.EnemyStats ?? [],
            m_playerTeamPower = defense.Power,
            m_opponentTeam = fought.Summary?.PlayerStats ?? [],
            m_opponentTeamPower = attack.Power,
        });
    }
}
