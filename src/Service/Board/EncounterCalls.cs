using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Entering the fight that a turn offers.</summary>
[Api(BOARD_SERVICE)]
internal sealed class EncounterCalls(Call call)
{
    public EnterCombatResponseMessage ResolveEncounterCard(ResolveEncounterCardRequestMessage asked)
    {
        var session = call.Session;
        var visit = BoardVisit.OpenTurn(call, asked);
        var offer = visit.State.CurrentTurn!.State as IEncounterCardState ?? throw new Refusal(InvalidTurnState);
        var card = session.Loader.LoadAsset<EncounterCardTemplate>(offer.EncounterCardTID) ?? throw new Refusal(InvalidEncounterCard);
        Refusal.Unless(asked.GameModeTID == session.CurrentGameModeTID, ActionNotAllowedInThisMode);

        if (call.Team(card, asked.Team, asked.GameModeTID) is LocalPlayerTeam team)
        {
            Refusal.Unless(!session.IsTowerMode || !team.Combatants.OfType<CombatantSaveData>().Any(TowerParty.IsFallen), InvalidTeam);
            Refusal.Unless(
                session.CurrentGameMode is not LootLagoonActivityTemplate
                    || LootLagoonActivityTemplate.MeetsPartyRequirements(session, team.CombatantIDs, session.ActivitySaveData.LootLagoonRequirements),
                LootLagoonFailedRequirements);
            call.Changes.Apply(asked.GameModeTID == 0
                ? new TeamsModifications { NewBoardTeam = team.CombatantIDs }
                : new TeamsModifications { NewTeamsByType = new() { [asked.GameModeTID] = team.CombatantIDs } });
        }

        call.Changes.NewCombatSeed();
        visit.State.CurrentTurn.CombatSeed = session.GetCombatSeed();
        return visit.Leave(new EnterCombatResponseMessage { Seed = session.GetCombatSeed() });
    }
}
