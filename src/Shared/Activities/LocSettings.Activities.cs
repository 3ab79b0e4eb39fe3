namespace MORV.Shared;

// Texts that say why a place is closed, and questions when leaving or returning to one.
public sealed partial class LocSettings
{
    private readonly LocalizationText m_autoWinLocked = new();
    private readonly LocalizationText m_noMoreAttemptsAvailable = new();
    private readonly LocalizationText m_dungeonCombatExitPrompt = new();

    // With $FACTION$.
    private readonly LocalizationText m_factionStrongholdsPurchaseBonusAttemptsTitle = new();
    private readonly LocalizationText m_factionStrongholdsPurchaseBonusAttemptsBody = new();
    private readonly LocalizationText m_factionStrongholdsUseKeyForBonusAttemptsTitle = new();
    private readonly LocalizationText m_factionStrongholdsUseKeyForBonusAttemptsBody = new();

    // The tower.
    private readonly LocalizationText m_towerAutoWinLocked = new();
    private readonly LocalizationText m_towerAutoWinAllHeroesMaxed = new();
    private readonly LocalizationText m_towerAutoWinCharactersDontMeetPower = new();
    private readonly LocalizationText m_towerModeCombatExitPrompt = new();
    private readonly LocalizationText m_leavingTowerPrematurelyWarning = new();
    private readonly LocalizationText m_suggestLeavingTower = new();
    private readonly LocalizationText m_restoreTowerSessionConfirmationText = new();
    private readonly LocalizationText m_towerSessionRestoreErrorText = new();
    private readonly LocalizationText m_restoreActiveSessionEventEndedErrorText = new();

    // The lagoon, the halls and the bounties.
    private readonly LocalizationText m_lootLagoonCombatExitPrompt = new();
    private readonly LocalizationText m_lootLagoonExitWarning = new();
    private readonly LocalizationText m_lootLagoonAlreadyActive = new();
    private readonly LocalizationText m_restoreLootLagoonSessionConfirmationText = new();
    private readonly LocalizationText m_twilightHallsCombatExitPrompt = new();
    private readonly LocalizationText m_twilightHallsExitWarning = new();
    private readonly LocalizationText m_twilightHallsAlreadyActive = new();
    private readonly LocalizationText m_restoreTwilightHallsSessionConfirmationText = new();
    private readonly LocalizationText m_bountyBoardExitWarning = new();
    private readonly LocalizationText m_restoreBountyBoardSessionConfirmationText = new();

    // Why the player can't go to a place yet when "where to find this" leads there.
    private readonly LocalizationText m_pvpLockedText = new();
    private readonly LocalizationText m_towerClosedText = new();
    private readonly LocalizationText m_towerLockedText = new();
    private readonly LocalizationText m_guildsLockedText = new();
    private readonly LocalizationText m_boardJourneyLockedText = new();
    private readonly LocalizationText m_lootLagoonLockedText = new();
    private readonly LocalizationText m_buildAnOfferLockedText = new();
    private readonly LocalizationText m_twilightHallsLockedText = new();
    private readonly LocalizationText m_bossBattleModeLockedText = new();
    private readonly LocalizationText m_heroArenaModeLockedText = new();
    private readonly LocalizationText m_rotatingDungeonModeLockedText = new();
    private readonly LocalizationText m_factionStrongholdModeLockedText = new();
    private readonly LocalizationText m_thisBossBattleLockedText = new();
    private readonly LocalizationText m_thisHeroArenaLockedText = new();
    private readonly LocalizationText m_thisRotatingDungeonLockedText = new();
    private readonly LocalizationText m_thisFactionStrongholdLockedText = new();
    private readonly LocalizationText m_specialMarketFeatureLockedText = new();
    private readonly LocalizationText m_bountyBoardsLockedText = new();
    private readonly LocalizationText m_bountyBoardsDisabledText = new();
    private readonly LocalizationText m_tieredSpenderInactiveText = new();

