using Platform.Goals;
using static MORV.Client.HomePhase;

namespace MORV.Client;

/// <summary>Where a player can make progress in a goal: the screen half of what counts it.</summary>
internal interface IGoalLocation
{
    bool CanGoToProgressLocation(GoalInstance goal) => true;

    /// <summary>Why nobody can enter it just now; null: it is open.</summary>
    LocalizationText? WhyShut(GoalInstance goal) => null;

    void GoToProgressLocation(GoalInstance goal);
}

public static class GoalLocationExtension
{
    /// <summary>False: nowhere in particular, or not yet.</summary>
    public static bool CanGoToProgressLocation(this GoalInstance goal) => LocationOf(goal)?.CanGoToProgressLocation(goal) == true;

    public static void GoToProgressLocation(this GoalInstance goal) => LocationOf(goal)?.GoToProgressLocation(goal);

    /// <summary>For a button on a screen: closes that, leaves the game mode and goes there. If the place is shut, it only says so.</summary>
    public static void LeaveForProgressLocation(this GoalInstance goal, Action closeScreen)
    {
        if (goal.WhyShut() is { } reason)
        {
            MessageBox.OK(reason);
            return;
        }
        closeScreen();
        GameModeHelpers.TryChangeGameMode(goal.GoToProgressLocation);
    }

    internal static LocalizationText? WhyShut(this GoalInstance goal) => LocationOf(goal)?.WhyShut(goal);

    /// <summary>What the list of places says about it.</summary>
    internal static LocalizationText? WhyShut(TemplateObject place) =>
        OnScreen.Of<IFindUILocation>(place)?.GetFindUICantGoToLocationMessage(null, default);

    private static IGoalLocation? LocationOf(GoalInstance goal) => OnScreen.Of<IGoalLocation>(goal.Asset.ProgressCounter);
}

/// <summary>On any board.</summary>
internal abstract class BoardsLocation<TCounter>(TCounter it) : OnScreen<TCounter>(it), IGoalLocation
{
    public virtual void GoToProgressLocation(GoalInstance goal) => GoToAdventureMapCampaignOrJourney();
}

/// <summary>Among the heroes.</summary>
internal abstract class HeroesLocation<TCounter>(TCounter it) : OnScreen<TCounter>(it), IGoalLocation
{
    public void GoToProgressLocation(GoalInstance goal) => CharacterLibraryUI.OpenUI();
}

internal sealed class TileMovementLocation(TileTypeMovementCounter it) : BoardsLocation<TileTypeMovementCounter>(it);

internal sealed class BoardRollLocation(BoardRollProgressCounter it) : BoardsLocation<BoardRollProgressCounter>(it);

internal sealed class CardUsedLocation(CardUsedProgressCounter it) : BoardsLocation<CardUsedProgressCounter>(it);

internal sealed class CurrencyCollectedLocation(CurrencyCollectedProgressCounter it) : BoardsLocation<CurrencyCollectedProgressCounter>(it);

internal sealed class ItemForgedLocation(ItemForgedProgressCounter it) : BoardsLocation<ItemForgedProgressCounter>(it);

/// <summary>Only throws are spent on boards.</summary>
internal sealed class CurrencySpentLocation(CurrencySpentProgressCounter it) : BoardsLocation<CurrencySpentProgressCounter>(it), IGoalLocation
{
    public bool CanGoToProgressLocation(GoalInstance goal) => It.m_sku == AccountingHelpers.DICEROLLS_CURRENCY;
}

/// <summary>In the rotating dungeons, or on boards until those are open.</summary>
internal abstract class DungeonLootLocation<TCounter>(TCounter it) : BoardsLocation<TCounter>(it)
{
    /// <summary>The dungeon to open there; null: only their list.</summary>
    protected virtual DungeonTemplate? Dungeon => null;

    public override void GoToProgressLocation(GoalInstance goal)
    {
        if (DungeonTypeData.IsDungeonTypeUnlocked(Session, Session.DungeonSettings.RotatingDungeonUnlockRequirementListTID))
            GoToDestination(new HomePhaseDestinationInfo(Destination.RotatingDungeon, Dungeon?.TID ?? tid.NULL));
        else
            base.GoToProgressLocation(goal);
    }
}

internal sealed class DiceCollectedLocation(DiceCollectedProgressCounter it) : DungeonLootLocation<DiceCollectedProgressCounter>(it)
{
    protected override DungeonTemplate? Dungeon => Session.DungeonSettings.FindActiveArmoryDungeonTemplate(Session);
}

internal sealed class GearCollectedLocation(GearCollectedProgressCounter it) : DungeonLootLocation<GearCollectedProgressCounter>(it);

internal sealed class DiceLevelLocation(DiceLevelReachedProgressCounter it) : HeroesLocation<DiceLevelReachedProgressCounter>(it);

internal sealed class GearLevelLocation(GearLevelReachedProgressCounter it) : HeroesLocation<GearLevelReachedProgressCounter>(it);

internal sealed class ProgressCombatantLocation(ProgressCombatantProgressCounter it) : HeroesLocation<ProgressCombatantProgressCounter>(it);

