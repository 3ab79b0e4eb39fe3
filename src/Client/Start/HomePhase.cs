namespace MORV.Client;

/// <summary>What the hub is to open.</summary>
/// <param name="TargetTID">The board that the map shows, in the mode that it belongs to; 0: where the campaign stands.</param>
public sealed record HomePhaseDestinationInfo(HomePhase.Destination Destination, int TargetTID = tid.NULL);

/// <summary>The hub, from which all else is reached.</summary>
public sealed class HomePhase(HomePhaseDestinationInfo? initInfo = null) : GamePhase
{
    public enum Destination { None = 0, AdventureMap = 4, Tower = 5, BountyBoard = 19 }

    public override string Name => nameof(HomePhase);

    /// <summary>From anywhere: in the hub it opens at once, from elsewhere the way leads there first.</summary>
    public static void GoToDestination(Destination destination, int targetTID = tid.NULL)
    {
        var info = new HomePhaseDestinationInfo(destination, targetTID);
        if (GameManager.Instance.CurrentGamePhase is HomePhase)
            OpenDestination(info);
        else
            GameManager.Instance.SetNextPhase(new HomePhase(info));
    }

    public override bool Initialize()
    {
        GameManager.Session.SetCurrentGameMode(null);
        ReadAhead();
        OpenDestination(initInfo ?? new(Destination.None));
        CurrencyHelpers.CheckForCurrencyConversion();
        return true;
    }

    // PERF: the two largest screens would stall at their first opening; behind the loading screen nobody minds.
    private static void ReadAhead()
    {
        foreach (var hero in GameManager.Session.Combatants)
            CombatantInstance.CreateUICombatant(GameManager.Session, hero);
        AssetCacher.Instance.CacheAsset<SceneObject>(MORVUISettings.Instance.m_characterLibraryUITID);
        AssetCacher.Instance.CacheAsset<SceneObject>(MORVUISettings.Instance.m_adventureMapUITID);
    }

    private static void OpenDestination(HomePhaseDestinationInfo info)
    {
        // Hub and map each lay the table, so one must be gone before the other comes.
        var (home, map) = (UIManager.Instance.GetUI<HomeUI>(), UIManager.Instance.GetUI<AdventureMapUI>());
        map?.Owner.IsActive = false;
        if (info.Destination == Destination.AdventureMap)
        {
            home?.Owner.IsActive = false;
            AdventureMapUI.OpenUI(info.TargetTID);
            return;
        }

        if (home is null)
            HomeUI.OpenUI();
        if (info.Destination == Destination.BountyBoard)
            BountyBoardHomeUI.OpenUI();
        else if (info.Destination == Destination.Tower && GameManager.Session.TowerSettings.IsReachable(GameManager.Session))
            TowerUI.OpenUI();
    }
}