    public LocalizationText AutoWinLocked => m_autoWinLocked;
    public LocalizationText NoMoreAttemptsAvailable => m_noMoreAttemptsAvailable;
    public LocalizationText DungeonCombatExitPrompt => m_dungeonCombatExitPrompt;
    public LocalizationText FactionStrongholdsPurchaseBonusAttemptsTitle => m_factionStrongholdsPurchaseBonusAttemptsTitle;
    public LocalizationText FactionStrongholdsPurchaseBonusAttemptsBody => m_factionStrongholdsPurchaseBonusAttemptsBody;
    public LocalizationText FactionStrongholdsUseKeyForBonusAttemptTitle => m_factionStrongholdsUseKeyForBonusAttemptsTitle;
    public LocalizationText FactionStrongholdsUseKeyForBonusAttemptsBody => m_factionStrongholdsUseKeyForBonusAttemptsBody;
    public LocalizationText TowerAutoWinLocked => m_towerAutoWinLocked;
    public LocalizationText TowerAutoWinAllHeroesMaxed => m_towerAutoWinAllHeroesMaxed;
    public LocalizationText TowerAutoWinCharactersDontMeetPower => m_towerAutoWinCharactersDontMeetPower;
    public LocalizationText TowerModeCombatExitPrompt => m_towerModeCombatExitPrompt;
    public LocalizationText LeavingTowerPrematurelyWarning => m_leavingTowerPrematurelyWarning;
    public LocalizationText SuggestLeavingTower => m_suggestLeavingTower;
    public LocalizationText RestoreTowerSessionConfirmationText => m_restoreTowerSessionConfirmationText;
    public LocalizationText TowerSessionRestoreErrorText => m_towerSessionRestoreErrorText;
    public LocalizationText RestoreActiveSessionEventEndedErrorText => m_restoreActiveSessionEventEndedErrorText;
    public LocalizationText LootLagoonCombatExitPrompt => m_lootLagoonCombatExitPrompt;
    public LocalizationText LootLagoonExitWarning => m_lootLagoonExitWarning;
    public LocalizationText LootLagoonAlreadyActive => m_lootLagoonAlreadyActive;
    public LocalizationText RestoreLootLagoonSessionConfirmationText => m_restoreLootLagoonSessionConfirmationText;
    public LocalizationText TwilightHallsCombatExitPrompt => m_twilightHallsCombatExitPrompt;
    public LocalizationText TwilightHallsExitWarning => m_twilightHallsExitWarning;
    public LocalizationText TwilightHallsAlreadyActive => m_twilightHallsAlreadyActive;
    public LocalizationText RestoreTwilightHallsSessionConfirmationText => m_restoreTwilightHallsSessionConfirmationText;
    public LocalizationText BountyBoardExitWarning => m_bountyBoardExitWarning;
    public LocalizationText RestoreBountyBoardSessionConfirmationText => m_restoreBountyBoardSessionConfirmationText;
    public LocalizationText PvPLockedText => m_pvpLockedText;
    public LocalizationText TowerClosedText => m_towerClosedText;
    public LocalizationText TowerLockedText => m_towerLockedText;
    public LocalizationText GuildsLockedText => m_guildsLockedText;
    public LocalizationText BoardJourneyLockedText => m_boardJourneyLockedText;
    public LocalizationText LootLagoonLockedText => m_lootLagoonLockedText;
    public LocalizationText BuildAnOfferLockedText => m_buildAnOfferLockedText;
    public LocalizationText TwilightHallsLockedText => m_twilightHallsLockedText;
    public LocalizationText BossBattleModeLockedText => m_bossBattleModeLockedText;
    public LocalizationText HeroArenaModeLockedText => m_heroArenaModeLockedText;
    public LocalizationText RotatingDungeonModeLockedText => m_rotatingDungeonModeLockedText;
    public LocalizationText FactionStrongholdModeLockedText => m_factionStrongholdModeLockedText;
    public LocalizationText ThisBossBattleLockedText => m_thisBossBattleLockedText;
    public LocalizationText ThisHeroArenaLockedText => m_thisHeroArenaLockedText;
    public LocalizationText ThisRotatingDungeonLockedText => m_thisRotatingDungeonLockedText;
    public LocalizationText ThisFactionStrongholdLockedText => m_thisFactionStrongholdLockedText;
    public LocalizationText SpecialMarketFeatureLockedText => m_specialMarketFeatureLockedText;
    public LocalizationText BountyBoardsLockedText => m_bountyBoardsLockedText;
    public LocalizationText BountyBoardsDisabledText => m_bountyBoardsDisabledText;
    public LocalizationText TieredSpenderInactiveText => m_tieredSpenderInactiveText;
}
