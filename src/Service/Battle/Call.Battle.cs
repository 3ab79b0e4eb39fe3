using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

// The test that all calls which send a team into battle begin with.
public sealed partial class Call
{
    /// <summary>
    /// At least one hero, each the player's own, unlocked, fit for that game mode, and named once. Places may be empty.
    /// </summary>
    /// <param name="teamCount">For modes that send in several, one after the other.</param>
    public LocalPlayerTeam Team(List<string>? inventoryIDs, int gameModeTID, int teamCount = 1)
    {
        var named = inventoryIDs?.Where(id => !InventoryHelpers.IsBadInventoryID(id)).ToList();
        Refusal.Unless(named is { Count: > 0 }, EmptyTeam);
        Refusal.Unless(inventoryIDs!.Count <= teamCount * Session.GameSettings.m_maxTeamSize && named.Distinct().Count() == named.Count, InvalidTeam);
        foreach (var hero in named.Select(Session.GetCombatantSaveData))
        {
            Refusal.Unless(hero is { m_unlocked: true }, InvalidTeam);
            Refusal.Unless(!hero.IsMercenary || hero.m_allowedTeamTypeTID == gameModeTID, MercenaryNotAllowed);
        }

        return new LocalPlayerTeam(Session, inventoryIDs);
    }
}
