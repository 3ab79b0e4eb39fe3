namespace MORV.Shared;

/// <summary>Dungeons with a single boss. They all share their attempts, whatever their group.</summary>
public sealed class BossBattleData : DungeonTypeData
{
    public override string Name => "Boss Battle";

    public override int GetUnlockRequirementsTID(GameSession session) => session.DungeonSettings.BossBattleUnlockRequirementListTID;

    public override LocalizationText GetThisDungeonLockedText(LocSettings texts) => texts.ThisBossBattleLockedText;

    public override LocalizationText GetDungeonTypeLockedText(LocSettings texts) => texts.BossBattleModeLockedText;

    public override DungeonEncounterOwner CreateEncounterOwner(GameSession session, DungeonTemplate template, int difficultyIndex) =>
        new BossBattleEncounterOwner(template.TID, difficultyIndex);

    public override int GetStandardAttemptsRemaining(DungeonTemplate template, DungeonSaveDataContainer dungeons) =>
        dungeons.BossBattleAttemptsRemaining;

    public override int GetAttemptRefreshesPurchasedToday(DungeonTemplate template, DungeonSaveDataContainer dungeons) =>
        dungeons.BossBattleAttemptRefreshesPurchasedToday;

    public override DungeonModification ChangeStandardAttempts(DungeonTemplate template, int count) =>
        new DungeonModification_BossBattleAttemptsRemaining(count);

    public override DungeonModification ChangeAttemptRefreshes(DungeonTemplate template, int count) =>
        new DungeonModification_BossBattleAttemptsRefreshes(count);

    public override int GetAddedDailyAttempts(GameSession session, DungeonTemplate template, VipProgressionCost? preview = null) =>
        ((preview ?? session.VipPerks)?.BossBattleExtraAttempts ?? 0)
            + SumExtraAttempts<ExtraBossBattleAttemptsActivityTemplate>(session, activity => activity.ExtraAttempts);

    public override bool IsExtraAttemptEventOccurring(GameSession session) =>
        DoActivityTemplatesExist<ExtraBossBattleAttemptsActivityTemplate>(session);
}
