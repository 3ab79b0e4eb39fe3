using Platform.Goals;
using static MORV.Client.HomePhase;

namespace MORV.Client;

/// <summary>The place where a player can make progress with a goal. This is the screen half of the goal's progress counter.</summary>
internal interface IGoalLocation
{
    bool CanGoToProgressLocation(GoalInstance goal) => true;

    /// <summary>Why the place can't be entered now; null if it can.</summary>
    LocalizationText? WhyShut(GoalInstance goal) => null;

    void GoToProgressLocation(GoalInstance goal);
}

public static class GoalLocationExtension
{
    /// <summary>False if there is no particular place, or it isn't available yet.</summary>
    public static bool CanGoToProgressLocation(this GoalInstance goal) => LocationOf(goal)?.CanGoToProgressLocation(goal) == true;

    public static void GoToProgressLocation(this GoalInstance goal) => LocationOf(goal)?.GoToProgressLocation(goal);

    /// <summary>Closes a screen, leaves the game mode and goes to the place. If it can't be entered now, only tells the player why.</summary>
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

    /// <summary>Returns the reason that is shown in the list of places where things can be found.</summary>
    internal static LocalizationText? WhyShut(TemplateObject place) =>
        OnScreen.Of<IFindUILocation>(place)?.GetFindUICantGoToLocationMessage(null, default);

    private static IGoalLocation? LocationOf(GoalInstance goal) => OnScreen.Of<IGoalLocation>(goal.Asset.ProgressCounter);
}

/// <summary>A goal with which the player makes progress on any board.</summary>
internal abstract class BoardsLocation<TCounter>(TCounter rule) : OnScreen<TCounter>(rule), IGoalLocation
{
    public virtual void GoToProgressLocation(GoalInstance goal) => GoToAdventureMapCampaignOrJourney();
}

/// <summary>A goal with which the player makes progress on the heroes' screen.</summary>
internal abstract class HeroesLocation<TCounter>(TCounter rule) : OnScreen<TCounter>(rule), IGoalLocation
{
    public void GoToProgressLocation(GoalInstance goal) => CharacterLibraryUI.OpenUI();
}

internal sealed class TileMovementLocation(TileTypeMovementCounter rule) : BoardsLocation<TileTypeMovementCounter>(rule);

internal sealed class BoardRollLocation(BoardRollProgressCounter rule) : BoardsLocation<BoardRollProgressCounter>(rule);

internal sealed class CardUsedLocation(CardUsedProgressCounter rule) : BoardsLocation<CardUsedProgressCounter>(rule);

internal sealed class CurrencyCollectedLocation(CurrencyCollectedProgressCounter rule) : BoardsLocation<CurrencyCollectedProgressCounter>(rule);

internal sealed class ItemForgedLocation(ItemForgedProgressCounter rule) : BoardsLocation<ItemForgedProgressCounter>(rule);

/// <summary>Leads to the boards only for dice rolls, because other currencies can be spent elsewhere as well.</summary>
internal sealed class CurrencySpentLocation(CurrencySpentProgressCounter rule) : BoardsLocation<CurrencySpentProgressCounter>(rule), IGoalLocation
{
    public bool CanGoToProgressLocation(GoalInstance goal) => Rule.m_sku == AccountingHelpers.DICEROLLS_CURRENCY;
}

/// <summary>A goal with which the player makes progress in the rotating dungeons, or on boards until those are unlocked.</summary>
internal abstract class DungeonLootLocation<TCounter>(TCounter rule) : BoardsLocation<TCounter>(rule)
{
    /// <summary>The dungeon to open there; null to open only their list.</summary>
    protected virtual DungeonTemplate? Dungeon => null;

    public override void GoToProgressLocation(GoalInstance goal)
    {
        if (DungeonTypeData.IsDungeonTypeUnlocked(Session, Session.DungeonSettings.RotatingDungeonUnlockRequirementListTID))
            GoToDestination(new HomePhaseDestinationInfo(Destination.RotatingDungeon, Dungeon?.TID ?? tid.NULL));
        else
            base.GoToProgressLocation(goal);
    }
}

internal sealed class DiceCollectedLocation(DiceCollectedProgressCounter rule) : DungeonLootLocation<DiceCollectedProgressCounter>(rule)
{
    protected override DungeonTemplate? Dungeon => Session.DungeonSettings.FindActiveArmoryDungeonTemplate(Session);
}

internal sealed class GearCollectedLocation(GearCollectedProgressCounter rule) : DungeonLootLocation<GearCollectedProgressCounter>(rule);

internal sealed class DiceLevelLocation(DiceLevelReachedProgressCounter rule) : HeroesLocation<DiceLevelReachedProgressCounter>(rule);

internal sealed class GearLevelLocation(GearLevelReachedProgressCounter rule) : HeroesLocation<GearLevelReachedProgressCounter>(rule);

