namespace MORV.Client;

/// <summary>The panel with the strongholds of all factions. It replaces the hub while it's open.</summary>
public sealed class FactionStrongholdsHomeUI : Component, IHomeMap
{
    [FromLayout] private readonly List<FactionStrongholdsHomeUIEntry> m_factionStrongholdEntries = [];
    [FromLayout] private readonly SceneObject m_loadingAnchor = null!;

    private Action<bool>? m_onCloseMapAndUI;

    /// <param name="onCloseMapAndUI">Called on closing, with whether the hub opens again.</param>
    public void Initialize(Action<bool> onCloseMapAndUI)
    {
        m_onCloseMapAndUI = onCloseMapAndUI;
        ShowLoading(false);
        RefreshUI();
    }

    /// <summary>The strongholds have no tutorial.</summary>
    [PublicAPI]
    public static bool HasCompletedTutorial() => true;

    public void ShowLoading(bool isLoading) => m_loadingAnchor.IsActive = isLoading;

    public void CloseMap() => CloseMapAndUI(reopenHomeUI: false);

    public void CloseMapAndUI(bool reopenHomeUI)
    {
        var onClose = m_onCloseMapAndUI;
        m_onCloseMapAndUI = null;
        onClose?.Invoke(reopenHomeUI);
    }

    public void RefreshUI()
    {
        foreach (var entry in m_factionStrongholdEntries)
            entry.Initialize(Session, OnEnterDungeon);
    }

    /// <summary>Updates everything, because the day or the attempts may have changed.</summary>
    public void ResetUI() => RefreshUI();

    [FromLayout]
    public void OnCloseClicked() => CloseMapAndUI(reopenHomeUI: true);

    public static void OnEnterDungeon(DungeonTemplate dungeon) => dungeon.OpenDifficultySelectionUI();

    [FromLayout]
    public void OnInfoButtonClicked() => HowItWorksUI.OpenUI(MORVUISettings.Instance.FactionStrongholdsHowItWorksUITID);

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.FactionStrongholdsResourcesState);
        Listen(Session, nameof(Session.OnDungeonsUpdated), ResetUI);
    }

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        CloseMap();
    }
}

[Opens(HomePhase.Destination.FactionStrongholds)]
internal sealed class FactionStrongholdsDestination : IHomeDestination
{
    public void Open(HomePhaseDestinationInfo info)
    {
        if (Session.DungeonSettings.GetAllDungeonsByType<FactionStrongholdData>(Session.Loader).FirstOrDefault() is not { Type: { } kind })
            return;
        if (!kind.IsUnlocked(Session))
        {
            MessageBox.OK(kind.GetDungeonTypeLockedText(Session.LocSettings));
            return;
        }
        HomePhase.OpenFactionStrongholdsMap(info.TargetTID);
    }
}
