namespace MORV.Client;

/// <summary>Shows the strongholds on the table while their panel is open.</summary>
public sealed class FactionStrongholdsMapDisplay : ActivityMapDisplay<FactionStrongholdsMapAppearanceVisual>
{
    [PublicAPI] public FactionStrongholdsMapAppearanceVisual? FactionStrongholdsMapAppearance => Appearance;

    /// <summary>Opens the display. It closes together with its panel.</summary>
    /// <param name="targetTID">A stronghold whose levels are opened right away; 0 for none.</param>
    public static FactionStrongholdsMapDisplay OpenMap(int targetTID = tid.NULL)
    {
        var display = new FactionStrongholdsMapDisplay();
        display.Initialize(targetTID);
        return display;
    }

    public void Initialize(int targetTID)
    {
        Open(Session.BoardSettings.FactionStrongholdsMapTID);
        Session.Loader.LoadAsset<DungeonTemplate>(targetTID)?.OpenDifficultySelectionUI();
    }

    public void CloseFactionStrongholdsMap(bool reopenHomeUI) => Close(reopenHomeUI);

    protected override void InitializeAppearance(FactionStrongholdsMapAppearanceVisual visual) => visual.Initialize(CloseFactionStrongholdsMap);

    protected override void DestroyAppearance(FactionStrongholdsMapAppearanceVisual visual)
    {
        base.DestroyAppearance(visual);
        visual.Deinit();
    }
}
