using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Shared;

/// <summary>A dungeon for the heroes of one faction. This is the only kind that sells extra attempts.</summary>
public sealed class FactionStrongholdData : DungeonTypeData
{
    [TemplateIDField(typeof(FactionDescriptorTemplate), Required = true)] private readonly int m_factionTID;

    public int FactionTID => m_factionTID;

    public override string Name => "Faction Stronghold";

    public override List<int> AllowedHeroDescriptorTIDs => [m_factionTID];

    public LocalizationText? GetFactionName(AssetLoader loader) =>
        loader.LoadAsset<DescriptorTemplate>(m_factionTID)?.DisplayName;

    public override int GetUnlockRequirementsTID(GameSession session) => session.DungeonSettings.FactionStrongHoldUnlockRequirementListTID;

    public override LocalizationText GetThisDungeonLockedText(LocSettings texts) => texts.ThisFactionStrongholdLockedText;

    public override LocalizationText GetDungeonTypeLockedText(LocSettings texts) => texts.FactionStrongholdModeLockedText;

    public override DungeonEncounterOwner CreateEncounterOwner(GameSession session, DungeonTemplate template, int difficultyIndex) =>
        new FactionStrongholdEncounterOwner(template.TID, difficultyIndex);

    public override bool IsUnlocked(GameSession session) => session.CMAControlledFeatures.EnableFactionStrongholds
        && (session.DungeonSaveData.CSRAreAllDungeonsEnabled || base.IsUnlocked(session));

    public override PlayerDataResponseStatus CombatantCanBeUsedInDungeon(GameSession session, CombatantSaveData hero) =>
        session.Loader.LoadAsset<CombatantTemplate>(hero.CombatantTID) is not { } template ? InvalidCombatant
        : template.DescriptorTIDs.Contains(m_factionTID) ? None
        : InvalidTeam_FactionDoesNotMatch;

    /// <summary>Whether an attempt can be bought: only if the player has none left that could be used today.</summary>
    public override bool CanPurchaseBonusAttempts(GameSession session, DungeonTemplate template, DateTime utcNow)
    {
        var dungeons = session.DungeonSaveData;
        var hasToday = template.DayOfTheWeekMatchesSchedule(utcNow.DayOfWeek) && GetStandardAttemptsRemaining(template, dungeons) != 0;
        return !hasToday && GetBonusAttemptsRemaining(template, dungeons) == 0;
    }
}
