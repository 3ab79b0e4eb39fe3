using HostRun = MORV.Service.TournamentSeason.HostRun;
using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>A real player in the tournaments: their places, and the teams that defend them.</summary>
internal sealed class TournamentPlayer(Call call)
{
    public TournamentBoards Boards { get; } = new(call.Transaction);

    public Call Call => call;
    public TournamentSaveData SaveData => call.Session.TournamentSaveData;
    public TournamentSettings Settings => Boards.Settings;

    /// <summary>Returns the player and the host for anything that is possible only while the host is open.</summary>
    /// <exception cref="Refusal">The player can't play there now.</exception>
    public static (TournamentPlayer Player, HostRun Host) Enter(Call call, int hostTID)
    {
        var (player, host) = Visit(call, hostTID);
        Refusal.Unless(host.IsOpen(call.UtcNow), TournamentHostUnavailable);
        return (player, host);
    }

    /// <summary>
    /// Returns the player and the host for looking around or changing the player's teams. This works even while the host is closed.
    /// </summary>
    public static (TournamentPlayer Player, HostRun Host) Visit(Call call, int hostTID)
    {
        Refusal.Unless(call.Session.CMAControlledFeatures.EnableTournaments, SystemDisabled);
        Refusal.Unless(call.Session.HasUnlockedTournaments, InvalidRequest);
        var player = new TournamentPlayer(call);
        Refusal.Unless(!player.Boards.IsPaused, TournamentSeasonLocked);
        return (player, player.Boards.Season.Find(hostTID) ?? throw new Refusal(InvalidTournamentHost));
    }

    public TournamentPlaceRow? PlaceAt(HostRun host) => Boards.FindPlace(call.PlayerID, Boards.Season, host.HostTID);

    /// <returns>True if the player wasn't there yet.</returns>
    public bool JoinUnlessThere(HostRun host)
    {
        if (PlaceAt(host) is null)
        {
            call.Database.Insert(new TournamentPlaceRow
            {
                PlayerID = call.PlayerID,
                Season = Boards.Season.Start.ToUnixSeconds(),
                HostTID = host.HostTID,
                Joined = call.UtcNow.ToUnixSeconds(),
                Trophies = Settings.DefaultTrophyAmount,
                DivisionTID = Settings.DivisionTIDs[0],
            });
        }

        // After a wrong clock was corrected, the game may have forgotten a place that still exists.
        if (SaveData.IsPlayerCompetingInHost(host.HostTID))
            return false;
        Refusal.IfError(SaveData.AddPlayerToHost(host.HostTID));
        return true;
    }

    /// <summary>Changes the player's trophies, which never fall below 0.</summary>
    /// <returns>The actual change.</returns>
    public long AddTrophies(TournamentPlaceRow place, long change)
    {
        change = Math.Max(change, -place.Trophies);
        place.Trophies += change;
        var divisions = Settings.DivisionTIDs;
        place.DivisionTID = divisions[Math.Max(divisions.IndexOf(place.DivisionTID), divisions.IndexOf(Boards.DivisionFor(place.Trophies).TID))];
        call.Database.Update(place);
        return change;
    }

    /// <summary>Returns how many teams each side has when the player fights there.</summary>
    public int TeamCountAt(int hostTID) => call.Session.GetDivisionForHost(hostTID)?.MaxTeamCount ?? 1;

    public TournamentPlayerInfo InfoAt(HostRun host)
    {
        var place = PlaceAt(host);
        var index = Boards.Rank(Boards.Season, host).FindIndex(standing => standing.PlayerID == call.PlayerID);
        return new()
        {
            PlayerID = call.PlayerID,
            Score = place?.Trophies ?? Settings.DefaultTrophyAmount,
            Division = place?.DivisionTID ?? Settings.DivisionTIDs[0],
            LeaderboardIndex = index,

            // Don't use TeamCountAt here: the session only learns of a new division from this response.
            TeamPower = DefenseAt(host.HostTID, Boards.DivisionOf(call.PlayerID, Boards.Season, host).MaxTeamCount)?.Power ?? 0,
        };
    }

    /// <inheritdoc cref="GameSession.GetTournamentDefense"/>
    public PvPDefenseTeam? DefenseAt(int hostTID, int teamCount) =>
        call.Session.GetTournamentDefense(hostTID, teamCount)?.CopyForAttackers();

    public void Remember(TournamentCombatRecord record)
    {
        var records = TournamentRecords.Of(call);
        records.AddRecord(record);
        call.Database.InsertOrReplace(new TournamentRecordsRow { PlayerID = call.PlayerID, Records = SerializerBridge.ToJson(records) });
    }
}

/// <summary>Reads what <see cref="TournamentPlayer.Remember"/> has written.</summary>
internal static class TournamentRecords
{
    public static TournamentCombatRecordContainer Of(Call call) => call.Database.Find<TournamentRecordsRow>(call.PlayerID) is { } row
        ? SerializerBridge.FromJson<TournamentCombatRecordContainer>(row.Records)!
        : new();
}
