namespace MORV.Shared;

/// <summary>The arena, in which a hero's shards are won. All its dungeons share their attempts, whatever their group.</summary>
public sealed class HeroArenaData : DungeonTypeData
{
    public override string Name => "Hero Arena";

    public override int GetUnlockRequirementsTID(GameSession session) => session.DungeonSettings.HeroArenaUnlockRequirementListTID;

    public override LocalizationText GetThisDungeonLockedText(LocSettings texts) => texts.ThisHeroArenaLockedText;

    public override LocalizationText GetDungeonTypeLockedText(LocSettings texts) => texts.HeroArenaModeLockedText;

    public override DungeonEncounterOwner CreateEncounterOwner(GameSession session, DungeonTemplate template, int difficultyIndex) =>
        new HeroArenaEncounterOwner(template.TID, difficultyIndex);

    public override int GetStandardAttemptsRemaining(DungeonTemplate template, DungeonSaveDataContainer dungeons) =>
        dungeons.HeroArenaAttemptsRemaining;

    public override int GetAttemptRefreshesPurchasedToday(DungeonTemplate template, DungeonSaveDataContainer dungeons) =>
        dungeons.HeroArenaAttemptRefreshesPurchasedToday;

    public override DungeonModification ChangeStandardAttempts(DungeonTemplate template, int count) =>
        new DungeonModification_HeroAttemptsRemaining(count);

    public override DungeonModification ChangeAttemptRefreshes(DungeonTemplate template, int count) =>
        new DungeonModification_HeroAttemptsRefreshes(count);

    public override int GetAddedDailyAttempts(GameSession session, DungeonTemplate template, VipProgressionCost? preview = null) =>
        ((preview ?? session.VipPerks)?.HeroArenaExtraAttempts ?? 0)
            + SumExtraAttempts<ExtraHeroArenaAttemptsActivityTemplate>(session, activity => activity.ExtraAttempts);

    public override bool IsExtraAttemptEventOccurring(GameSession session) =>
        DoActivityTemplatesExist<ExtraHeroArenaAttemptsActivityTemplate>(session);
}
