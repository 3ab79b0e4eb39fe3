namespace MORV.Shared;

/// <summary>
/// A kind of dungeon: what opens it, where its attempts are counted, and who owns its battles. Its screen half knows its screens.
/// </summary>
public abstract class DungeonTypeData : PolymorphicObject
{
    /// <summary>The rotating dungeons of this group are the armoury.</summary>
    public const int ARMORY_GROUP_ID = 20;

    /// <summary>A dungeon of the arena that is only announced.</summary>
    public const int HERO_ARENA_ACTIVITY_GROUP_ID = -99;

    /// <summary>Saves know the kind by it.</summary>
    public abstract string Name { get; }

    /// <summary>Null: everybody may fight.</summary>
    public virtual List<int>? AllowedHeroDescriptorTIDs => null;

    /// <summary>For a kind as a whole. No list opens nothing; one that can't be loaded passes.</summary>
    public static bool IsDungeonTypeUnlocked(GameSession session, int requirementsTID) =>
        !tid.IsNull(requirementsTID) && RequirementsHelper.TestRequirement(requirementsTID, new EventParticipant(session));

    public abstract int GetUnlockRequirementsTID(GameSession session);

    /// <summary>Why one dungeon is closed while its kind is open.</summary>
    public abstract LocalizationText GetThisDungeonLockedText(LocSettings texts);

    /// <summary>Why the whole kind is closed.</summary>
    public abstract LocalizationText GetDungeonTypeLockedText(LocSettings texts);

    public abstract DungeonEncounterOwner CreateEncounterOwner(GameSession session, DungeonTemplate template, int difficultyIndex);

    public virtual DateTime GetDailyAttemptsResetTime(GameSession session) => session.DungeonsResetTime;

    public virtual bool IsUnlocked(GameSession session) =>
        RequirementsHelper.TestRequirement(GetUnlockRequirementsTID(session), new EventParticipant(session));

    public virtual bool CanPurchaseBonusAttempts(GameSession session, DungeonTemplate template, DateTime utcNow) => false;

    public virtual PlayerDataResponseStatus CombatantCanBeUsedInDungeon(GameSession session, CombatantSaveData hero) =>
        PlayerDataResponseStatus.None;

    // Each is -1 when the player has no record of them.

    public virtual int GetStandardAttemptsRemaining(DungeonTemplate template, DungeonSaveDataContainer dungeons) =>
        dungeons.GetDungeonGroupSaveData(template)?.m_attemptsRemaining ?? -1;

    public virtual int GetBonusAttemptsRemaining(DungeonTemplate template, DungeonSaveDataContainer dungeons) =>
        dungeons.GetDungeonGroupSaveData(template)?.m_bonusAttemptsRemaining ?? -1;

    public virtual int GetAttemptRefreshesPurchasedToday(DungeonTemplate template, DungeonSaveDataContainer dungeons) =>
        dungeons.GetDungeonGroupSaveData(template)?.m_attemptRefreshesPurchasedToday ?? -1;

    /// <summary>Sets how many of the day's attempts are left.</summary>
    public virtual DungeonModification ChangeStandardAttempts(DungeonTemplate template, int count) =>
        new DungeonModification_GroupAttemptsRemaining(template.m_groupID, count);

    /// <summary>Sets how often the day's attempts have been bought anew.</summary>
    public virtual DungeonModification ChangeAttemptRefreshes(DungeonTemplate template, int count) =>
        new DungeonModification_GroupAttemptRefreshes(template.m_groupID, count);

    /// <summary>The tries that patronage and events add to those of each day.</summary>
    /// <param name="preview">A VIP level to look at in place of the player's.</param>
    public virtual int GetAddedDailyAttempts(GameSession session, DungeonTemplate template, VipProgressionCost? preview = null) => 0;

    /// <summary>An event that brings more attempts is on.</summary>
    public virtual bool IsExtraAttemptEventOccurring(GameSession session) => false;

    /// <summary>What such events that run now add up to.</summary>
    protected static int SumExtraAttempts<TEvent>(GameSession session, Func<TEvent, int> count) where TEvent : MORVActivityTemplate =>
        RunningEvents<TEvent>(session).Sum(count);

    protected static bool DoActivityTemplatesExist<TEvent>(GameSession session) where TEvent : MORVActivityTemplate =>
        RunningEvents<TEvent>(session).Any();

    /// <summary>The record of one that was switched off stays active, since it may go on later.</summary>
    private static IEnumerable<TEvent> RunningEvents<TEvent>(GameSession session) where TEvent : MORVActivityTemplate =>
        session.ActivitySaveData.GetActiveActivityTemplatesOfType<TEvent>(session)
            .Where(activity => session.ActivitySettings.GetActivityEnabled(activity.TID));
}
