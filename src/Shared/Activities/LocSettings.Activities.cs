namespace MORV.Shared;

// Texts that say why a place is closed, and questions when leaving or returning to one.
public sealed partial class LocSettings
{
    public LocalizationText m_autoWinLocked = new();
    public LocalizationText m_noMoreAttemptsAvailable = new();
    public LocalizationText m_dungeonCombatExitPrompt = new();

    // With $FACTION$.
    public LocalizationText m_factionStrongholdsPurchaseBonusAttemptsTitle = new();
    public LocalizationText m_factionStrongholdsPurchaseBonusAttemptsBody = new();
    public LocalizationText m_factionStrongholdsUseKeyForBonusAttemptsTitle = new();
    public LocalizationText m_factionStrongholdsUseKeyForBonusAttemptsBody = new();

    // The tower.
    public LocalizationText m_towerAutoWinLocked = new();
    public LocalizationText m_towerAutoWinAllHeroesMaxed = new();
    public LocalizationText m_towerAutoWinCharactersDontMeetPower = new();
    public LocalizationText m_towerModeCombatExitPrompt = new();
    public LocalizationText m_leavingTowerPrematurelyWarning = new();
    public LocalizationText m_suggestLeavingTower = new();
    public LocalizationText m_restoreTowerSessionConfirmationText = new();
    public LocalizationText m_towerSessionRestoreErrorText = new();
    public LocalizationText m_restoreActiveSessionEventEndedErrorText = new();

    // The lagoon, the halls and the bounties.
    public LocalizationText m_lootLagoonCombatExitPrompt = new();
    public LocalizationText m_lootLagoonExitWarning = new();
    public LocalizationText m_lootLagoonAlreadyActive = new();
    public LocalizationText m_restoreLootLagoonSessionConfirmationText = new();
    public LocalizationText m_twilightHallsCombatExitPrompt = new();
    public LocalizationText m_twilightHallsExitWarning = new();
    public LocalizationText m_twilightHallsAlreadyActive = new();
    public LocalizationText m_restoreTwilightHallsSessionConfirmationText = new();
    public LocalizationText m_bountyBoardExitWarning = new();
    public LocalizationText m_restoreBountyBoardSessionConfirmationText = new();

    // Why the player can't go to a place yet when "where to find this" leads there.
    public LocalizationText m_pvpLockedText = new();
    public LocalizationText m_towerClosedText = new();
    public LocalizationText m_towerLockedText = new();
    public LocalizationText m_guildsLockedText = new();
    public LocalizationText m_boardJourneyLockedText = new();
    public LocalizationText m_lootLagoonLockedText = new();
    public LocalizationText m_buildAnOfferLockedText = new();
    public LocalizationText m_twilightHallsLockedText = new();
    public LocalizationText m_bossBattleModeLockedText = new();
    public LocalizationText m_heroArenaModeLockedText = new();
    public LocalizationText m_rotatingDungeonModeLockedText = new();
    public LocalizationText m_factionStrongholdModeLockedText = new();
    public LocalizationText m_thisBossBattleLockedText = new();
    public LocalizationText m_thisHeroArenaLockedText = new();
    public LocalizationText m_thisRotatingDungeonLockedText = new();
    public LocalizationText m_thisFactionStrongholdLockedText = new();
    public LocalizationText m_specialMarketFeatureLockedText = new();
    public LocalizationText m_bountyBoardsLockedText = new();
    public LocalizationText m_bountyBoardsDisabledText = new();
    public LocalizationText m_tieredSpenderInactiveText = new();
}
