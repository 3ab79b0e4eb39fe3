using static MORV.Client.HomePhase;
using static MORV.Shared.GoalSettings;

namespace MORV.Client;

// Opens the places that the hub leads to. They lie on top of the hub, except maps, which replace it.
public sealed partial class HomeUI
{
    /// <param name="targetHeroArenaTID">The dungeon whose levels open on top of the list, or 0.</param>
    public void OpenHeroArena(int targetHeroArenaTID) => Open(Destination.HeroArena, targetHeroArenaTID);

    /// <param name="targetRotatingDungeonTID">The dungeon whose levels open on top of the list, or 0.</param>
    public void OpenRotatingDungeon(int targetRotatingDungeonTID) => Open(Destination.RotatingDungeon, targetRotatingDungeonTID);

    /// <param name="targetBossBattleTID">The dungeon whose levels open on top of the list, or 0.</param>
    public void OpenBossBattle(int targetBossBattleTID) => Open(Destination.BossBattle, targetBossBattleTID);

    /// <summary>Opens a dungeon's levels, if it can be entered now.</summary>
    public void OpenTargetDungeon(int dungeonTID)
    {
        if (Session.Loader.LoadAsset<DungeonTemplate>(dungeonTID) is { } dungeon
            && dungeon.IsUnlocked(Session) && dungeon.EntryAllowed(Session, Session.UtcNow))
            dungeon.OpenDifficultySelectionUI();
    }

    public void OpenTower() => OpenTower(tid.NULL, null);

    /// <param name="relatedShopTID">The store that opens on top of it, or 0.</param>
    /// <param name="focusBundleSKU">The bundle to which that store scrolls.</param>
    public void OpenTower(int relatedShopTID, string? focusBundleSKU) =>
        Open(Destination.Tower, tid.NULL, relatedShopTID, focusBundleSKU);

    /// <inheritdoc cref="OpenTower(int, string?)"/>
    public void OpenLootLagoon(int lootLagoonTID, int relatedShopTID, string? focusBundleSKU) =>
        Open(Destination.LootLagoon, lootLagoonTID, relatedShopTID, focusBundleSKU);

    public void OpenTieredSpender(int tieredSpenderTID) => Open(Destination.TieredSpender, tieredSpenderTID);

    public void OpenBuildAnOffer() => Open(Destination.BuildAnOffer);

    public void OpenTwilightHalls() => Open(Destination.TwilightHalls);

    /// <param name="fallbackShop">Opens if no shop has the store: <see cref="Destination.Store"/> or <see cref="Destination.Market"/>.</param>
    public void OpenShop(int focusStoreTID, string? focusBundleSKU, Destination fallbackShop)
    {
        if (ShopUI.OpenUI(focusStoreTID, focusBundleSKU) is null && fallbackShop is Destination.Store or Destination.Market)
            Open(fallbackShop);
    }

    public void OpenStore() => Open(Destination.Store);

    public void OpenMarket() => Open(Destination.Market);

    public void OpenSummon(int targetSummoning) => Open(Destination.Summoning, targetSummoning);

    public void OpenCharacterLibrary() => Open(Destination.CharacterLibrary);

    public void OpenGoals() => OpenGoals(GoalType.Daily);

    public void OpenGoals(GoalType focusGoalType) => GoalsUI.OpenUI(focusGoalType);

    public void OpenPlaytimeGoals() => Open(Destination.PlaytimeGoals);

    public void OpenGuidingGoals() => Open(Destination.GuidingGoals);

    public void OpenMailbox() => Open(Destination.Mailbox);

    public void OpenDailyLogin() => Open(Destination.DailyRewards);

    public void OpenNews() => Open(Destination.News);

    public void OpenChat() => Open(Destination.Chat);

    public void OpenPvP() => Open(Destination.PvP);

    public void OpenPvPDefeatSummary(CombatPhaseInitInfo combatInitInfo, List<DisplayInfo> rewards) =>
        Open(new PvPDefeatDestinationInfo(combatInitInfo, rewards));

    public void OpenCampaign() => Open(Destination.Campaign);

    public void OpenJourney() => Open(Destination.Journey);

    public void OpenGuilds() => Open(Destination.GuildsLandingMap);

    public void OpenBountyBoard() => Open(Destination.BountyBoard);

    public void OpenFactionStrongholds() => Open(Destination.FactionStrongholds);

    public void OnActivitiesButtonClicked() => Open(Destination.Activities);

    private static void Open(Destination destination, int targetTID = tid.NULL, int storeTID = tid.NULL, string? focusBundleSKU = null) =>
        Open(new HomePhaseDestinationInfo(destination, targetTID, storeTID, focusBundleSKU));

    private static void Open(HomePhaseDestinationInfo info) => (GameManager.Instance.CurrentGamePhase as HomePhase)?.OpenDestination(info);
}
