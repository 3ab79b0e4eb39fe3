using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Lets the developer's console choose teams, wound heroes, and force dice rolls.</summary>
[Api(PLAYER_DATA_SERVICE, Developer = true)]
internal sealed class TeamConsoleCalls(Call call)
{
    private const int MAX_DICE = 20;

    public InventoryModifyingResponseMessage CSRSetBoardTeam(CSRSetBoardTeamRequestMessage asked)
    {
        call.Changes.Apply(new TeamsModifications { NewBoardTeam = call.Team(asked.Team, gameModeTID: 0).CombatantIDs });
        return new();
    }

    public InventoryModifyingResponseMessage CSRSetTeamByType(CSRSetTeamByTypeRequestMessage asked)
    {
        Refusal.Unless(asked.TeamTypeTID != 0, InvalidTeam);
        var team = call.Team(asked.Team, asked.TeamTypeTID).CombatantIDs;
        call.Changes.Apply(new TeamsModifications { NewTeamsByType = new() { [asked.TeamTypeTID] = team } });
        return new();
    }

    public InventoryModifyingResponseMessage CSRSetCombatantHealthPerc(CSRSetCombatantHealthPercRequestMessage asked)
    {
        Refusal.Unless(float.IsFinite(asked.HealthPerc), InvalidRequest);
        var heroes = asked.InventoryID == InventoryHelpers.BAD_INVENTORY_GUID_STR ? call.Session.Combatants : [call.Hero(asked.InventoryID)];
        foreach (var hero in heroes.ToList())
            TowerParty.SetHealth(call.Changes, hero, asked.HealthPerc);
        return new();
    }

    public PlayerDataResponseMessage CSRForceNextServiceDiceRoll(CSRForceNextDiceRollRequest asked)
    {
        Refusal.Unless(Guid.TryParse(asked.Name, out _) && asked.Faces is { Count: > 0 and <= MAX_DICE } faces && faces.TrueForAll(face => face >= 0),
            InvalidRequest);
        call.Session.ForcedDieRollSaveData.SetForcedRoll(
            asked.Name, asked.Faces.Select((face, die) => new ForcedDieRollEntry { m_dieIndex = die, m_faceIndex = face }));
        return new();
    }
}