internal sealed class EncounterLocation(CompleteEncounterCounter it) : BoardsLocation<CompleteEncounterCounter>(it), IGoalLocation
{
    private bool IsInLeague => It.EncounterOwnerType is "pvp" or "PvPEncounterOwner";

    /// <summary>Only foes that notices of the bounty board are about count.</summary>
    private bool IsBounty => It.m_encounterTIDs.Intersect(
        from tile in Session.BountyBoardSettings.m_blockadeBountyTileTIDs
        select Session.Loader.Require<TileTemplate>(tile).GetFirstCardTID(Session.Loader)).Any();

    public bool CanGoToProgressLocation(GoalInstance goal) =>
        RequirementsHelper.TestRequirement(It.m_goToLocationRequirementListTID, new(Session)) && (!IsInLeague || Session.EnablePvP);

    public LocalizationText? WhyShut(GoalInstance goal) => IsBounty ? GoalLocationExtension.WhyShut(Session.BountyBoardSettings) : null;

    public override void GoToProgressLocation(GoalInstance goal)
    {
        if (IsInLeague)
            GoToDestination(Destination.PvP);
        else if (It.EncounterOwnerType == nameof(HeroArenaEncounterOwner))
            GoToDestination(Destination.HeroArena);
        else if (IsBounty)
            GoToDestination(Destination.BountyBoard);
        else
            base.GoToProgressLocation(goal);
    }
}

internal sealed class GameModeLocation(GameModeEnteredProgressCounter it) : OnScreen<GameModeEnteredProgressCounter>(it), IGoalLocation
{
    public LocalizationText? WhyShut(GoalInstance goal) =>
        It.m_modeName == GameModeEnteredProgressCounter.TOWER ? GoalLocationExtension.WhyShut(Session.TowerSettings) : null;

    public void GoToProgressLocation(GoalInstance goal) => GoToDestination(It.m_modeName switch
    {
        GameModeEnteredProgressCounter.BOSS_BATTLE => new(Destination.BossBattle),
        GameModeEnteredProgressCounter.HERO_ARENA => new(Destination.HeroArena),
        GameModeEnteredProgressCounter.TOWER => new(Destination.Tower),
        GameModeEnteredProgressCounter.GUILD_BOSS_FIGHT => GuildBossHitsLocation.Boss,
        _ => new HomePhaseDestinationInfo(Destination.RotatingDungeon),
    });
}

internal sealed class GuildBossHitsLocation(GuildBossHitsProgressCounter it) : OnScreen<GuildBossHitsProgressCounter>(it), IGoalLocation
{
    public static HomePhaseDestinationInfo Boss => new(Destination.GuildsLandingMap, Session.GuildSettings.m_guildBossEncounters.FirstOrDefault());

    public void GoToProgressLocation(GoalInstance goal) => GoToDestination(Boss);
}

internal sealed class ZigguratStagesLocation(ZigguratStagesProgressCounter it) : OnScreen<ZigguratStagesProgressCounter>(it), IGoalLocation
{
    public void GoToProgressLocation(GoalInstance goal) =>
        GoToDestination(new HomePhaseDestinationInfo(Destination.GuildsLandingMap, Session.ZigguratSettings.TID));
}

internal sealed class DungeonCompletedLocation(DungeonCompletedProgressCounter it) : OnScreen<DungeonCompletedProgressCounter>(it), IGoalLocation
{
    public void GoToProgressLocation(GoalInstance goal) =>
        Session.Loader.LoadAsset<DungeonTemplate>(It.m_dungeonTID)?.KindOnScreen()?.GoToProgressLocation();
}

/// <summary>A subgoal leads where its goal leads.</summary>
internal sealed class ParentGoalLocation(ParentGoalProgressCounter it) : OnScreen<ParentGoalProgressCounter>(it), IGoalLocation
{
    public bool CanGoToProgressLocation(GoalInstance goal) => ParentOf(goal)?.CanGoToProgressLocation() == true;

    public LocalizationText? WhyShut(GoalInstance goal) => ParentOf(goal)?.WhyShut();

    public void GoToProgressLocation(GoalInstance goal) => ParentOf(goal)?.GoToProgressLocation();

    private static GoalInstance? ParentOf(GoalInstance goal) => MORVGoalManager.Instance.FindParentGoal(goal);
}

internal sealed class StoryBeatLocation(StoryBeatCompletedProgressCounter it) : OnScreen<StoryBeatCompletedProgressCounter>(it), IGoalLocation
{
    public bool CanGoToProgressLocation(GoalInstance goal) =>
        It.m_storyBeat != -1 && Session.AdventureMapSettings.IsMapBoard(Session, It.m_boardTID);

    public void GoToProgressLocation(GoalInstance goal) => GoToAdventureMapBoard(It.m_boardTID);
}

internal sealed class SummonPortalLocation(UseSummonPortalProgressCounter it) : OnScreen<UseSummonPortalProgressCounter>(it), IGoalLocation
{
    public void GoToProgressLocation(GoalInstance goal) => SummoningUI.OpenUI(tid.NULL);
}
