namespace MORV.Shared;

/// <summary>
/// A kind of dungeon: its requirements, where its attempts are counted, and who owns its battles. A matching class in the client has its
/// screens.
/// </summary>
public abstract class DungeonTypeData : PolymorphicObject
{
    /// <summary>The group of those rotating dungeons that form the armoury.</summary>
    public const int ARMORY_GROUP_ID = 20;

    /// <summary>The group of arena dungeons that are only announced.</summary>
    public const int HERO_ARENA_ACTIVITY_GROUP_ID = -99;

    /// <summary>Identifies the kind in saves.</summary>
    public abstract string Name { get; }

    /// <summary>Null if all heroes may fight.</summary>
    public virtual List<int>? AllowedHeroDescriptorTIDs => null;

    /// <summary>Whether a kind as a whole is unlocked. It isn't if it has no requirement list, but it is if that list can't be loaded.</summary>
    public static bool IsDungeonTypeUnlocked(GameSession session, int requirementsTID) =>
        !tid.IsNull(requirementsTID) && RequirementsHelper.TestRequirement(requirementsTID, new EventParticipant(session));

    public abstract int GetUnlockRequirementsTID(GameSession session);

    /// <summary>Returns why a single dungeon is locked although its kind is unlocked.</summary>
    public abstract LocalizationText GetThisDungeonLockedText(LocSettings texts);

    /// <summary>Returns why the whole kind is locked.</summary>
    public abstract LocalizationText GetDungeonTypeLockedText(LocSettings texts);

    public abstract DungeonEncounterOwner CreateEncounterOwner(GameSession session, DungeonTemplate template, int difficultyIndex);

    public virtual DateTime GetDailyAttemptsResetTime(GameSession session) => session.DungeonsResetTime;

    public virtual bool IsUnlocked(GameSession session) =>
        RequirementsHelper.TestRequirement(GetUnlockRequirementsTID(session), new EventParticipant(session));

    public virtual bool CanPurchaseBonusAttempts(GameSession session, DungeonTemplate template, DateTime utcNow) => false;

    public virtual PlayerDataResponseStatus CombatantCanBeUsedInDungeon(GameSession session, CombatantSaveData hero) =>
        PlayerDataResponseStatus.None;

    // These return -1 if the player has no record of them.

    public virtual int GetStandardAttemptsRemaining(DungeonTemplate template, DungeonSaveDataContainer dungeons) =>
        dungeons.GetDungeonGroupSaveData(template)?.AttemptsRemaining ?? -1;

    public virtual int GetBonusAttemptsRemaining(DungeonTemplate template, DungeonSaveDataContainer dungeons) =>
        dungeons.GetDungeonGroupSaveData(template)?.BonusAttemptsRemaining ?? -1;

    public virtual int GetAttemptRefreshesPurchasedToday(DungeonTemplate template, DungeonSaveDataContainer dungeons) =>
        dungeons.GetDungeonGroupSaveData(template)?.AttemptRefreshesPurchasedToday ?? -1;

    /// <summary>Sets how many of the day's attempts are left.</summary>
    public virtual DungeonModification ChangeStandardAttempts(DungeonTemplate template, int count) =>
        new DungeonModification_GroupAttemptsRemaining(template.GroupID, count);

    /// <summary>Sets how often the player has bought new daily attempts today.</summary>
    public virtual DungeonModification ChangeAttemptRefreshes(DungeonTemplate template, int count) =>
        new DungeonModification_GroupAttemptRefreshes(template.GroupID, count);

    /// <summary>Returns the daily attempts that VIP levels and events add.</summary>
    /// <param name="preview">A VIP level to use instead of the player's own.</param>
    public virtual int GetAddedDailyAttempts(GameSession session, DungeonTemplate template, VipProgressionCost? preview = null) => 0;

    /// <summary>Whether an event is running that adds attempts.</summary>
    public virtual bool IsExtraAttemptEventOccurring(GameSession session) => false;

    /// <summary>Adds up the extra attempts of all such events that are running.</summary>
    protected static int SumExtraAttempts<TEvent>(GameSession session, Func<TEvent, int> count) where TEvent : MORVActivityTemplate =>
        RunningEvents<TEvent>(session).Sum(count);

    protected static bool DoActivityTemplatesExist<TEvent>(GameSession session) where TEvent : MORVActivityTemplate =>
        RunningEvents<TEvent>(session).Any();

    /// <summary>Returns the running events that are enabled. A disabled one stays active in the save, because it may be enabled again.</summary>
    private static IEnumerable<TEvent> RunningEvents<TEvent>(GameSession session) where TEvent : MORVActivityTemplate =>
        session.ActivitySaveData.GetActiveActivityTemplatesOfType<TEvent>(session)
            .Where(activity => session.ActivitySettings.GetActivityEnabled(activity.TID));
}
