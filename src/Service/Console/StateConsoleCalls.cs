using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Lets developers change their player to a prepared state, such as that of somebody who has got further in the game.</summary>
[Api(PLAYER_DATA_SERVICE, Developer = true)]
internal sealed class StateConsoleCalls(Call call)
{
    private GameSession Session => call.Session;

    /// <summary>Checks whether the service has this asset too.</summary>
    public CSRLoadAssetResponseMessage CSRLoadAsset(CSRLoadAssetRequestMessage asked) =>
        new() { Success = Session.Loader.LoadAsset<TemplateObject>(asked.TemplateID) is not null };

    /// <summary>Applies a state. Heroes and balances that it doesn't mention stay as they are.</summary>
    public InventoryModifyingResponseMessage CSRSetOverrideState(CSRLoadAssetRequestMessage asked)
    {
        var state = Session.Loader.LoadAsset<CombatOverrideSettings>(asked.TemplateID) ?? throw new Refusal(InvalidRequest);
        var team = state.PlayerCombatants.Select(Train).Take(Session.GameSettings.MaxTeamSize).ToList();
        if (team.Count > 0)
        {
            var places = Enumerable.Range(0, Session.GameSettings.MaxTeamSize).Select(team.ElementAtOrDefault);
            call.Changes.Apply(new TeamsModifications
            {
                NewBoardTeam = [.. places.Select(hero => hero?.InventoryID ?? InventoryHelpers.BAD_INVENTORY_GUID_STR)],
            });
        }
        if (state.PlayerLevel > 0)
            new LevelConsoleCalls(call).CSRSetPlayerLevel(new(state.PlayerLevel));

        // Set the balances last, because a new level grants currencies too.
        foreach (var balance in state.CurrencyAmounts)
            new CurrencyConsoleCalls(call).CSRSetCurrencyBalance(new(balance.ID, balance.Amount));
        return new();
    }

    /// <summary>Gives a hero the wanted level and rank. If the player doesn't have the hero yet, they are unlocked.</summary>
    private CombatantSaveData Train(CombatantInstanceInfo wanted)
    {
        var hero = Session.Combatants.FirstOrDefault(own => own.CombatantTID == wanted.m_combatantTID && !own.IsMercenary)
            ?? throw new Refusal(InvalidCombatant);
        if (!hero.m_unlocked)
            call.Changes.Unlock(hero, AccountingHelpers.CSR_UNLOCK_COMBATANT);
        var held = hero.Progress;
        var staged = wanted.GetCombatantProgressionSaveData();
        held.m_xp = staged.m_xp;
        held.m_level = staged.m_level;
        held.m_heroRankFlags = staged.m_heroRankFlags;
        hero.UpdateStars();
        call.Changes.Update(hero, AccountingHelpers.CSR_SET_OVERRIDE_STATS);
        return hero;
    }
}
