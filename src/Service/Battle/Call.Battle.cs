using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

// The validation for all calls that send a team into battle.
public sealed partial class Call
{
    /// <summary>
    /// Checks a team: it needs at least one hero, and each has to be the player's own, unlocked, allowed in this game mode, and named only
    /// once. Slots can be empty.
    /// </summary>
    /// <param name="teamCount">How many teams the game mode sends in, one after another.</param>
    public LocalPlayerTeam Team(List<string>? inventoryIDs, int gameModeTID, int teamCount = 1)
    {
        var named = inventoryIDs?.Where(id => !InventoryHelpers.IsBadInventoryID(id)).ToList();
        Refusal.Unless(named is { Count: > 0 }, EmptyTeam);
        Refusal.Unless(inventoryIDs!.Count <= teamCount * Session.GameSettings.MaxTeamSize && named.Distinct().Count() == named.Count, InvalidTeam);
        foreach (var hero in named.Select(Session.GetCombatantSaveData))
        {
            Refusal.Unless(hero is { m_unlocked: true }, InvalidTeam);
            Refusal.Unless(!hero.IsMercenary || hero.m_allowedTeamTypeTID == gameModeTID, MercenaryNotAllowed);
        }

        return new LocalPlayerTeam(Session, inventoryIDs);
    }

    /// <summary>Returns the player's side for an encounter. If the designer has set it up, the requested team isn't used.</summary>
    public CombatTeam Team(EncounterCardTemplate? card, List<string>? inventoryIDs, int gameModeTID) =>
        card?.GetOverrideSettings(Session)?.CreatePlayerTeam(Session) ?? Team(inventoryIDs, gameModeTID);
}
