namespace MORV.Client;

/// <summary>The strongholds of the factions, side by side on a table of their own in the hub's place.</summary>
public sealed class FactionStrongholdsHomeUI : Component, IHomeMap
{
    private readonly List<FactionStrongholdsHomeUIEntry> m_factionStrongholdEntries = [];

    /// <param name="targetTID">A stronghold whose levels are shown at once; 0: none.</param>
    public static FactionStrongholdsHomeUI? OpenUI(int targetTID = tid.NULL)
    {
        var screen = UIManager.OpenTracked<FactionStrongholdsHomeUI>(MORVUISettings.Instance.m_factionStrongholdsHomeUITID);
        screen?.RefreshUI();
        if (screen is not null && Session.Loader.LoadAsset<DungeonTemplate>(targetTID) is { } target && target.EntryAllowed(Session, Session.UtcNow))
            OnEnterDungeon(target);
        return screen;
    }

    public void CloseMap() => Owner.IsActive = false;

    public void RefreshUI()
    {
        foreach (var entry in m_factionStrongholdEntries)
            entry.Initialize(Session, OnEnterDungeon);
    }

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.m_factionStrongholdsResourcesState);
        UIVignette.Toggle(false);
        Listen(Session, nameof(Session.OnDungeonsUpdated), RefreshUI);
    }

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        UIVignette.Toggle(true);
    }

    private static void OnEnterDungeon(DungeonTemplate dungeon) => dungeon.OpenDifficultySelectionUI();

    private void OnCloseClicked() => HomePhase.GoToDestination(HomePhase.Destination.None);

    private void OnInfoButtonClicked() => UIManager.Instance.OpenUI(MORVUISettings.Instance.m_factionStrongholdsHowItWorksUITID);
}

[Opens(HomePhase.Destination.FactionStrongholds)]
internal sealed class FactionStrongholdsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info)
    {
        if (Session.DungeonSettings.GetAllDungeonsByType<FactionStrongholdData>(Session.Loader).FirstOrDefault() is not { m_type: { } kind })
            return;
        if (!kind.IsUnlocked(Session))
        {
            MessageBox.OK(kind.GetDungeonTypeLockedText(Session.LocSettings));
            return;
        }
        HomePhase.MakeRoomForMap();
        FactionStrongholdsHomeUI.OpenUI(info.TargetTID);
    }
}
