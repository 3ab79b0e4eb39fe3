using static MORV.Client.HomePhase;
using static MORV.Shared.GoalSettings;

namespace MORV.Client;

// Opens the places that the hub leads to. They lie on top of the hub, except maps, which replace it.
public sealed partial class HomeUI
{
    /// <param name="targetHeroArenaTID">The dungeon whose levels open on top of the list, or 0.</param>
    [PublicAPI]
    public void OpenHeroArena(int targetHeroArenaTID) => Open(Destination.HeroArena, targetHeroArenaTID);

    /// <param name="targetRotatingDungeonTID">The dungeon whose levels open on top of the list, or 0.</param>
    [PublicAPI]
    public void OpenRotatingDungeon(int targetRotatingDungeonTID) => Open(Destination.RotatingDungeon, targetRotatingDungeonTID);

    /// <param name="targetBossBattleTID">The dungeon whose levels open on top of the list, or 0.</param>
    [PublicAPI]
    public void OpenBossBattle(int targetBossBattleTID) => Open(Destination.BossBattle, targetBossBattleTID);

    /// <summary>Opens a dungeon's levels, if it can be entered now.</summary>
    public void OpenTargetDungeon(int dungeonTID)
    {
        if (Session.Loader.LoadAsset<DungeonTemplate>(dungeonTID) is { } dungeon
            && dungeon.IsUnlocked(Session) && dungeon.EntryAllowed(Session, Session.UtcNow))
            dungeon.OpenDifficultySelectionUI();
    }

    [PublicAPI]
    public void OpenTower() => OpenTower(tid.NULL, null);

    /// <param name="relatedShopTID">The store that opens on top of it, or 0.</param>
    /// <param name="focusBundleSKU">The bundle to which that store scrolls.</param>
    public void OpenTower(int relatedShopTID, string? focusBundleSKU) =>
        Open(Destination.Tower, tid.NULL, relatedShopTID, focusBundleSKU);

    /// <inheritdoc cref="OpenTower(int, string?)"/>
    [PublicAPI]
    public void OpenLootLagoon(int lootLagoonTID, int relatedShopTID, string? focusBundleSKU) =>
        Open(Destination.LootLagoon, lootLagoonTID, relatedShopTID, focusBundleSKU);

    [PublicAPI]
    public void OpenTieredSpender(int tieredSpenderTID) => Open(Destination.TieredSpender, tieredSpenderTID);

    [PublicAPI]
    public void OpenBuildAnOffer() => Open(Destination.BuildAnOffer);

    [PublicAPI]
    public void OpenTwilightHalls() => Open(Destination.TwilightHalls);

    /// <param name="fallbackShop">Opens if no shop has the store: <see cref="Destination.Store"/> or <see cref="Destination.Market"/>.</param>
    [PublicAPI]
    public void OpenShop(int focusStoreTID, string? focusBundleSKU, Destination fallbackShop)
    {
        if (ShopUI.OpenUI(focusStoreTID, focusBundleSKU) is null && fallbackShop is Destination.Store or Destination.Market)
            Open(fallbackShop);
    }

    [PublicAPI]
    public void OpenStore() => Open(Destination.Store);

    [PublicAPI]
    public void OpenMarket() => Open(Destination.Market);

    [PublicAPI]
    public void OpenSummon(int targetSummoning) => Open(Destination.Summoning, targetSummoning);

    [PublicAPI]
    public void OpenCharacterLibrary() => Open(Destination.CharacterLibrary);

    [PublicAPI]
    public void OpenGoals() => OpenGoals(GoalType.Daily);

    public void OpenGoals(GoalType focusGoalType) => GoalsUI.OpenUI(focusGoalType);

    [PublicAPI]
    public void OpenPlaytimeGoals() => Open(Destination.PlaytimeGoals);

    [PublicAPI]
    public void OpenGuidingGoals() => Open(Destination.GuidingGoals);

    [PublicAPI]
    public void OpenMailbox() => Open(Destination.Mailbox);

    [PublicAPI]
    public void OpenDailyLogin() => Open(Destination.DailyRewards);

    [PublicAPI]
    public void OpenNews() => Open(Destination.News);

    [PublicAPI]
    public void OpenChat() => Open(Destination.Chat);

    [PublicAPI]
    public void OpenPvP() => Open(Destination.PvP);

    [PublicAPI]
    public void OpenPvPDefeatSummary(CombatPhaseInitInfo combatInitInfo, List<DisplayInfo> rewards) =>
        Open(new PvPDefeatDestinationInfo(combatInitInfo, rewards));

    [PublicAPI]
    public void OpenCampaign() => Open(Destination.Campaign);

    [PublicAPI]
    public void OpenJourney() => Open(Destination.Journey);

    [PublicAPI]
    public void OpenGuilds() => Open(Destination.GuildsLandingMap);

    [PublicAPI]
    public void OpenBountyBoard() => Open(Destination.BountyBoard);

    [PublicAPI]
    public void OpenFactionStrongholds() => Open(Destination.FactionStrongholds);

    [PublicAPI]
    public void OnActivitiesButtonClicked() => Open(Destination.Activities);

    private static void Open(Destination destination, int targetTID = tid.NULL, int storeTID = tid.NULL, string? focusBundleSKU = null) =>
        Open(new HomePhaseDestinationInfo(destination, targetTID, storeTID, focusBundleSKU));

    private static void Open(HomePhaseDestinationInfo info) => (GameManager.Instance.CurrentGamePhase as HomePhase)?.OpenDestination(info);
}