internal sealed class ProgressCombatantLocation(ProgressCombatantProgressCounter rule) : HeroesLocation<ProgressCombatantProgressCounter>(rule);

internal sealed class EncounterLocation(CompleteEncounterCounter rule) : BoardsLocation<CompleteEncounterCounter>(rule), IGoalLocation
{
    private bool IsInLeague => Rule.EncounterOwnerType is "pvp" or "PvPEncounterOwner";

    /// <summary>Whether the enemies that count are those of the bounty board.</summary>
    private bool IsBounty => Rule.m_encounterTIDs.Intersect(
        from tile in Session.BountyBoardSettings.BlockadeBountyTileTIDs
        select Session.Loader.Require<TileTemplate>(tile).GetFirstCardTID(Session.Loader)).Any();

    public bool CanGoToProgressLocation(GoalInstance goal) =>
        RequirementsHelper.TestRequirement(Rule.m_goToLocationRequirementListTID, new(Session)) && (!IsInLeague || Session.EnablePvP);

    public LocalizationText? WhyShut(GoalInstance goal) => IsBounty ? GoalLocationExtension.WhyShut(Session.BountyBoardSettings) : null;

    public override void GoToProgressLocation(GoalInstance goal)
    {
        if (IsInLeague)
            GoToDestination(Destination.PvP);
        else if (Rule.EncounterOwnerType == nameof(HeroArenaEncounterOwner))
            GoToDestination(Destination.HeroArena);
        else if (Rule.EncounterOwnerType == nameof(ZigguratEncounterOwner))
            GoToDestination(new HomePhaseDestinationInfo(Destination.GuildsLandingMap, Session.ZigguratSettings.TID));
        else if (IsBounty)
            GoToDestination(Destination.BountyBoard);
        else
            base.GoToProgressLocation(goal);
    }
}

internal sealed class GameModeLocation(GameModeEnteredProgressCounter rule) : OnScreen<GameModeEnteredProgressCounter>(rule), IGoalLocation
{
    public LocalizationText? WhyShut(GoalInstance goal) =>
        Rule.m_modeName == GameModeEnteredProgressCounter.TOWER ? GoalLocationExtension.WhyShut(Session.TowerSettings) : null;

    public void GoToProgressLocation(GoalInstance goal) => GoToDestination(Rule.m_modeName switch
    {
        GameModeEnteredProgressCounter.BOSS_BATTLE => new(Destination.BossBattle),
        GameModeEnteredProgressCounter.HERO_ARENA => new(Destination.HeroArena),
        GameModeEnteredProgressCounter.TOWER => new(Destination.Tower),
        GameModeEnteredProgressCounter.GUILD_BOSS_FIGHT =>
            new(Destination.GuildsLandingMap, Session.GuildSettings.GuildBossEncounters.FirstOrDefault()),
        _ => new HomePhaseDestinationInfo(Destination.RotatingDungeon),
    });
}

internal sealed class DungeonCompletedLocation(DungeonCompletedProgressCounter rule) : OnScreen<DungeonCompletedProgressCounter>(rule), IGoalLocation
{
    public void GoToProgressLocation(GoalInstance goal) =>
        Session.Loader.LoadAsset<DungeonTemplate>(Rule.m_dungeonTID)?.KindOnScreen()?.GoToProgressLocation();
}

/// <summary>A subgoal leads to the same place as its parent goal.</summary>
internal sealed class ParentGoalLocation(ParentGoalProgressCounter rule) : OnScreen<ParentGoalProgressCounter>(rule), IGoalLocation
{
    public bool CanGoToProgressLocation(GoalInstance goal) => ParentOf(goal)?.CanGoToProgressLocation() == true;

    public LocalizationText? WhyShut(GoalInstance goal) => ParentOf(goal)?.WhyShut();

    public void GoToProgressLocation(GoalInstance goal) => ParentOf(goal)?.GoToProgressLocation();

    private static GoalInstance? ParentOf(GoalInstance goal) => MORVGoalManager.Instance.FindParentGoal(goal);
}

internal sealed class StoryBeatLocation(StoryBeatCompletedProgressCounter rule) : OnScreen<StoryBeatCompletedProgressCounter>(rule), IGoalLocation
{
    public bool CanGoToProgressLocation(GoalInstance goal) =>
        Rule.m_storyBeat != -1 && Session.AdventureMapSettings.IsMapBoard(Session, Rule.m_boardTID);

    public void GoToProgressLocation(GoalInstance goal) => GoToAdventureMapBoard(Rule.m_boardTID);
}

internal sealed class SummonPortalLocation(UseSummonPortalProgressCounter rule) : OnScreen<UseSummonPortalProgressCounter>(rule), IGoalLocation
{
    public void GoToProgressLocation(GoalInstance goal) => SummoningUI.OpenUI(tid.NULL);
}
