using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Entering a dungeon's fight, and buying a further attempt.</summary>
[Api(DUNGEON_SERVICE)]
internal sealed class DungeonCalls(Call call)
{
    private static readonly TimeSpan sm_lifetime = TimeSpan.FromDays(1);

    public EnterDungeonDifficultyLevelResponseMessage EnterDungeonDifficultyLevel(EnterDungeonDifficultyLevelRequestMessage asked)
    {
        var session = call.Session;
        var visit = DungeonVisit.Open(call, asked.DungeonTID, asked.DifficultyLevel, anyDay: !asked.EnforceSchedule && call.IsDeveloper);
        var dungeon = visit.Dungeon;

        if (call.Team(visit.Level, asked.Team, dungeon.TID) is LocalPlayerTeam team)
        {
            foreach (var hero in team.Combatants.OfType<CombatantSaveData>())
                Refusal.IfError(dungeon.IsCombatantValidForTeam(session, hero));
            call.Changes.Apply(new TeamsModifications { NewTeamsByType = new() { [dungeon.TID] = team.CombatantIDs } });
        }

        call.Changes.NewCombatSeed();
        var encounter = new DungeonEncounterSaveData(Guid.NewGuid().ToString(), call.UtcNow + sm_lifetime)
        {
            m_dungeonTID = dungeon.TID,
            m_difficultyIndex = visit.DifficultyIndex,
            m_runes = RunesOf(visit, asked.CSRRuneSetTID),
            m_seed = session.GetCombatSeed(),
            m_tookBonusAttempt = visit.Pay(),
        };
        call.Changes.Apply(new DungeonModification_CurrentEncounter(encounter));
        return new() { Seed = encounter.m_seed, DungeonEncounter = encounter };
    }

    public InventoryModifyingResponseMessage PurchaseDungeonBonusAttempt(PurchaseDungeonBonusAttemptRequestMessage asked)
    {
        var dungeon = DungeonVisit.Find(call, asked.DungeonTID);
        new DungeonAttempts(call.Changes).Renew();
        Refusal.Unless(dungeon is { BonusAttemptCost: not null, BonusAttemptsGainedFromPurchase: > 0 }, DungeonBonusAttemptPurchaseNotSupported);
        Refusal.Unless(dungeon.CanPurchaseBonusAttempts(call.Session, call.UtcNow), DungeonBonusAttemptPurchaseUnavailable);
        Refusal.IfError(call.Changes.Charge([dungeon.BonusAttemptCost], AccountingHelpers.EXTRA_DUNGEON_ATTEMPT));
        call.Changes.Apply(new DungeonModification_GroupBonusAttemptsRemaining(dungeon.GroupID, dungeon.BonusAttemptsGainedFromPurchase));
        return new();
    }

    private List<int> RunesOf(DungeonVisit visit, int wishedRuneSetTID)
    {
        var session = call.Session;
        return call.IsDeveloper && wishedRuneSetTID != tid.NULL && visit.Dungeon.Type is RotatingDungeonData rotating
            ? rotating.GetRunes(session, wishedRuneSetTID, visit.DifficultyIndex)
            : [.. visit.Dungeon.CreateEncounterOwner(session, visit.DifficultyIndex)!.GetRunes(session)];
    }
}
